using Engine;

namespace Game.IdleScreen;

/// <summary>Stand-in: the counter of the operation's idle currency. It does not count yet.</summary>
public sealed class IdleCurrencyUI : Component
{
    public void SetDirty() { }
}
