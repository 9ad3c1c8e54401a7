using Game.Collection;
using Game.Idle;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>Asks the player to confirm the ascension, which lights the lamp and ends the stage.</summary>
public sealed class AscensionPopupPanel : UIPanel
{
    [Authored(Required = true)] public Button okButton = null!;
    [Authored(Required = true)] public Button cancelButton = null!;
    [Authored(Required = true)] public Text message = null!;

    /// <summary>Leads to the agents, and leaves the question unanswered.</summary>
    [Authored] public Button? upgradeButton;

    private Action<bool>? _onDismissed;

    protected override Selectable FirstFocus => okButton;

    /// <param name="onDismissed">Is told whether the player has said yes. A question that cannot be shown counts as a no.</param>
    /// <param name="offersAgents">Whether the player knows the agents' screen, so that a button may lead there.</param>
    public static void OpenWith(Action<bool> onDismissed, bool offersAgents = false) =>
        UIMgr.Current.GotoPanel<AscensionPopupPanel>(popup =>
        {
            popup._onDismissed = onDismissed;
            if (TickworkService.Current.ServerContent.StageArchetype is { } stage)
                popup.message.Key = stage.KeyOnward("AscensionMessage", "AscensionMessageDown", "AscensionMessageHome");
            popup.upgradeButton?.Owner.ActiveSelf = offersAgents;
        }).Else(() => onDismissed(false));

    protected override void OnCreated()
    {
        base.OnCreated();
        okButton.Clicked.Add(() => Dismiss(isConfirmed: true));
        cancelButton.Clicked.Add(() => Dismiss(isConfirmed: false));
        upgradeButton?.Clicked.Add(GoToAgents);
    }

    private void Dismiss(bool isConfirmed)
    {
        var answer = Once.Take(ref _onDismissed);
        Close();
        answer?.Invoke(isConfirmed);
    }

    private void GoToAgents()
    {
        Close();
        uiMgr.GotoPanel<AgentsListPanel>();
    }
}
