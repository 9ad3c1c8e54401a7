using Game.Idle;

namespace Game.Collection;

/// <summary>Stand-in: has the stall restocked when its pause is over. It waits for nothing.</summary>
public sealed class TradeCooldownWaiter
{
    public TradeCooldownWaiter(TickworkService simulation) { }
}
