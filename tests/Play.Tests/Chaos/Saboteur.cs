using System.Runtime.ExceptionServices;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;

namespace Play.Tests.Chaos;

/// <summary>
/// The way to the backend, on which requests and replies get lost. It alone knows what has really arrived, and tells
/// the ledger. The game stands still while a request is under way, so it needs no lock.
/// </summary>
internal sealed class Saboteur(string backend, Ledger? ledger, Func<double> time, Random dice, Action<Mishap> onMishap)
    : Gateway(backend)
{
    private const string GameRoot = "/game/";
    private const int RequestsKept = 30;

    /// <summary>The client makes at least four attempts, so that one gets through.</summary>
    private const int MostLosses = 3;

    private static readonly Mishap[] Tricks =
        [Mishap.RequestLost, Mishap.ReplyLost, Mishap.ReplyCutShort, Mishap.RequestRepeated];

    private readonly IncrementalHash _history = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
    private readonly Queue<string> _lastRequests = [];

    /// <summary>The ids of what the ledger has entered. A client that has missed the reply to a purchase asks for it again.</summary>
    private readonly HashSet<string> _entered = [];

    /// <summary>How often each request or its reply has been lost, by its id.</summary>
    private readonly Dictionary<string, int> _losses = [];

    private ExceptionDispatchInfo? _finding;
    private bool _hasMissedAscension;

    /// <summary>The share of the requests that are tampered with.</summary>
    public double Malice { get; set; } = 0.08;

    public bool IsBackendDown { get; set; }

    /// <summary>Hears of a purchase that is rightly refused as its event ends.</summary>
    public required Action OnTooLateForEvent { get; init; }

    /// <summary>Of every request that has reached the game server, and its reply. The platform's hold random tokens.</summary>
    public string Fingerprint => Convert.ToHexString(_history.GetCurrentHash());

    /// <summary>For the report of a finding: time, path and mishap, one request to a line.</summary>
    public string LastRequests => string.Join('\n', _lastRequests);

    /// <summary>Brings what was found on the gateway's thread over to the test's.</summary>
    public void ThrowFinding() => _finding?.Throw();

    /// <summary>The realtime channel goes straight to the backend.</summary>
    protected override void AnswerUpgrade(HttpRequest request) => PassUpgradeOn(request);

    protected override async Task<(int Status, string Body)> AnswerAsync(Call call)
    {
        try
        {
            return !IsBackendDown ? await TamperAsync(call) : IsAskedAgain(call) ? (Broken, "") : (502, "");
        }
        catch (Exception finding)
        {
            _finding ??= ExceptionDispatchInfo.Capture(finding);
            throw;
        }
    }

    /// <summary>Whatever may change something has an id. Signing in is tried again as a whole.</summary>
    private static bool IsAskedAgain(Call call) => IdOf(call) is not null && call.Url is not "/basic/auth/token";

    /// <summary>That happens during a month away, and the client renews it.</summary>
    private static bool HasTokenRunOut(string reply) => reply.Contains("InvalidTokenError", StringComparison.Ordinal);

    private static string? IdOf(Call call) => call.Headers.GetValueOrDefault("X-Request-Id");

    private async Task<(int, string)> TamperAsync(Call call)
    {
        // An HTTP client repeats a GET that gets no answer at all, or not, as the timing has it. That would blur the history.
        Mishap? trick = dice.NextDouble() >= Malice ? null
            : !IsAskedAgain(call) ? Mishap.ReplyWithoutIdCutShort
            : _losses.GetValueOrDefault(IdOf(call)!) == MostLosses ? null
            : Tricks[dice.Next(Tricks.Length)];
        var path = call.Url.Split('?')[0];
        var now = time();
        _lastRequests.Enqueue($"{now:F2} {path} {trick}");
        if (_lastRequests.Count > RequestsKept)
            _lastRequests.Dequeue();
        if (trick is { } mishap)
            onMishap(mishap);
        if (trick is not (null or Mishap.RequestRepeated or Mishap.ReplyWithoutIdCutShort))
            _losses[IdOf(call)!] = _losses.GetValueOrDefault(IdOf(call)!) + 1;
        if (trick is Mishap.RequestLost)
            return (Broken, "");

        var isForGame = path.StartsWith(GameRoot, StringComparison.Ordinal);
        path = isForGame ? path[GameRoot.Length..] : path;
        var (status, reply) = await PassOnAsync(call);
        if (isForGame)
            _history.AppendData(Encoding.UTF8.GetBytes(path + call.Body + reply));
        if (status == 200 && (IdOf(call) is not { } id || _entered.Add(id)))
            ledger?.Enter(path, call.Body, reply, now);
        else if (status == StatusCodes.Status410Gone)
            OnTooLateForEvent();
        else if (status != 200 && !HasTokenRunOut(reply))
            Assert.True(_hasMissedAscension, $"A client that had missed nothing was refused: {reply}\n{path} {call.Body}");

        if (trick is Mishap.RequestRepeated)
            Assert.Equal((status, reply), await PassOnAsync(call));
        if (path is "user" or "idle/ascend")
            _hasMissedAscension = trick is Mishap.ReplyLost or Mishap.ReplyCutShort or Mishap.ReplyWithoutIdCutShort;
        return trick switch
        {
            Mishap.ReplyLost => (Broken, ""),
            Mishap.ReplyCutShort or Mishap.ReplyWithoutIdCutShort => (Broken, reply),
            _ => (status, reply),
        };
    }
}
