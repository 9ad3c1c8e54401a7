using Game.Online.GameServer.Tutorial;
using Game.Serialization;

namespace Game.Tutorial;

/// <summary>
/// Acts once on every object that its "targets" name. It does not wait: a target that is not there yet is acted on when it
/// registers.
/// </summary>
public abstract class UITargetedCommand : InstantCommand
{
    private List<string> _targets = [];
    private bool _immediate;

    public override bool SupportsImmediateExecution => _immediate;

    public override string Info => $"{base.Info} targets={string.Join(',', _targets)}";

    public override void Serialize(IStreamSerializer s)
    {
        s.SerializeList("targets", ref _targets);
        s.Serialize("immediate", ref _immediate);
    }

    public override bool MergeOverride(TutorialCommand? command)
    {
        if (command is not UITargetedCommand other)
            return false;

        _targets.AddRange([.. other._targets.Except(_targets)]);
        return true;
    }

    public override bool SubtractReset(TutorialCommand? command, out bool emptied)
    {
        emptied = false;
        if (command is not UITargetedCommand reset || _targets.Count == 0)
            return false;

        foreach (var undone in reset._targets)
        {
            if (undone.Split(':') is [var panel, "*"])
                _targets.RemoveAll(target => target.StartsWith(panel, StringComparison.Ordinal));
            else
                _targets.Remove(undone);
        }

        emptied = _targets.Count == 0;
        return true;
    }

    protected override void Perform()
    {
        foreach (var target in _targets)
            Manager.ExecuteCommandOnRegister(target, DoExecute);
    }

    protected virtual void DoExecute(List<SceneObject> objects) => objects.ForEach(ExecuteFor);

    protected abstract void ExecuteFor(SceneObject target);
}
