using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Serialization;

namespace Game.Currency;

/// <summary>A price in one of the currencies that the server counts.</summary>
public sealed class Cost : ISerializable
{
    public long currency_id;
    public int amount;

    /// <summary>The player's balance of that currency; null if they have never had any.</summary>
    public Currency? Currency => RootObjectStore.Held<Currency>(currency_id);

    /// <summary>The currency's definition, also if the player has never had any; null until it has been fetched.</summary>
    public CurrencyArchetype? Archetype => ResourceCache.Current.GetCached(currency_id) as CurrencyArchetype;

    /// <summary>How much the player lacks.</summary>
    public int Missing => Math.Max(0, amount - (Currency?.quantity ?? 0));

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("currency_id", ref currency_id);
        s.Serialize("amount", ref amount);
    }
}
