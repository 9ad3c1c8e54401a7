namespace Game.Analytics.Core;

/// <summary>A failed <see cref="QorWebRequest"/> as an exception.</summary>
public sealed class QorWebRequestException(QorWebRequest request, string? message = null, Exception? inner = null)
    : Exception(message ?? TryGetMessage(request), inner)
{
    public QorWebRequest failedRequest => request;

    /// <summary>Empty if the request has not failed.</summary>
    public static string TryGetMessage(QorWebRequest request) => request switch
    {
        { didTimeOut: true } => $"QorWebRequest timed out at url: {request.url}",
        { isError: true } =>
            $"QorWebRequest failed at url: {request.url} with response code: {request.responseCode} and error: {request.error}",
        _ => "",
    };
}
