using Game.Serialization;
using Game.Ui;

namespace Game.Online.GameServer.Tutorial;

/// <summary>The start-up has ended.</summary>
[RegisterTutorialCondition("game_started")]
public sealed class GameStartedCondition : TutorialCondition
{
    public override void Serialize(IStreamSerializer s)
    {
    }

    public override bool PollSync(PollReason reason) => TutorialManager.Current.StateMachineManager.GameStarted;
}

/// <summary>The last queued command has finished.</summary>
[RegisterTutorialCondition("command_queue_emptied")]
public sealed class CommandQueueEmptiedCondition : UnpollableCondition;

/// <summary>A panel sells something that can be paid, and that does something in the current stage.</summary>
[RegisterTutorialCondition("good_buy_shown")]
public sealed class GoodBuyShownCondition : UnpollableCondition;

/// <summary>A panel has opened or closed. One that was never loaded counts as closed.</summary>
[RegisterTutorialCondition("ui_panel_state_change")]
public sealed class UIPanelStateChangedCondition : TutorialCondition
{
    private string? _panel;
    private bool _isOpen;

    public override void Serialize(IStreamSerializer s)
    {
        s.Serialize("ui_panel_target", ref _panel);
        s.Serialize("is_open", ref _isOpen);
    }

    public override bool PollSync(PollReason reason) =>
        ServiceManager.Find<UIMgr>() is { } panels
        && TutorialUtils.FindTypeForName(_panel) is { } type
        && (panels.FindPanelIfExists(type)?.IsOpen ?? false) == _isOpen;
}
