using System.Text;
using System.Text.Json;
using Engine.Platform;
using Game.Online.Platform.Auth;
using Game.Serialization;

namespace Game.Online.Platform;

/// <summary>
/// The way of every REST call to the platform. It adds the realm's headers and the token, and reads the reply. The token is
/// refreshed before it runs out; when it is rejected all the same, it is refreshed and the call made once more.
/// </summary>
public sealed class PlatformRequester(string host, AccessTokenStorage accessTokenStorage) : IPlatformRequester, IDisposable
{
    public const string ACCEPT_HEADER = "application/json";

    private const string InvalidToken = "InvalidTokenError";
    private const int MaxReplyBytes = 16 << 20;
    private const int MaxLoggedLength = 1000;

    private bool _isDisposed;
    private PlatformRequester? _origin;
    private Promise<Unit>? _renewal;

    public string Host { get; set; } = host;

    public string Cid { get; set; } = "";

    public string Pid { get; set; } = "";

    public AccessToken? Token { get; set; }

    public string? Shard { get; set; }

    public string? Language { get; set; }

    /// <summary>The time that the platform is asked to assume, for debugging.</summary>
    public string? TimeOverride { get; set; }

    /// <summary>The longest silence of the platform before a request counts as failed.</summary>
    public TimeSpan Timeout { get; set; } = Delivery.Timeout;

    public AuthService AuthService { private get; set; } = null!;

    public Promise<T> Request<T>(
        Method method, string uri, object? body = null, bool includeAuthHeader = true, Func<string, T>? parser = null) =>
        Promise.Attempt(() => MakeRequestWithTokenRefresh(
            new Call<T>(method, uri, ACCEPT_HEADER, body is null ? null : Wire.Write(body), includeAuthHeader, parser)));

    public Promise<T> RequestJson<T>(Method method, string uri, ISerializable body, bool includeAuthHeader = true) =>
        Promise.Attempt(() =>
        {
            using var pooled = StringBuilderPool.StaticPool.Spawn();
            var json = Encoding.UTF8.GetBytes(Json.Serialize(JsonSerializable.Serialize(body), pooled.Builder));
            return MakeRequestWithTokenRefresh(new Call<T>(method, uri, ACCEPT_HEADER, json, includeAuthHeader));
        });

    public Promise<T> RequestForm<T>(string uri, WebForm form, bool includeAuthHeader = true) =>
        RequestForm<T>(uri, form, Method.POST, includeAuthHeader);

    public Promise<T> RequestForm<T>(string uri, WebForm form, Method method, bool includeAuthHeader = true)
    {
        var (body, contentType) = form.Encode();
        return MakeRequestWithTokenRefresh(new Call<T>(method, uri, contentType, body, includeAuthHeader));
    }

    public IPlatformRequester WithAccessToken(TokenResponse token)
    {
        var derived = (PlatformRequester)MemberwiseClone();
        derived._origin = _origin ?? this;
        derived.Token = ToAccessToken(token);
        return derived;
    }

    /// <summary>Forgets the token, also in the storage.</summary>
    public void DeleteToken()
    {
        Token?.Delete();
        Token = null;
    }

    /// <summary>
    /// Refreshes the token if it is about to run out, as after a long sleep. Every request that carries it waits for this first,
    /// and all share one refresh.
    /// </summary>
    public Promise<Unit> RenewTokenIfDue()
    {
        // Of the device's other accounts nobody knows when their tokens run out.
        if (_origin is not null || Token is not { IsExpired: true } token)
            return Promise.Done;
        if (_renewal is not { IsCompleted: false })
            _renewal = Refresh(token);
        return _renewal;
    }

    /// <summary>A request without any header, not yet sent.</summary>
    public WebRequest BuildWebRequest(Method method, string uri, string contentType, byte[]? body) =>
        new(new HttpMethod(method.ToString()), uri.Contains("://") ? uri : Host + uri)
        {
            Body = body,
            ContentType = contentType,
            Timeout = Timeout,
            MaxBytes = MaxReplyBytes,
        };

    /// <summary>Drops all replies from now on; their promises stay pending.</summary>
    public void Dispose() => _isDisposed = true;

    /// <summary>Makes the pair the current token, and stores it.</summary>
    internal Promise<Unit> Adopt(TokenResponse pair)
    {
        Token = ToAccessToken(pair);
        if (_origin is null)
            return Token.Save();

        // Saved as the realm's token, it would sign that other account in at the next start.
        accessTokenStorage.StoreDeviceRefreshToken(Token);
        return Promise.Done;
    }

    private AccessToken ToAccessToken(TokenResponse pair) =>
        new(accessTokenStorage, Cid, Pid, pair.access_token, pair.refresh_token, pair.expires_in);

    private Promise<Unit> Refresh(AccessToken token) => AuthService.LoginRefreshToken(token.RefreshToken).FlatMap(Adopt);

    // A new token cannot help a call that sends none. The refresh is such a call, so it never starts another.
    private Promise<T> MakeRequestWithTokenRefresh<T>(Call<T> call) => !call.IncludeAuthHeader
        ? MakeRequest(call)
        : RenewTokenIfDue().RecoverWith(_ => Promise.Done).FlatMap(_ => MakeRequest(call)).RecoverWith(error =>
            error.Error == InvalidToken && Token is not null
                ? Refresh(Token).FlatMap(_ => MakeRequest(call))
                : Promise<T>.Failed(error));

    private Promise<T> MakeRequest<T>(Call<T> call)
    {
        // Without a token there is no account to change: it is about signing in, which is tried again as a whole.
        var persistence = call.IncludeAuthHeader ? Delivery.Persistence.Usual : Delivery.Persistence.Once;
        var promise = new Promise<T>();
        var delivery = new Delivery(() => Compose(call), persistence, call.Id);
        delivery.Send(reply =>
        {
            if (!_isDisposed && _origin?._isDisposed != true)
                HandleResponse(reply, delivery.MayBeDone, call.Parser ?? Wire.Read<T>).Forward(promise);
        });
        return promise;
    }

    private WebRequest Compose<T>(Call<T> call)
    {
        var request = BuildWebRequest(call.Method, call.Uri, call.ContentType, call.Body);
        Set("Accept", ACCEPT_HEADER);
        if (Cid.Length > 0)
        {
            Set("X-GAME-CLIENTID", Cid);
            Set("X-GAME-PROJECTID", Pid);
        }
        if (call.IncludeAuthHeader && Token is not null)
            Set("Authorization", "Bearer " + Token.Token);
        Set("X-GAME-SHARD", Shard);
        Set("X-GAME-TIME", TimeOverride);
        Set("Accept-Language", Language);
        return request;

        void Set(string header, string? value)
        {
            if (value is not null)
                request.Headers[header] = value;
        }
    }

    private static Promise<T> HandleResponse<T>(WebRequest reply, bool mayBeDone, Func<string, T> parse)
    {
        if (reply.Status >= 300)
            return Fail(ReadRefusal(reply), reply.Text);

        // From here on the body stays out of the log: even a broken one may hold tokens.
        if (reply.Error is not null)
            return Fail(new ErrorCode(reply.Status, GameSystem.PLATFORM) { MayBeDone = mayBeDone }, reply.Error);
        try
        {
            return Promise<T>.Successful(parse(reply.Text));
        }
        catch (Exception problem)
        {
            var message = $"Expected a {typeof(T).Name}, but the reply cannot be read as one ({problem.GetType().Name}).";
            return Fail(
                new ErrorCode(reply.Status, error: "UnreadableReplyError", message: message)
                {
                    MayBeDone = reply.Method != HttpMethod.Get,
                },
                message);
        }

        Promise<T> Fail(ErrorCode error, string detail)
        {
            Log.Error($"PLATFORM RESPONSE: {reply.Status} {detail[..Math.Min(detail.Length, MaxLoggedLength)]}");
            return Promise<T>.Failed(error);
        }
    }

    private static ErrorCode ReadRefusal(WebRequest reply)
    {
        try
        {
            return new ErrorCode(Wire.Read<PlatformError>(reply.Text));
        }
        catch (JsonException)
        {
            return new ErrorCode(reply.Status, GameSystem.PLATFORM);
        }
    }

    private sealed record Call<T>(
        Method Method, string Uri, string ContentType, byte[]? Body, bool IncludeAuthHeader, Func<string, T>? Parser = null)
    {
        /// <summary>The request's id. A refresh of the token keeps it: the platform may have obeyed under the old one.</summary>
        public string Id { get; } = Delivery.NewId();
    }
}
