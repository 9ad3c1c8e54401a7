using System.Runtime.ExceptionServices;
using System.Security.Cryptography;
using System.Text;

namespace Play.Tests.Chaos;

/// <summary>
/// The way to the game server, on which requests and replies get lost. It alone knows what has really arrived, and tells
/// the ledger. The game stands still while a request is under way, so it needs no lock.
/// </summary>
internal sealed class Saboteur(string backend, Ledger? ledger, TimeProvider clock, Random dice, Action<Mishap> onMishap)
    : Gateway(backend)
{
    private static readonly Mishap[] Tricks =
        [Mishap.RequestLost, Mishap.ReplyLost, Mishap.ReplyCutShort, Mishap.RequestRepeated];

    private readonly IncrementalHash _history = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
    private ExceptionDispatchInfo? _finding;
    private bool _hasMissedAscension;

    /// <summary>The share of the requests that are tampered with.</summary>
    public double Malice { get; set; } = 0.08;

    public bool IsBackendDown { get; set; }

    /// <summary>Of every request that has arrived, and its reply.</summary>
    public string Fingerprint => Convert.ToHexString(_history.GetCurrentHash());

    /// <summary>Brings what was found on the gateway's thread over to the test's.</summary>
    public void ThrowFinding() => _finding?.Throw();

    protected override async Task<(int Status, string Body)> AnswerAsync(Call call)
    {
        try
        {
            return IsBackendDown ? (502, "") : await TamperAsync(call);
        }
        catch (Exception finding)
        {
            _finding ??= ExceptionDispatchInfo.Capture(finding);
            throw;
        }
    }

    private async Task<(int, string)> TamperAsync(Call call)
    {
        // An HTTP client repeats a GET that gets no answer at all, or not, as the timing has it. That would blur the history.
        Mishap? trick = dice.NextDouble() >= Malice ? null
            : call.Method == "GET" ? Mishap.ReplyCutShort
            : Tricks[dice.Next(Tricks.Length)];
        if (trick is { } mishap)
            onMishap(mishap);
        if (trick is Mishap.RequestLost)
            return (Broken, "");

        var path = call.Url.Split('?')[0]["/game/".Length..];
        var (status, reply) = await PassOnAsync(call);
        _history.AppendData(Encoding.UTF8.GetBytes(path + call.Body + reply));
        if (status == 200)
            ledger?.Enter(path, call.Body, reply, (clock.GetUtcNow() - DateTimeOffset.UnixEpoch).TotalSeconds);
        else
            Assert.True(_hasMissedAscension, $"A client that had missed nothing was refused: {reply}\n{path} {call.Body}");

        if (trick is Mishap.RequestRepeated && (path.Split('/')[0] is "idle" or "trade" || path == "resource/purchase_direct"))
            Assert.Equal((status, reply), await PassOnAsync(call));
        if (path is "user" or "idle/ascend")
            _hasMissedAscension = trick is Mishap.ReplyLost or Mishap.ReplyCutShort;
        return trick switch
        {
            Mishap.ReplyLost => (Broken, ""),
            Mishap.ReplyCutShort => (Broken, reply),
            _ => (status, reply),
        };
    }
}
