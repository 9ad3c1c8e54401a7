using Game.Online.GameServer;
using Game.Serialization;

namespace Game.Online.Resources;

/// <summary>
/// A definition: a server object that is the same for every player, fetched through the <see cref="ResourceCache"/>.
/// </summary>
public abstract class Resource : RootObject
{
    /// <summary>Unique among the definitions of all kinds, such as "agent.wick".</summary>
    public string full_resource_symbol = "";

    public string? version;

    protected override void SerializeFields(IStreamSerializer s)
    {
        s.Serialize("full_resource_symbol", ref full_resource_symbol);
        s.Serialize("version", ref version);
    }
}
