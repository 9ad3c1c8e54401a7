/*
 * Sends each switch through the bus as a queued ToggleBoostAction, which writes the flag into the
 * saved record that canBeApplied reads at each use.
 */
namespace Tickwork;

/// <summary>A modifier that applies its first amounts while it is on. It registers itself when it is built.</summary>
public class Boost : IBoost
{
    public Boost(IBoostData boostData, IBoostSavedData savedData, IModifierManager modifierManager, IActionManager actionManager)
    {
        this.boostData = boostData;
        this.actionManager = actionManager;
        boostSavedData = savedData;
        // Comes last because registration reads modifierDataCollection, which returns boostData
        // and would still be null before the assignments above.
        modifierManager.RegisterModifier(this);
    }

    public virtual bool canBeApplied => boostSavedData.isActive;
    public virtual int modifierDataIndex => 0;
    public virtual IModifierDataCollection modifierDataCollection => boostData;
    public virtual IBoostData boostData { get; }
    public virtual IBoostSavedData boostSavedData { get; }

    protected IActionManager actionManager { get; }

    public virtual void Activate() => Toggle(true);

    public virtual void Deactivate() => Toggle(false);

    private void Toggle(bool active)
    {
        var action = actionManager.RequireAction<ToggleBoostAction>();
        action.Load(this, active);
        actionManager.QueueAction(action, this);
    }
}
