/*
 * Carries a switch to the boost's saved record and is also dispatched as
 * ModifierIndexChangedEvent, so listeners that refresh cached values hear of it.
 */
namespace Tickwork;

/// <summary>Switches a boost on or off.</summary>
public class ToggleBoostAction : ModifierIndexChangedEvent, IAction
{
    public override Type[] dispatchAs { get; } = [typeof(ToggleBoostAction), typeof(ModifierIndexChangedEvent)];
    public IBoost boost { get; private set; } = null!;
    public bool active { get; private set; }

    public virtual void Load(IBoost boost, bool active) => (modifier, this.boost, this.active) = (boost, boost, active);

    public virtual void Do()
    {
        // Goes to the record directly, because Activate and Deactivate on the boost would queue
        // another action like this one.
        if (active)
            boost.boostSavedData.Activate();
        else
            boost.boostSavedData.Deactivate();
    }

    public override void OnReturnToPool()
    {
        base.OnReturnToPool();
        (boost, active) = (null!, false);
    }
}
