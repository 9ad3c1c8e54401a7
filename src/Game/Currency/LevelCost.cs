using Game.Serialization;

namespace Game.Currency;

/// <summary>The price of a level: shards of the thing itself, and a currency.</summary>
public class LevelCost : ISerializable
{
    /// <summary>The shards.</summary>
    public int quantity;

    public Cost? cost;

    public virtual void Serialize(IStreamSerializer s)
    {
        s.Serialize("quantity", ref quantity);
        s.Serialize("cost", ref cost);
    }
}
