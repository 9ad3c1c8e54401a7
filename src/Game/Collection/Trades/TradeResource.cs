using Game.Online.Resources;
using Game.Serialization;

namespace Game.Collection;

/// <summary>So many of something, on either side of a trade.</summary>
public sealed class TradeResource : ResourceFetcher<Resource>, ISerializable
{
    public int amount;

    public Resource? Resource => GetResource();

    /// <summary>How many the player has; of an agent, the shards.</summary>
    public int CurrentQuantity => (Resource as IConsumableResource)?.GetCurrentAmount(null) ?? 0;

    public bool HasEnough => CurrentQuantity >= amount;

    public void Serialize(IStreamSerializer s)
    {
        SerializeResourceId(s, "id");
        s.Serialize("amount", ref amount);
    }

    public override string ToString() =>
        FormattableString.Invariant($"<id: {ResourceId} ({Resource?.full_resource_symbol}) amount: {amount}>");
}

public static class TradeExtensions
{
    public static string GetSymbols(this IEnumerable<TradeResource> tradeResources) =>
        string.Join(',', tradeResources.Select(item => item.Resource?.full_resource_symbol));
}
