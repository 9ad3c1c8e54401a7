using Game.Online.GameServer;

namespace Game.Collection;

/// <summary>The mark on a member whom the player has not looked at yet. The event buffer hears of it under its key.</summary>
internal sealed class NewBadge(string key)
{
    public bool IsOn { get; private set; }

    public void Raise()
    {
        IsOn = true;
        EventBuffer.TryNotify(key);
    }

    public void Clear()
    {
        if (!IsOn)
            return;

        IsOn = false;
        EventBuffer.TryNotify(key);
    }
}
