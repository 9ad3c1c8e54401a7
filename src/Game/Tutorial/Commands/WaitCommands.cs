using Game.IdleScreen;
using Game.Online.GameServer.Tutorial;
using Game.Serialization;

namespace Game.Tutorial;

/// <summary>Waits for some seconds of scaled time.</summary>
[RegisterTutorialCommand("sleep")]
public sealed class SleepCommand : TutorialCommand
{
    private float _seconds;

    public override void Serialize(IStreamSerializer s) => s.Serialize("seconds", ref _seconds);

    public override void Execute(Action callback)
    {
        if (_seconds > 0)
            After(Yielders.Seconds(_seconds), callback);
        else
            callback();
    }
}

/// <summary>Waits for the end of the start-up.</summary>
[RegisterTutorialCommand("wait_for_load_complete")]
public sealed class WaitForLoadCompleteCommand : TutorialCommand
{
    public override void Execute(Action callback)
    {
        if (Manager.StateMachineManager.GameLoaded)
            callback();
        else
            Manager.StateMachineManager.OnLoadComplete += callback;
    }
}

/// <summary>
/// Waits until the game has started, and the idle screen is in front and can be used. A returning player is welcomed back first,
/// since nobody is while a tutorial has the word.
/// </summary>
[RegisterTutorialCommand("wait_for_idle_panel")]
public sealed class WaitForIdlePanelCommand : TutorialCommand
{
    public override bool SupportsImmediateExecution => true;

    public override void Execute(Action callback)
    {
        var (tutorials, line) = (Manager.StateMachineManager, ServiceManager.Resolve<WaitForIdleService>());
        After(Wait.Until(IsFree), callback, "wait_for_idle");

        bool IsFree() =>
            tutorials.GameStarted && IdlePanel.IsTopmostAndInteractable && !line.IsWaiting(WaitForIdleOrder.WelcomeBack);
    }
}
