using System.Net.Http.Headers;

namespace Engine.Platform;

/// <summary>
/// The fields of a request's body, in the order they were added: URL-encoded, or multipart once one is binary.
/// </summary>
public sealed class WebForm
{
    private readonly List<Field> _fields = [];

    public void AddField(string name, string value) => _fields.Add(new Field(name, value, null, null));

    public void AddBinaryData(string name, byte[] bytes, string mimeType, string? fileName = null) =>
        _fields.Add(new Field(name, null, bytes, mimeType, fileName));

    public (byte[] Body, string ContentType) Encode()
    {
        using var content = _fields.Exists(field => field.Bytes is not null) ? Multipart() : UrlEncoded();
        var body = new MemoryStream();
        content.CopyTo(body, null, CancellationToken.None);
        return (body.ToArray(), content.Headers.ContentType!.ToString());
    }

    private HttpContent UrlEncoded() =>
        new FormUrlEncodedContent(_fields.Select(field => KeyValuePair.Create(field.Name, field.Text!)));

    private HttpContent Multipart()
    {
        var content = new MultipartFormDataContent();
        foreach (var (name, text, bytes, mimeType, fileName) in _fields)
        {
            HttpContent part = bytes is null
                ? new StringContent(text!)
                : new ByteArrayContent(bytes) { Headers = { ContentType = MediaTypeHeaderValue.Parse(mimeType!) } };
            if (fileName is null)
                content.Add(part, name);
            else
                content.Add(part, name, fileName);
        }
        return content;
    }

    private readonly record struct Field(string Name, string? Text, byte[]? Bytes, string? MimeType, string? FileName = null);
}
