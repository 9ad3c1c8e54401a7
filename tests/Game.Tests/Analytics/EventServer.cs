using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Web;

namespace Game.Tests.Analytics;

/// <summary>The publisher's event server. It checks signatures with code of its own, and keeps the batches that pass.</summary>
internal sealed class EventServer() : Gateway(backend: "")
{
    public const string Key = "aKeyOfLettersAnd1Digit";

    public bool IsDown { get; set; }

    public int Attempts { get; private set; }

    public List<Dictionary<string, string>[]> Batches { get; } = [];

    protected override Task<(int Status, string Body)> AnswerAsync(Call call)
    {
        if (call.Url != "/api/events/logBatchEvent/")
            return Task.FromResult((200, "A home page"));

        Attempts++;
        if (IsDown)
            return Task.FromResult((503, "Down"));

        var query = HttpUtility.ParseQueryString(call.Body);
        var form = query.AllKeys.ToDictionary(name => name!, name => query[name]!);
        var events = JsonSerializer.Deserialize<Dictionary<string, string>[]>(form["events"])!;
        var isSigned = events.Append(form).All(IsSigned);
        if (isSigned)
            Batches.Add(events);
        return Task.FromResult((200, JsonSerializer.Serialize(new { authentication = isSigned, success = true })));
    }

    private static bool IsSigned(Dictionary<string, string> fields)
    {
        var names = fields.Keys.Where(name => name != "signature").Order(StringComparer.Ordinal);
        var pairs = names.Select(name => $"{name}={string.Concat(Encoding.UTF8.GetBytes(fields[name]).Select(Encode))}");
        var message = string.Join('&', pairs);
        var digest = HMACSHA1.HashData(Encoding.ASCII.GetBytes(Key), Encoding.ASCII.GetBytes(message + Key));
        return fields["signature"] == Convert.ToBase64String(digest);
    }

    private static string Encode(byte code) => (char)code switch
    {
        ' ' => "+",
        var letter when char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_' or '.' => $"{letter}",
        _ => $"%{code:X2}",
    };
}
