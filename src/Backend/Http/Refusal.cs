namespace Backend.Http;

/// <summary>Ends a request with an error reply. Whatever the request has changed so far is rolled back.</summary>
internal sealed class Refusal(int status, string error, string message) : Exception(message)
{
    public int Status => status;

    /// <summary>The name by which a program tells this refusal from others; the message is for people.</summary>
    public string Error => error;

    /// <summary>A number that goes first in the body, for a client that takes the first digits it finds as the reason.</summary>
    public int? Code { get; init; }

    public static Refusal Malformed(string message) => new(400, "InvalidRequestError", message);

    public static Refusal InvalidToken() => new(401, "InvalidTokenError", "The token is missing, unknown or expired.");

    public static Refusal Forbidden(string message) => new(403, "ForbiddenError", message);

    public static Refusal NotFound(string message) => new(404, "NotFoundError", message);

    /// <summary>The request is well formed, but the rules do not allow it as things stand.</summary>
    public static Refusal Conflict(string message) => new(409, "ConflictError", message);

    /// <summary>The client has already simulated this, so it and the server have come apart.</summary>
    public static Refusal OutOfStep(string message) => new(409, "OutOfStepError", message);

    /// <summary>Quotes a caller's text in a message, cut to a length that fits a dialog.</summary>
    public static string Quote(string text) => text.Length <= 60 ? $"\"{text}\"" : $"\"{text[..60]}…\"";
}
