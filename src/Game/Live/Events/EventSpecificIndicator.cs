using Game.Idle;
using Game.Online.Resources;
using Game.Rewards;
using Game.Ui;

namespace Game.Live;

/// <summary>A badge with an event's icon, on whatever belongs to that event. On anything else it hides.</summary>
public sealed class EventSpecificIndicator : Component
{
    [Authored(Required = true)] public WebSprite icon = null!;

    public void Set(ContentArchetype.EventOverride? eventOverride)
    {
        Owner.ActiveSelf = eventOverride is not null;
        icon.ImageRef = eventOverride?.icon;
    }

    public void Set(long contentArchetypeId) =>
        Set((ResourceCache.Current.GetCached(contentArchetypeId) as ContentArchetype)?.eventOverride);

    /// <param name="definition">Of whatever wears the badge. One that belongs to no operation hides it.</param>
    public void ShowEventOf(object? definition)
    {
        if (definition is IContentSpecificArchetype specific)
            Set(specific.GetContentArchetypeId());
        else
            Set(null);
    }
}
