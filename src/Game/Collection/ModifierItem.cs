using Game.Idle;
using Game.Online.Resources;
using Tickwork;

namespace Game.Collection;

/// <summary>
/// An item whose definition has bonuses for the generators of its operation, and whose level picks their amounts.
/// </summary>
public abstract class ModifierItem<T> : LevelledItem<T>, IModifierWithContentId where T : Resource, IModifierDataCollection
{
    public bool canBeApplied => level > 0;

    public int modifierDataIndex => Math.Max(0, level - 1);

    /// <summary>The idle host takes an item only once its definition has arrived.</summary>
    public IModifierDataCollection modifierDataCollection => Archetype!;

    public override void OnResourceFetched(Resource? resource)
    {
        var wasMissing = Archetype is null;
        base.OnResourceFetched(resource);
        if (wasMissing && Archetype is not null)
            OnArchetypeArrived();
    }

    protected virtual void OnArchetypeArrived() => IdleHost?.RegisterExternalModifier(this);

    protected override void OnLoaded(Change change)
    {
        if (change.IsLevelUp && Archetype is not null)
            IdleHost?.NotifyModifierIndex(this);
    }
}
