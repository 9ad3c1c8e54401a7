using Game.Online.GameServer.Account;
using Game.Serialization;

namespace Game.Online.Resources;

/// <summary>So many of something: a price, or a part of one.</summary>
public class ResourceAmount : ResourceFetcher<Resource>, ISerializable
{
    public int quantity;

    public virtual void Serialize(IStreamSerializer s)
    {
        SerializeResourceId(s, "resource_id");
        s.Serialize("quantity", ref quantity);
    }

    /// <summary>How many the owner has; -1 while the definition is unknown, and for what cannot be spent.</summary>
    public int GetCurrentAmount(Character? owner) => (GetResource() as IConsumableResource)?.GetCurrentAmount(owner) ?? -1;

    public bool CanAfford(Character? owner) => GetCurrentAmount(owner) >= quantity;

    public override string ToString() =>
        $"{quantity} of Archetype {(GetResource() as IDisplayableResource)?.Name ?? (object)ResourceId}";
}

public static class ResourceAmountExtensions
{
    public static bool CanAfford(this IEnumerable<ResourceAmount> amounts, Character? owner) =>
        amounts.All(amount => amount.CanAfford(owner));
}
