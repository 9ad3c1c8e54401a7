using Game.Online.GameServer;
using Game.Serialization;

namespace Game.Social;

/// <summary>
/// The credentials of a linked account. The protocol has them, but nothing reads them and our backend has none.
/// </summary>
[RootObjectStore.Register("oauth_twitter")]
public sealed class TwitterOAuth : RootObject
{
    public string? token;
    public string? secret;
    public string? partial;

    protected override void SerializeFields(IStreamSerializer s)
    {
        s.Serialize("token", ref token);
        s.Serialize("secret", ref secret);
        s.Serialize("partial", ref partial);
    }
}
