using Engine.Drawing;
using Engine.Particles;
using Game.Online.GameServer.Tutorial;
using Game.Serialization;

namespace Game.Tutorial;

/// <summary>Shows or hides objects: through their canvas group if they have one, and otherwise by switching them.</summary>
public abstract class VisibilityCommand(bool visible) : UITargetedCommand
{
    private bool _alphaOnly;

    public override void Serialize(IStreamSerializer s)
    {
        base.Serialize(s);
        s.Serialize("alpha_only", ref _alphaOnly);
    }

    protected override void ExecuteFor(SceneObject target)
    {
        var group = target.Get<CanvasGroup>();
        if (_alphaOnly)
            group?.Alpha = visible ? 1 : 0;
        else
            group?.SetVisible(visible);

        // Showing must also find the effects that hiding has switched off.
        var effects = target.GetAllInChildren<ParticleEmitter>(includeInactive: visible && !target.ActiveSelf).ToList();
        foreach (var effect in effects)
            effect.Owner.ActiveSelf = visible;
        if (group is null || effects.Count > 0)
            target.ActiveSelf = visible;
    }
}

[RegisterTutorialCommand("show")]
public sealed class ShowCommand() : VisibilityCommand(visible: true)
{
    public override bool IsReset => true;
}

[RegisterTutorialCommand("hide")]
public sealed class HideCommand() : VisibilityCommand(visible: false)
{
    public override bool IsOverride => true;

    public override bool MergeOverride(TutorialCommand? command) => base.MergeOverride(command as HideCommand);

    public override bool SubtractReset(TutorialCommand? command, out bool emptied) =>
        base.SubtractReset(command as ShowCommand, out emptied);
}
