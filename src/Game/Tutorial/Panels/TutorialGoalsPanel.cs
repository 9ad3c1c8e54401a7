using Game.Idle;
using Game.IdleScreen;
using Game.Ui;
using Tickwork;

namespace Game.Tutorial;

/// <summary>Presents one of the player's goals, with the card that it has in the head-up display.</summary>
public sealed class TutorialGoalsPanel : UIPanel
{
    [Authored(Required = true)] public IdleGoalUI goalUI = null!;
    [Authored(Required = true)] public Text header = null!;
    [Authored(Required = true)] public Text body = null!;
    [Authored(Required = true)] public Button okButton = null!;

    private IGoal? _goal;
    private Action? _onClose;

    public override bool LocksLowerLayers => true;

    protected override Selectable FirstFocus => okButton;

    public static void OpenWith(IGoal goal, string? headerText, Action? onClose) =>
        UIMgr.Current.EnsurePanel<TutorialGoalsPanel>(panel =>
        {
            (panel._goal, panel._onClose) = (goal, onClose);
            panel.header.Value = headerText ?? "";
            panel.Open();
        }).Else(onClose);

    public override void OnStandaloneRun()
    {
        _goal = ServiceManager.Find<TickworkService>()?.CurrentStage?.activeGoals.FirstOrDefault(goal => goal is not null);
        header.Value = LanguageManager.Get("TutorialGoalsSample");
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        okButton.Clicked.Add(Close);
    }

    protected override void OnOpen()
    {
        if (_goal is null)
            return;

        goalUI.Set(_goal);
        body.Value = ((Idle.Goal)_goal.goalSequenceSavedData).Name;

        // The reward would be shown behind this popup, and be locked by it.
        if (goalUI.claimButton is { } claim)
            WhileOpen.Listen(claim.Clicked, Close);
    }

    protected override void OnClose()
    {
        goalUI.Cleanup();
        _onClose?.Invoke();
    }
}
