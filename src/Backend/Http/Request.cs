using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Backend.Http;

/// <summary>A request that has arrived in full, so that it can be handled in one go, without waiting.</summary>
internal sealed class Request(HttpRequest http, byte[] body)
{
    private const string FormType = "application/x-www-form-urlencoded";
    private const string IdHeader = "X-Request-Id";
    private const int MaxIdLength = 64;

    private static readonly JsonSerializerOptions Strict = new(JsonSerializerDefaults.Web)
    {
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    public string Path => http.Path.Value ?? "";

    /// <summary>
    /// What the client calls this request, however often it sends it. Whatever may change something must have one: without it,
    /// a repeat could not be told from a second request with the same content.
    /// </summary>
    public string Id => Header(IdHeader) is { Length: > 0 and <= MaxIdLength } id
        ? id
        : throw Refusal.Malformed($"{http.Method} {Path} needs an {IdHeader}, by which a repeat can be recognised.");

    public string PathAndQuery => Path + http.QueryString.Value;

    /// <summary>The count with which the game's requests end their id; 0 without one.</summary>
    public long Number =>
        long.TryParse(Header(IdHeader)?.Split('.')[^1], CultureInfo.InvariantCulture, out var number) ? number : 0;

    public ReadOnlySpan<byte> Body => body;

    public Form Query => field ??= Form.Parse(http.QueryString.Value);

    public Form Form => field ??= body.Length == 0 || http.ContentType?.StartsWith(FormType, StringComparison.Ordinal) == true
        ? Form.Parse(Encoding.UTF8.GetString(body))
        : throw Refusal.Malformed($"The body must be of the type {FormType}.");

    public string? Bearer => Header("Authorization")?.Split(' ', 2) is ["Bearer", var token] ? token : null;

    public static async Task<Request> ReadAsync(HttpRequest http)
    {
        using var body = new MemoryStream();
        await http.Body.CopyToAsync(body, http.HttpContext.RequestAborted);
        return new Request(http, body.ToArray());
    }

    public string? Header(string name) => http.Headers[name].FirstOrDefault();

    /// <summary>The part of the path that stands for <c>{name}</c> in the route.</summary>
    public string Segment(string name) => (string)http.RouteValues[name]!;

    public T Json<T>()
    {
        try
        {
            return JsonSerializer.Deserialize<T>(body, Strict) ?? throw new JsonException();
        }
        catch (JsonException problem)
        {
            throw Refusal.Malformed($"The body is not the JSON that was expected, at {problem.Path ?? "$"}.");
        }
    }
}
