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

/// <summary>Waits until the game has started, and the idle screen is in front and can be used.</summary>
[RegisterTutorialCommand("wait_for_idle_panel")]
public sealed class WaitForIdlePanelCommand : TutorialCommand
{
    public override bool SupportsImmediateExecution => true;

    public override void Execute(Action callback)
    {
        var tutorials = Manager.StateMachineManager;
        After(Wait.Until(() => tutorials.GameStarted && IdlePanel.IsTopmostAndInteractable), callback, "wait_for_idle");
    }
}
