using Game.Serialization;

namespace Game.Online.GameServer.Account;

/// <summary>What the game server knows of any player's account.</summary>
public abstract class User : RootObject
{
    public string? lang;
    public string? timezone;
    public string? shard;

    protected override void SerializeFields(IStreamSerializer s)
    {
        s.Serialize("lang", ref lang);
        s.Serialize("timezone", ref timezone);
        s.Serialize("shard", ref shard);
    }
}
