using Game.Live;
using Game.Online.GameServer;
using Game.Ui;

namespace Game.Rewards;

/// <summary>
/// A step in the presentation of a grant, which the player taps through. Such panels take turns: one that opened over another
/// would swallow the other's rewards, and whatever was to follow them.
/// </summary>
public abstract class RewardPanel : UIPanel
{
    /// <summary>Covers the whole panel. A tap on it counts as one on the panel's button.</summary>
    [Authored] private Button? _backdropButton = null;

    private Action? _waiting;

    /// <summary>What follows the whole presentation.</summary>
    protected Action? Next { get; set; }

    /// <summary>Who is introduced after this panel, and before <see cref="Next"/>.</summary>
    protected List<RootObject>? Unlocks { get; set; }

    protected abstract Button AdvanceButton { get; }

    protected override Selectable FirstFocus => AdvanceButton;

    /// <summary>
    /// Calls <paramref name="open"/> once the panel is loaded and no other one shows, or <paramref name="skip"/> if it cannot be
    /// loaded: the rewards are the player's anyway, and the game must go on. What arrives late, during a fight or a scene of the
    /// story, waits until the player is back in the building.
    /// </summary>
    protected static void InTurn<T>(Action<T> open, Action? skip) where T : RewardPanel => Interlude.RunOutside(() =>
    {
        var panels = UIMgr.Current;
        panels.EnsurePanel<T>(panel =>
        {
            if (panels.HighestPanelOfType<RewardPanel>() is { } showing)
                showing._waiting += () => InTurn(open, skip);
            else
                open(panel);
        }).Else(skip);
    });

    protected override void OnCreated()
    {
        base.OnCreated();
        if (AdvanceButton != closeButton)
            AdvanceButton.Clicked.Add(Advance);
        _backdropButton?.Clicked.Add(Advance);
    }

    protected override void OnCloseClicked() => Advance();

    protected override void OnClose() => (Next, Unlocks) = (null, null);

    protected override void OnExitComplete() => Once.Take(ref _waiting)?.Invoke();

    /// <summary>The player has tapped.</summary>
    protected abstract void Advance();

    protected void PreloadUnlockPanel()
    {
        if (Unlocks is not null)
            uiMgr.LoadPanel<RewardUnlockPanel>();
    }

    protected virtual void CloseAndContinue()
    {
        var (unlocks, next) = (Unlocks, Next);
        Close();
        if (unlocks is null)
            next?.Invoke();
        else
            RewardUnlockPanel.OpenWith(unlocks, next);
    }
}
