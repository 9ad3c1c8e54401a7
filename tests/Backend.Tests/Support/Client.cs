using System.Text;

namespace Backend.Tests.Support;

/// <summary>Speaks to both parties as the game does, and keeps the objects that the game server sends.</summary>
public sealed class Client(Func<Uri> address, ManualClock clock) : IDisposable
{
    private const string FormType = "application/x-www-form-urlencoded";

    private readonly HttpClient _http = new(new SocketsHttpHandler { UseProxy = false });
    private readonly string _session = Guid.NewGuid().ToString();
    private long _requests;
    private string _lastRequestId = "";

    public string? Token { get; set; }

    public string RefreshToken { get; private set; } = "";

    public long Id { get; private set; }

    public string Language { get; set; } = "EN";

    /// <summary>Sent with every request while it is set. Otherwise each has its own.</summary>
    public string? RequestId { get; set; }

    public Mirror Mirror { get; private set; } = new();

    public JsonNode Content => Mirror.All("idle_content").Single();

    public double Balance => Content.Number("currency_amount");

    public List<JsonNode> Generators => Held("generators", "idle_generator");

    private string? GameToken => Token is null ? null : Convert.ToBase64String(Encoding.UTF8.GetBytes(Token));

    public List<JsonNode> Goals => Held("goals", "idle_goal");

    public async Task SignUp(string language = "EN")
    {
        Language = language;
        var tokens = (await PlatformForm("POST", "/basic/auth/token", "grant_type=guest").Ok()).Json;
        (Token, RefreshToken) = (tokens.Text("access_token"), tokens.Text("refresh_token"));
        Id = (await Platform("GET", "/basic/accounts/me").Ok()).Json.Id;
    }

    public async Task<JsonNode> RenewToken()
    {
        var form = $"grant_type=refresh_token&refresh_token={RefreshToken}";
        var tokens = (await PlatformForm("POST", "/basic/auth/token", form).Ok()).Json;
        Token = tokens.Text("access_token");
        return tokens;
    }

    /// <summary>Renews the token and logs in, as the next start of the game does.</summary>
    public async Task SignInAgain()
    {
        await RenewToken();
        await LogIn();
    }

    /// <summary>As after a restart of the game: all that was held is forgotten.</summary>
    public async Task<Reply> LogIn()
    {
        var reply = await Send("GET", $"/game/user?client_api=11&access_token={Token}", null, null).Ok();
        Mirror = new Mirror();
        Mirror.Apply(reply.Json);
        return reply;
    }

    public Task<Reply> Platform(string method, string path, string? json = null) =>
        Send(method, path, Token, json is null ? null : new StringContent(json, null, "application/json"));

    public Task<Reply> PlatformForm(string method, string path, string form) =>
        Send(method, path, Token, new StringContent(form, null, FormType));

    public async Task<Reply> Post(string path, string form, bool isReplyLost = false)
    {
        var reply = await Send("POST", $"/game/{path}", GameToken, new StringContent(form + "client_api=11", null, FormType));
        if (reply.Status == 200 && !isReplyLost)
            Mirror.Apply(reply.Json);
        return reply;
    }

    /// <summary>Deletes the account or its personal information.</summary>
    public Task<Reply> Delete(string action) => Send("DELETE", $"/game/user/{action}", GameToken, null);

    public Task<Reply> Queued(string path, string form = "", bool isReplyLost = false) =>
        Post($"idle/{path}", form + Field("time", clock.Now) + Field("content_id", Content.Id), isReplyLost);

    public Task<Reply> Process(string commands) => Queued("process_commands", commands);

    public Task<Reply> Claim(int slot, string commands = "") =>
        Queued("claim_goal", Field("goal_id", Goals[slot].Id) + commands);

    /// <summary>Sends the request under the id of the last one, as a client that has missed the reply.</summary>
    public async Task<Reply> Again(Func<Task<Reply>> request)
    {
        RequestId = _lastRequestId;
        var reply = await request();
        RequestId = null;
        return reply;
    }

    public async Task<JsonNode> Lookup(string symbol, string language = "en") =>
        (await Post("resource/lookup", $"symbols[]={symbol}&versions[]=0&lang={language}&").Ok())
        .Single("resource_cache").List("resources").Single();

    /// <summary>The player's item of that definition, or null.</summary>
    public async Task<JsonNode?> Item(string symbol)
    {
        var definition = await Lookup(symbol);
        return Mirror[definition.Text("root_type").Replace("_archetype", ""), definition.Id];
    }

    public async Task<Reply> Send(string method, string path, string? bearer, HttpContent? body)
    {
        using var request = new HttpRequestMessage(new HttpMethod(method), address().GetLeftPart(UriPartial.Authority) + path);
        request.Content = body;
        request.Headers.Add("Accept-Language", Language);
        request.Headers.Add("X-Session-Id", _session);
        request.Headers.Add("X-Request-Id", _lastRequestId = RequestId ?? $"{_session}.{Interlocked.Increment(ref _requests)}");
        if (bearer is not null)
            request.Headers.TryAddWithoutValidation("Authorization", $"Bearer {bearer}");

        using var response = await _http.SendAsync(request);
        return new Reply((int)response.StatusCode, await response.Content.ReadAsStringAsync());
    }

    public void Dispose() => _http.Dispose();

    private List<JsonNode> Held(string key, string type) => [.. Content.List(key).Select(nested => Mirror[type, nested.Id]!)];
}
