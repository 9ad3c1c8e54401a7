using Game.Online.GameServer;
using Game.Online.Platform;

namespace Game.Collection;

/// <summary>
/// The mark on members whom the player has not looked at yet. The event buffer hears of it under its key. The preferences hold it,
/// because the server says only once that a member is new. Each account has marks of its own.
/// </summary>
internal sealed class NewBadge(string key)
{
    public bool IsOn(long member) => Runtime.Preferences.Has(NameFor(member));

    /// <summary>Sets the mark if the server calls the member new.</summary>
    public void OnLoaded(long member, bool isNew)
    {
        // Before version 1.0.3 all accounts shared one mark. The first to come back with that member takes it over.
        var sharedName = $"{key}.{member}";
        if (!isNew && !Runtime.Preferences.Has(sharedName))
            return;

        Runtime.Preferences.Delete(sharedName);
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

    private string NameFor(long member) => $"{key}.{ServiceManager.Resolve<PlatformService>().User.id}.{member}";
}
