using Game.Online.GameServer.Tutorial;
using Game.Serialization;
using Game.Ui;

namespace Game.Tutorial;

/// <summary>Masks the whole screen until more commands come. If some wait already, it shows nothing.</summary>
[RegisterTutorialCommand("mask_until_next")]
public sealed class MaskUntilNextCommand : TutorialCommand
{
    private Action? _callback;

    public override void Execute(Action callback)
    {
        if (Manager.QueueSize > 0)
        {
            callback();
            return;
        }

        _callback = callback;
        UIMgr.Current.EnsurePanel<TutorialMaskPanel>(_ =>
        {
            if (_callback is not null)
                AbstractHighlightCommand.ShowMask(null, disableTargetScrolling: false);
        });
    }

    public override void CheckInterrupt()
    {
        var callback = _callback;
        Abandon();
        callback?.Invoke();
    }

    public override void Abandon()
    {
        _callback = null;
        TutorialMaskPanel.IfLoaded?.Close();
    }
}

/// <summary>Has the player watch one object for a while: the rest is masked, and nothing can be used.</summary>
[RegisterTutorialCommand("mask_generator")]
public sealed class MaskGeneratorCommand : TutorialCommand
{
    private string? _target;
    private float _duration;

    public override bool SupportsImmediateExecution => true;

    public override void Serialize(IStreamSerializer s)
    {
        s.Serialize("target", ref _target);
        s.Serialize("duration", ref _duration);
    }

    public override void Execute(Action callback)
    {
        AbstractHighlightCommand.ShowMask(_target, disableTargetScrolling: true);
        UIMgr.Current.AddLock(this, quiet: true);
        After(Yielders.Seconds(_duration), () =>
        {
            Abandon();
            callback();
        });
    }

    public override void Abandon()
    {
        base.Abandon();
        UIMgr.Current.RemoveLock(this);
        TutorialMaskPanel.IfLoaded?.Close();
    }
}
