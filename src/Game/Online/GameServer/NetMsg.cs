using System.Collections;
using System.Text;
using System.Text.RegularExpressions;
using Engine.Platform;
using Game.Online.Platform;

namespace Game.Online.GameServer;

/// <summary>Receives the reply to a request, after its records have been applied.</summary>
public delegate void CallbackDelegate(Response response);

/// <summary>
/// A request to the game server: <c>NetMsg.Post("user/set_lang").Param("new_lang", "de").OnSuccess(…).OnError(…).Send()</c>.
/// Requests are not queued, nor repeated unless they <see cref="Builder.AskAgain"/>. Replies are handled in the order in which
/// they arrive.
/// </summary>
public sealed partial class NetMsg
{
    private const int MostRepeats = 3;

    private static readonly Dictionary<string, int> NewestAcceptedSerials = [];
    private static int _lastSerial = 1;

    private readonly CallbackDelegate? _success;
    private readonly CallbackDelegate? _error;
    private readonly string _serialKey;
    private readonly int _serial;

    /// <summary>Makes the same request anew; null if it is sent only once.</summary>
    private readonly Func<WebRequest>? _repeat;

    private NetMsg(
        WebRequest request, CallbackDelegate? success, CallbackDelegate? error, string serialKey, int serial,
        Func<WebRequest>? repeat)
    {
        (this.request, _success, _error) = (request, success, error);
        (_serialKey, _serial, _repeat) = (serialKey, serial, repeat);
    }

    public WebRequest request { get; private set; }

    /// <summary>Whether no reply has come, or only a part of one.</summary>
    private bool IsUnanswered => request is { Error: not null, Status: < 400 };

    /// <summary>Read anew for each request, since the platform refreshes and replaces it.</summary>
    private static string Token => ServiceManager.Resolve<PlatformService>().AccessToken?.Token ?? "";

    private static string Authorization => "Bearer " + Convert.ToBase64String(Encoding.UTF8.GetBytes(Token));

    [GeneratedRegex("(?<=[?&]access_token=)[^&]*")]
    private static partial Regex TokenInQuery { get; }

    public static Builder Post(string path) => new PostBuilder(path);

    public static Builder Get(string path) => new GetBuilder(path);

    public static Builder Delete(string path) => new DeleteBuilder(path);

    private IEnumerator Run()
    {
        // The token can run out while the game is open, and a request that is refused for it is not tried again.
        if (request.Headers.ContainsKey("Authorization")
            && ServiceManager.Resolve<PlatformService>().RenewTokenIfDue() is { IsCompleted: false } renewal)
        {
            while (!renewal.IsCompleted)
                yield return null;
            request.Headers["Authorization"] = Authorization;
        }

        yield return request.Send();

        for (var repeats = 0; _repeat is not null && repeats < MostRepeats && IsUnanswered; repeats++)
        {
            yield return Wait.Seconds(SubscribableConsts.DelayAfter(repeats));
            request = _repeat();
            yield return request.Send();
        }

        if (request.Error is null)
            Answered();
        else
            Failed();
    }

    private void Answered()
    {
        if (!AcceptSerial())
        {
            Log.Info($"Response {_serial} out of serial synch for {_serialKey}");
            return;
        }

        // Half a reply is no success, and silence would leave the caller waiting for ever.
        var response = new Response(request);
        (response.Failure is null ? _success : _error)?.Invoke(response);
    }

    private void Failed()
    {
        if (_error is null)
            return;

        Log.Warning($"Request Error: URL: {TokenInQuery.Replace(request.Address, "")}, Error: {request.Error}");
        _error(new Response(request));
    }

    private bool AcceptSerial()
    {
        if (_serial == 0)
            return true;
        if (NewestAcceptedSerials.GetValueOrDefault(_serialKey) >= _serial)
            return false;

        NewestAcceptedSerials[_serialKey] = _serial;
        return true;
    }
}
