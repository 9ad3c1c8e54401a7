using System.Globalization;
using Engine.Platform;
using Game.Online.Platform;

namespace Game.Online.GameServer;

public sealed partial class NetMsg
{
    /// <summary>Collects the parameters and callbacks of one request, and is sent once.</summary>
    public abstract class Builder(string path)
    {
        private CallbackDelegate? _success;
        private CallbackDelegate? _error;
        private string? _serialKey;
        private int _serial;
        private Delivery.Persistence _persistence;

        /// <summary>The path on the game server.</summary>
        public string url => path;

        public string BaseUrl => ConfigDatabase.GetString("server") is var server && server.EndsWith('/')
            ? server + path
            : $"{server}/{path}";

        protected bool useAuth { get; private set; } = true;

        public abstract Builder Param(string key, string value);

        public Builder Param(string key, int value) => Param(key, TextOf(value));

        public Builder Param(string key, long value) => Param(key, TextOf(value));

        public Builder Param(string key, ulong value) => Param(key, TextOf(value));

        public Builder Param(string key, bool value) => Param(key, value ? "true" : "false");

        /// <summary>Keys and values, alternating.</summary>
        public Builder Params(params string[]? pairs)
        {
            for (var i = 0; i < pairs?.Length; i += 2)
                Param(pairs[i], pairs[i + 1]);
            return this;
        }

        public Builder ArrayParam<T>(string key, IEnumerable<T> values)
        {
            var name = key + "[]";
            foreach (var value in values)
                Param(name, TextOf(value));
            return this;
        }

        public Builder DictionaryParam<TKey, TValue>(string key, IEnumerable<KeyValuePair<TKey, TValue>> entries)
        {
            foreach (var (name, value) in entries)
                Param($"{key}[{TextOf(name)}]", TextOf(value));
            return this;
        }

        /// <summary>Ignored by requests without a body.</summary>
        public virtual Builder AddBinaryData(string key, byte[] bytes, string mimeType) => this;

        /// <inheritdoc cref="AddBinaryData"/>
        public virtual Builder AddJsonData(string key, string json) => this;

        public Builder OnSuccess(CallbackDelegate? callback)
        {
            _success = callback;
            return this;
        }

        /// <summary>Sets the callback for a failure, or a reply that cannot be applied. Without it, both go unnoticed.</summary>
        public Builder OnError(CallbackDelegate? callback)
        {
            _error = callback;
            return this;
        }

        public Builder UseAuth(bool use)
        {
            useAuth = use;
            return this;
        }

        /// <summary>Names the requests whose replies can make this one's stale; by default those of the same path.</summary>
        public Builder SerialKey(string key)
        {
            _serialKey = key;
            return this;
        }

        /// <summary>Has the request repeated until it is answered, for one whose loss the player must not bear.</summary>
        public Builder UntilAnswered()
        {
            _persistence = Delivery.Persistence.UntilAnswered;
            return this;
        }

        /// <summary>Has the request repeated for some seconds only, since it changes nothing although it is no GET.</summary>
        public Builder Briefly()
        {
            _persistence = Delivery.Persistence.Briefly;
            return this;
        }

        public Builder SerialCounter(int serial)
        {
            _serial = serial;
            return this;
        }

        public NetMsg Send()
        {
            AddApiVersion();
            AppendToPlayLog();
            var delivery = new Delivery(MakeRequestOfSession, _persistence);
            var message = new NetMsg(delivery, _success, _error, _serialKey ?? path, _serial);
            ServiceManager.Resolve<CoroutineService>().StartNew("netmsg", message.Run());
            return message;
        }

        /// <summary>Sends, and drops the reply if that of a later request with the same serial key has overtaken it.</summary>
        public NetMsg SendSerialized()
        {
            NewestAcceptedSerials[_serialKey ?? path] = 0;
            if (_serial == 0)
                _serial = ++_lastSerial;
            return Send();
        }

        /// <summary>The finished request, for a caller that sends it and reads the reply itself.</summary>
        public WebRequest MakeSendExperimental()
        {
            AddApiVersion();
            return new Delivery(MakeRequestOfSession).Attempt;
        }

        /// <summary>Writes the request as one line, without the token.</summary>
        public abstract void LogTo(TextWriter writer);

        protected abstract WebRequest MakeRequest();

        private static string TextOf<T>(T value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

        private WebRequest MakeRequestOfSession()
        {
            var request = MakeRequest();
            if (ServiceManager.Find<RootObjectStore>() is { } replicas)
                request.Headers["X-Session-Id"] = replicas.SessionId;
            return request;
        }

        private void AddApiVersion() => Param("client_api", ClientApiVersion.Version);

        private void AppendToPlayLog()
        {
            if (!ConfigDatabase.GetBool("LogPlay", false))
                return;

            try
            {
                using var file = File.AppendText(ConfigDatabase.GetString("LogPlayFile"));
                LogTo(file);
            }
            catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or ArgumentException)
            {
                // A debugging aid must not cost the player a request.
                Log.Warning($"Could not write the play log: {problem.Message}");
            }
        }
    }
}
