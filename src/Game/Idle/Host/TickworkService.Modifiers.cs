using Tickwork;

namespace Game.Idle;

// The bonuses that the account brings into the simulation: agents, costumes and generator upgrades.
public sealed partial class TickworkService
{
    /// <summary>
    /// Registers a modifier if it belongs to the current operation; <see cref="SetContent"/> finds the others in their turn.
    /// </summary>
    public void RegisterExternalModifier(IModifierWithContentId modifier)
    {
        RegisterModifierInternal(modifier);
        NotifyModifierIndex(modifier);
    }

    /// <summary>Has the generators take up a modifier's new level.</summary>
    public void NotifyModifierIndex(IModifierWithContentId modifier)
    {
        if (!Applies(modifier))
            return;

        var changed = _actionManager.RequireEvent<ModifierIndexChangedEvent>();
        (changed.modifier, changed.newIndex) = (modifier, modifier.modifierDataIndex);
        _actionManager.QueueEvent(changed, modifier);
    }

    private void RegisterExternalModifiers()
    {
        if (Account.Character.GetFirst() is not { } character)
            return;

        IModifierWithContentId[] modifiers = [.. character.collection, .. character.costumes, .. character.generatorUpgrades];
        foreach (var modifier in modifiers)
            RegisterModifierInternal(modifier);
    }

    private void RegisterModifierInternal(IModifierWithContentId modifier)
    {
        if (Applies(modifier))
            ModifierManager.RegisterModifier(modifier);
    }

    /// <summary>
    /// Whether a modifier works in the current operation. Until its definition has arrived it has no lines; then it registers
    /// itself.
    /// </summary>
    private bool Applies(IModifierWithContentId modifier) =>
        HasContent && modifier.ContentArchetypeId == ServerContent.ArchetypeId && modifier.modifierDataCollection is not null;
}
