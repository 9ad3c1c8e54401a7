/*
 * Holds what is to be sent and shows how it went. Address, method and headers are kept apart from
 * the attempts, and SetupNewRequest builds and starts each attempt from their values at that
 * moment. The result properties read whichever attempt is current, so they change as retries
 * follow one another, and can go back to an earlier attempt that answers late. With no current
 * attempt they give 0, null or false.
 */
using Engine.Platform;

namespace Game.Analytics.Core;

/// <summary>
/// An HTTP request that is tried several times. An attempt that times out stays alive, so that its late answer can still be the
/// result. Dispose it to release all attempts.
/// </summary>
public sealed partial class QorWebRequest(QorWebRequestParams parameters, WebForm? form = null) : IDisposable
{
    private readonly Dictionary<string, string> _requestHeaders = [];

    public QorWebRequest(QorWebRequestParams parameters, IEnumerable<MultipartSection> sections)
        : this(parameters, FormOf(sections)) { }

    public QorWebRequest(string url, string method, int maxRetries, float secondsBetweenRetries, float timeoutSeconds)
        : this(new QorWebRequestParams(url, method, maxRetries, secondsBetweenRetries, timeoutSeconds)) { }

    /// <summary>Takes the address, method and headers of <paramref name="model"/>.</summary>
    public QorWebRequest(WebRequest model, int maxRetries, float secondsBetweenRetries, float timeoutSeconds)
        : this(model.Address, model.Method.Method, maxRetries, secondsBetweenRetries, timeoutSeconds) =>
        _requestHeaders = new(model.Headers);

    /// <summary>
    /// Read again for each attempt, so a change made in onRetryRequestFired applies to the next
    /// one.
    /// </summary>
    public string url { get; set; } = parameters.url;

    public string method { get; set; } = parameters.method;

    public bool aborted { get; private set; }

    public bool didTimeOut { get; private set; }

    public bool isDone { get; private set; }

    /// <summary>
    /// Also true before the first Send, because only the end of a run sets isDone.
    /// </summary>
    public bool isActive => !isDone;

    /// <summary>The server's last answer was that the result is not ready yet.</summary>
    public bool isPending { get; private set; }

    public long responseCode => Result?.Status ?? 0;

    public string? error => Result?.Error;

    public bool isError => error is not null;

    public bool isHttpError => responseCode >= 400;

    /// <summary>
    /// An error with a status below 400: a failure with status 0 is one, a 404 is not.
    /// </summary>
    public bool isNetworkError => isError && !isHttpError;

    public DownloadHandler? downloadHandler => _currRequest?.Download;

    public long downloadedBytes => Result?.BytesReceived ?? 0;

    public float downloadProgress => Result?.Progress ?? 0;

    public UploadHandler? uploadHandler => _currRequest?.Upload;

    /// <summary>
    /// Either 0 or the whole body's length, since uploadProgress knows no steps between 0 and 1.
    /// </summary>
    public long uploadedBytes => uploadProgress < 1 ? 0 : Result?.Body?.Length ?? 0;

    /// <summary>0 until the server answers, then 1: the engine does not report an upload in steps.</summary>
    public float uploadProgress => responseCode > 0 ? 1 : 0;

    private WebRequest? Result => _currRequest?.Request;

    public IReadOnlyDictionary<string, string>? GetResponseHeaders() => Result?.ReplyHeaders;

    public string? GetResponseHeader(string name) => Result?.ReplyHeader(name);

    public IReadOnlyDictionary<string, string> GetRequestHeaders() => _requestHeaders;

    public string? GetRequestHeader(string name) => _requestHeaders.GetValueOrDefault(name);

    public void SetRequestHeader(string name, string value) => _requestHeaders[name] = value;

    public void RemoveRequestHeader(string name) => _requestHeaders.Remove(name);

    public void ClearRequestHeaders() => _requestHeaders.Clear();

    public Routine GetContentLength(Action<long> onComplete) => WebRequestExtensions.GetContentLength(url, onComplete);

    private static WebForm FormOf(IEnumerable<MultipartSection> sections)
    {
        var multipart = new WebForm();
        foreach (var section in sections)
            multipart.AddBinaryData(section.Name, section.Bytes, section.ContentType, section.FileName);
        return multipart;
    }

    private Attempt SetupNewRequest(DownloadHandler? download, UploadHandler? upload)
    {
        // The form is used only for POST and PUT, spelled in upper case, and only if the caller
        // supplied no upload handler. Without a form the pattern does not match, and the request
        // goes out with no body.
        if (upload is null && method is "POST" or "PUT" && form?.Encode() is var (body, contentType))
            upload = new UploadHandler(body, contentType);

        var request = new WebRequest(new HttpMethod(method), url) { Body = upload?.Bytes, ContentType = upload?.ContentType };
        foreach (var (name, value) in _requestHeaders)
            request.Headers[name] = value;
        // The reply goes to the handler of its own attempt, so a late one does not overwrite the
        // bytes of a newer attempt, provided that the caller's factory makes a new handler each
        // time.
        return new Attempt(request.Send(done => download?.Receive(done.Bytes)), download, upload);
    }

    /// <summary>
    /// Keeps a request together with its handlers, so that changing _currRequest switches status,
    /// download and upload at once.
    /// </summary>
    private sealed record Attempt(WebRequest Request, DownloadHandler? Download, UploadHandler? Upload);
}
