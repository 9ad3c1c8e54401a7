using System.Collections;
using System.Globalization;
using Engine.Platform;

namespace Game.Analytics.Core;

/// <summary>The category of an HTTP status.</summary>
public enum WebRequestStatus
{
    Incomplete,
    SystemError,
    InformationalResponse,
    Success,
    Redirection,
    ClientError,
    ServerError,
    UnknownError,
}

/// <summary>Helpers for the requests of the publisher's event service.</summary>
public static class WebRequestExtensions
{
    public static WebRequestStatus GetResponseCategory(long code) => code switch
    {
        -1 => WebRequestStatus.Incomplete,
        0 => WebRequestStatus.SystemError,
        < 200 => WebRequestStatus.InformationalResponse,
        < 300 => WebRequestStatus.Success,
        < 400 => WebRequestStatus.Redirection,
        < 500 => WebRequestStatus.ClientError,
        < 600 => WebRequestStatus.ServerError,
        _ => WebRequestStatus.UnknownError,
    };

    public static WebRequestStatus GetResponseCategory(this WebRequest request) => GetResponseCategory(request.Status);

    public static bool AnyError(this WebRequest request) => request.Error is not null;

    public static IWait SendWebRequest(this WebRequest request) => request.Send();

    /// <summary>An unsent request with the same method, address and limits, but no headers or body.</summary>
    public static WebRequest CloneBasics(this WebRequest request) =>
        new(request.Method, request.Address) { Timeout = request.Timeout, MaxBytes = request.MaxBytes };

    /// <inheritdoc cref="GetContentLength(string, Action{long})"/>
    public static Routine GetContentLength(this WebRequest request, Action<long> onComplete) =>
        GetContentLength(request.Address, onComplete);

    /// <summary>Asks with a HEAD request. The answer is -1 if that fails or names no length.</summary>
    public static Routine GetContentLength(string url, Action<long> onComplete) =>
        TaskManager.CreateTask(GetContentLengthCoroutine(url, onComplete), persistent: false).Start();

    /// <summary>Whether a configured address may be used: HTTPS anywhere, plain HTTP only on this machine.</summary>
    public static bool IsSafeAddress(string? address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri)
        && uri is { Scheme: "https" } or { Scheme: "http", IsLoopback: true };

    private static IEnumerator GetContentLengthCoroutine(string url, Action<long> onComplete)
    {
        using var request = new WebRequest(HttpMethod.Head, url);
        yield return request.SendWebRequest();
        var header = request.AnyError() ? null : request.ReplyHeader("Content-Length");
        onComplete(long.TryParse(header, CultureInfo.InvariantCulture, out var length) ? length : -1);
    }
}
