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
/// Requests are not queued, and replies are handled in the order in which they arrive. A request that gets none is repeated: see
/// <see cref="Delivery"/>.
/// </summary>
public sealed partial class NetMsg
{
    private static readonly Dictionary<string, int> NewestAcceptedSerials = [];
    private static int _lastSerial = 1;

    private readonly CallbackDelegate? _success;
    private readonly CallbackDelegate? _error;
    private readonly string _serialKey;
    private readonly int _serial;

    private NetMsg(Delivery delivery, CallbackDelegate? success, CallbackDelegate? error, string serialKey, int serial)
    {
        (Delivery, _success, _error) = (delivery, success, error);
        (_serialKey, _serial) = (serialKey, serial);
    }

    public WebRequest request => Delivery.Attempt;

    internal Delivery Delivery { get; }

    private string AddressWithoutToken => TokenInQuery.Replace(request.Address, "");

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
        var hasToken = request.Headers.ContainsKey("Authorization") || TokenInQuery.IsMatch(request.Address);
        var platform = hasToken ? ServiceManager.Resolve<PlatformService>() : null;
        for (var attempts = 1; attempts <= 2; attempts++)
        {
            if (platform?.Requester.RenewTokenIfDue() is { IsCompleted: false } renewal)
            {
                while (!renewal.IsCompleted)
                    yield return null;
                Delivery.MakeAnew();
            }

            // The token can run out on the way, if the computer falls asleep just then.
            yield return Delivery.Send();
            if (request.Status != 401 || platform?.AccessToken is not { IsExpired: true })
                break;
        }

        NetMsgLogger.Log($"{request.Method} {AddressWithoutToken}: {request.Error ?? "answered"}");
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

        Log.Warning($"Request Error: URL: {AddressWithoutToken}, Error: {request.Error}");
        _error(new Response(request) { MayBeDone = Delivery.MayBeDone });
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
