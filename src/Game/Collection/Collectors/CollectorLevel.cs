using Game.Currency;
using Game.Serialization;

namespace Game.Collection;

/// <summary>The price of a collector's next level, and what it will then yield.</summary>
public sealed class CollectorLevel : LevelCost
{
    public int reward_amount;
    public int duration_in_seconds;

    public override void Serialize(IStreamSerializer s)
    {
        s.Serialize("reward_amount", ref reward_amount);
        s.Serialize("duration_in_seconds", ref duration_in_seconds);
        base.Serialize(s);
    }
}
