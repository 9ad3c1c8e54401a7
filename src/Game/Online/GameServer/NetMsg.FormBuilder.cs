using System.Text;
using Engine.Platform;

namespace Game.Online.GameServer;

public sealed partial class NetMsg
{
    public sealed class PostBuilder(string path) : FormBuilder(HttpMethod.Post, path);

    public sealed class DeleteBuilder(string path) : FormBuilder(HttpMethod.Delete, path);

    /// <summary>A request that carries its parameters as a form, and the token in a header.</summary>
    public abstract class FormBuilder(HttpMethod method, string path) : Builder(path)
    {
        private readonly WebForm _form = new();

        public override Builder Param(string key, string value)
        {
            _form.AddField(key, value);
            return this;
        }

        public override Builder AddBinaryData(string key, byte[] bytes, string mimeType)
        {
            _form.AddBinaryData(key, bytes, mimeType);
            return this;
        }

        public override Builder AddJsonData(string key, string json) =>
            AddBinaryData(key, Encoding.UTF8.GetBytes(json), "application/json");

        public override void LogTo(TextWriter writer) =>
            writer.WriteLine(BaseUrl + Encoding.UTF8.GetString(_form.Encode().Body));

        protected override WebRequest MakeRequest()
        {
            var (body, contentType) = _form.Encode();
            var request = new WebRequest(method, BaseUrl)
            {
                Body = body,
                ContentType = contentType,
                Timeout = Platform.Delivery.Timeout,
            };
            request.Headers["Accept"] = "application/json";
            if (useAuth)
                request.Headers["Authorization"] = Authorization;
            return request;
        }
    }
}
