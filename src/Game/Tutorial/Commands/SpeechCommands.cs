using Game.Idle;
using Game.Online.GameServer.Tutorial;
using Game.Serialization;
using Game.Ui;

namespace Game.Tutorial;

/// <summary>Has a character say one line over the game. Several in a row keep the panel open.</summary>
[RegisterTutorialCommand("dialogue")]
public sealed class TutorialDialogueCommand : TutorialCommand
{
    private string? _actorSpine;
    private string? _speaker;
    private bool _anchorLeft;
    private string? _text;
    private bool _hologram;
    private Action? _callback;

    public override bool SupportsImmediateExecution => true;

    public override void Serialize(IStreamSerializer s)
    {
        s.Serialize("actor_spine", ref _actorSpine);
        s.Serialize("speaker", ref _speaker);
        s.Serialize("anchor_left", ref _anchorLeft);
        s.Serialize("text", ref _text);
        s.Serialize("hologram", ref _hologram);
    }

    public override void Execute(Action callback)
    {
        _callback = callback;
        TutorialDialoguePanel.OpenWith(_speaker, _text, _actorSpine, _anchorLeft, _hologram, callback);
    }

    public override void Abandon()
    {
        if (Once.Take(ref _callback) is { } callback)
            TutorialDialoguePanel.Withdraw(callback);
    }
}

/// <summary>Presents one of the active goals in a popup. If the goal is not active, it shows nothing.</summary>
[RegisterTutorialCommand("goal_tooltip")]
public sealed class IdleGoalTooltipCommand : TutorialCommand
{
    private string? _goal;
    private string? _header;

    public override bool SupportsImmediateExecution => true;

    public override void Serialize(IStreamSerializer s)
    {
        s.Serialize("goal", ref _goal);
        s.Serialize("header", ref _header);
    }

    public override void Execute(Action callback)
    {
        var goals = TickworkService.Current.CurrentStage?.activeGoals ?? [];
        if (Array.Find(goals, goal => goal is not null && goal.goalData.id == _goal) is { } active)
            TutorialGoalsPanel.OpenWith(active, _header, callback);
        else
            callback();
    }

    public override void Abandon() => UIMgr.Current.ClosePanel<TutorialGoalsPanel>();
}
