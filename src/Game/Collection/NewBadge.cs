using Game.Online.GameServer;

namespace Game.Collection;

/// <summary>
/// The mark on members whom the player has not looked at yet. The event buffer hears of it under its key. The preferences hold it,
/// because the server says only once that a member is new.
/// </summary>
internal sealed class NewBadge(string key)
{
    public bool IsOn(long member) => Runtime.Preferences.Has(NameFor(member));

    public void Raise(long member)
    {
        Runtime.Preferences.SetInt(NameFor(member), 1);
        EventBuffer.TryNotify(key);
    }

    public void Clear(long member)
    {
        if (!IsOn(member))
            return;

        Runtime.Preferences.Delete(NameFor(member));
        EventBuffer.TryNotify(key);
    }

    private string NameFor(long member) => $"{key}.{member}";
}
