/*
 * Splits a form-encoded request body into its own fields and a list of nested commands, each a
 * Form too, whose values are parsed culture-independently on reading. A missing field throws.
 */
using System.Globalization;
using Microsoft.AspNetCore.WebUtilities;

namespace Play.Tests.Chaos;

/// <summary>The fields of a request to the game server, or of one command in it.</summary>
internal sealed class Form
{
    private readonly Dictionary<string, string> _fields = [];

    public List<Form> Commands { get; } = [];

    public string Name => Text("cmd");

    public double this[string name] => double.Parse(_fields[name], CultureInfo.InvariantCulture);

    public static Form Parse(string body)
    {
        var form = new Form();
        foreach (var field in new QueryStringEnumerable(body))
        {
            // "commands[][cmd]" becomes "commands", "cmd" and opens a new command; a following
            // "commands[][id]" goes into that latest one. So cmd must lead its group, and a
            // repeated name keeps the last value.
            var name = field.DecodeName().ToString().Split(['[', ']'], StringSplitOptions.RemoveEmptyEntries);
            if (name is ["commands", "cmd"])
                form.Commands.Add(new Form());
            (name[0] == "commands" ? form.Commands[^1] : form)._fields[name[^1]] = field.DecodeValue().ToString();
        }
        return form;
    }

    public string Text(string name) => _fields[name];

    public long Id(string name) => long.Parse(_fields[name], CultureInfo.InvariantCulture);
}
