using Game.Online.Resources;
using Game.Serialization;

namespace Game.Idle;

/// <summary>What following the game, or sharing it, on one social network pays.</summary>
public sealed class SocialMediaRewards : ISerializable
{
    /// <summary>How the symbol of a reward for sharing begins.</summary>
    public const string SharePrefix = "sharing_";

    public int id;
    public string symbol = "";
    public List<ResourceAmount> rewards = [];

    /// <summary>The resource of the first reward.</summary>
    public IDisplayableResource? Resource => rewards.FirstOrDefault()?.GetResource() as IDisplayableResource;

    /// <summary>The quantity of the first reward.</summary>
    public int Quantity => rewards.FirstOrDefault()?.quantity ?? 0;

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("id", ref id);
        s.Serialize("symbol", ref symbol);
        s.SerializeList("rewards", ref rewards);
    }
}
