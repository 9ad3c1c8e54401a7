using Engine.Interaction;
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
    /// <summary>
    /// For how long no click sends away somebody new. They are introduced only once, and perhaps while the player clicks fast on
    /// something else.
    /// </summary>
    protected const float SecondsToSeeUnlock = 1;

    /// <summary>Rewards that follow each other faster than this come without their arrival.</summary>
    private const double QuickSeconds = 0.4;

    /// <summary>How much longer even quick taps take from one present to the next, if both fade.</summary>
    private const double FadeSeconds = 0.2;

    /// <summary>Covers the whole panel. A tap on it counts as one on the panel's button.</summary>
    [Authored] private Button? _backdropButton = null;

    private Action? _waiting;
    private double _timeOfReward = double.NegativeInfinity;

    /// <summary>What follows the whole presentation.</summary>
    protected Action? Next { get; set; }

    /// <summary>Who is introduced after this panel, and before <see cref="Next"/>.</summary>
    protected List<RootObject>? Unlocks { get; set; }

    protected abstract Button AdvanceButton { get; }

    /// <summary>
    /// Whether the last reward came just now, and is being tapped away already. The next one then appears in its place, since
    /// arrivals that follow each other so quickly would flash.
    /// </summary>
    protected bool IsHurried => SecondsSinceReward < QuickSeconds;

    protected override Selectable FirstFocus => AdvanceButton;

    private double SecondsSinceReward => Time.RealSinceStart - _timeOfReward;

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

    // Already while it arrives, so that the second half of a double click claims nothing behind it.
    protected override void OnOpen() => canvasGroup.BlocksPointer = true;

    protected override void OnClose() => (Next, Unlocks) = (null, null);

    protected override void OnExitComplete() => Once.Take(ref _waiting)?.Invoke();

    /// <summary>The player has tapped.</summary>
    protected abstract void Advance();

    /// <summary>
    /// Notes that a reward is shown now, for <see cref="IsHurried"/>. One that follows another by itself does not count, since it
    /// tells nothing of how quickly the player taps.
    /// </summary>
    protected void NoteReward()
    {
        if (Input.PressedAt > _timeOfReward)
            _timeOfReward = Time.RealSinceStart;
    }

    protected void PreloadUnlockPanel()
    {
        if (Unlocks is not null)
            uiMgr.LoadPanel<RewardUnlockPanel>();
    }

    protected virtual void CloseAndContinue()
    {
        var (unlocks, next) = (Unlocks, Next);
        // The building must not flash up between presents that are tapped away quickly. Behind coins it is seen anyway.
        if (BlockWorld && SecondsSinceReward < (_waiting is null ? QuickSeconds : QuickSeconds + FadeSeconds))
            uiMgr.SwitchAtOnce();
        Close();
        if (unlocks is null)
            next?.Invoke();
        else
            RewardUnlockPanel.OpenWith(unlocks, next);
    }
}
