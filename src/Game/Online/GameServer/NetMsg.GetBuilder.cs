using Engine.Platform;

namespace Game.Online.GameServer;

public sealed partial class NetMsg
{
    /// <summary>A request that carries its parameters, and the token, in the query.</summary>
    public sealed class GetBuilder : Builder
    {
        private readonly UrlBuilder _address;
        private string? _addressWithoutToken;

        public GetBuilder(string path) : base(path) => _address = new UrlBuilder(BaseUrl);

        public override Builder Param(string key, string value)
        {
            _address.AddParam(key, value);
            return this;
        }

        public override void LogTo(TextWriter writer) => writer.WriteLine(_address);

        protected override WebRequest MakeRequest()
        {
            var address = _addressWithoutToken ??= _address.Build();
            if (useAuth)
                address += $"{(address.Contains('?') ? '&' : '?')}access_token={Uri.EscapeDataString(Token)}";
            return new WebRequest(HttpMethod.Get, address) { Timeout = Platform.Delivery.Timeout };
        }
    }

    /// <summary>An address that grows by query parameters, in a borrowed string builder until it is built.</summary>
    private sealed class UrlBuilder
    {
        private readonly StringBuilderPool.PooledStringBuilder _text = StringBuilderPool.LargeStaticPool.Spawn();
        private bool _hasParams;

        public UrlBuilder(string address) => _text.Builder.Append(address);

        public void AddParam(string key, string value)
        {
            _text.Builder.Append(_hasParams ? '&' : '?').Append(key).Append('=').Append(Uri.EscapeDataString(value));
            _hasParams = true;
        }

        public string Build()
        {
            using (_text)
                return ToString();
        }

        public override string ToString() => _text.Builder.ToString();
    }
}
