using Engine.Drawing;
using Game.Online.GameServer.Tutorial;

namespace Game.Tutorial;

/// <summary>Lets the player use objects or not, through their canvas group and their control.</summary>
public abstract class InteractivityCommand(bool interactable) : UITargetedCommand
{
    protected override void ExecuteFor(SceneObject target)
    {
        var (group, control) = (target.Get<CanvasGroup>(), target.Get<Selectable>());
        group?.Interactable = interactable;
        control?.Interactable = interactable;
        if (group is not null || control is not null)
            return;

        var verb = interactable ? "Enable" : "Disable";
        Log.Warning($"Tutorial: {verb} command irrelevant on game object {target.Name}, nothing to disable found.");
    }
}

[RegisterTutorialCommand("enable")]
public sealed class EnableCommand() : InteractivityCommand(interactable: true)
{
    public override bool IsReset => true;
}

[RegisterTutorialCommand("disable")]
public sealed class DisableCommand() : InteractivityCommand(interactable: false)
{
    public override bool IsOverride => true;

    public override bool MergeOverride(TutorialCommand? command) => base.MergeOverride(command as DisableCommand);

    public override bool SubtractReset(TutorialCommand? command, out bool emptied) =>
        base.SubtractReset(command as EnableCommand, out emptied);
}
