namespace Game.Analytics.Core;

/// <param name="maxRetries">One less than the number of attempts.</param>
/// <param name="timeoutSeconds">For each attempt; only whole seconds count.</param>
public readonly record struct QorWebRequestParams(
    string url, string method, int maxRetries, float secondsBetweenRetries, float timeoutSeconds);

/// <summary>One binary field of a multipart body.</summary>
public sealed record MultipartSection(string Name, byte[] Bytes, string FileName, string ContentType);

/// <summary>The body of one attempt.</summary>
public sealed record UploadHandler(byte[] Bytes, string ContentType);

/// <summary>Takes the reply's body of one attempt. This one keeps it in memory.</summary>
public class DownloadHandler
{
    public byte[] Bytes { get; private set; } = [];

    public virtual void Receive(byte[] bytes) => Bytes = bytes;
}
