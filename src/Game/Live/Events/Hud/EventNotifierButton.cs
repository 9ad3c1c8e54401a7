/*
 * Maps the state of the live event to one button, in its look and in what a click does. The base
 * class calls UpdateUI on each change of event or content, and OnClick reads the state afresh, so
 * a click follows the present state and not the one last drawn. A finished event goes through
 * ShowPrizes, which opens the threshold panel with the next step as its callback: StartClaim for a
 * pseudo event, otherwise the final ranks, which lead to StartClaim in turn.
 */
using Engine.Drawing;
using Engine.Particles;
using Game.Rewards;
using Game.Ui;
using Game.Ui.UISystem;

namespace Game.Live;

/// <summary>
/// The event button. It announces an event, leads into it and out again, and offers the claim when it is over.
/// </summary>
public class EventNotifierButton : EventWidget
{
    private static readonly ImageRef BackImage = new("icon_arrow_left", "ui_icons_general");
    private static readonly ImageRef ClaimImage = new("icon_trophy", "ui_icons_general");

    [Authored(Required = true)] public Button button = null!;
    [Authored(Required = true)] public WebSprite icon = null!;
    [Authored(Required = true)] public Text titleText = null!;
    [Authored(Required = true)] public Graphic background = null!;
    [Authored] public ThemeableComponent? themeable;

    /// <summary>Plays while an event runs that the player has not entered.</summary>
    [Authored] public ParticleEmitter? attractParticles;

    [Authored] public Material? announceMaterial;
    [Authored] public Material? activeMaterial;
    [Authored] public Material? completeMaterial;
    [Authored] public Material? backMaterial;

    protected override ThemeableComponent? ThemedPart => themeable;

    /// <summary>
    /// A character admitted only to the starter event unlocks the button just while a pseudo event
    /// is running or done. Without a character it stays locked.
    /// </summary>
    private static bool IsUnlocked =>
        Account.Character.GetFirst() is { } character
        && (character.CanEnterEvent
            || (character.CanEnterStarterEvent
                && (EventService.PseudoRunningEvent ?? EventService.PseudoDoneEvent) is not null));

    /// <summary>Shows how the done event has ended, and then claims it.</summary>
    public static void ShowPrizes() =>
        EventThresholdPanel.OpenWith(EventService.HasDonePseudoEvent ? StartClaim : ShowFinalRanks, onEventEnd: true);

    /// <summary>Claims the done event with the interface locked, and shows what it has paid.</summary>
    public static void StartClaim()
    {
        // This runs as a callback of panels, perhaps long after the click, so the done event is
        // checked again before the interface is locked.
        if (!EventService.HasDoneEvent)
            return;

        var uiMgr = UIMgr.Current;
        // The callback for success lifts this lock. A failed claim never gets there, so the
        // handler given to Error has to lift it.
        uiMgr.IsUILocked = true;
        EventService.CompleteEvent().Error(ErrorLogger.HandlePlatformErrorUnlockUI).Then(claim =>
        {
            uiMgr.IsUILocked = false;
            RewardFlow.ShowBasic(claim.rewards, next: null);
        });
    }

    /// <summary>Updates the button in a new stage, which may be the one that unlocks events.</summary>
    public void CheckStageGate() => UpdateUI();

    public override void UpdateUI()
    {
        var state = EventService.GetState();
        var invites = state == EventState.MainPhase && !InEventContent;
        // Cleared before the early return, so that a hidden button keeps no old countdown.
        timerDisplay.Clear();
        Owner.ActiveSelf = state != EventState.None && IsUnlocked;
        if (!Owner.ActiveSelf)
            return;

        // The last branch is what remains: the main phase, seen from inside the event.
        var eventIcon = EventService.EventOverride?.icon;
        if (state == EventState.AnnouncePhase)
            Show(eventIcon, LanguageManager.Get("EventButtonAnnounce"), announceMaterial);
        else if (state == EventState.Complete)
            Show(ClaimImage, LanguageManager.Get("EventButtonClaim"), completeMaterial);
        else if (invites)
            Show(eventIcon, LanguageManager.Get("EventButtonActive"), activeMaterial);
        else
            Show(BackImage, LanguageManager.Get("EventButtonReturn"), backMaterial);

        timerDisplay.Owner.ActiveSelf = invites;
        if (invites)
            CountDownToTheEnd();
        // The && matters: RunningEvent is read only in the main phase, the one state in which this
        // class takes it to be present.
        Attract(invites && !EventService.RunningEvent!.IsEntered());
    }

    public virtual void OnClick()
    {
        var state = EventService.GetState();
        // Being inside the event comes before any state, so a click there leads back to the main
        // content.
        if (InEventContent)
            ContentTransition.SwitchToMainContent(forceSwitch: false);
        else if (state == EventState.AnnouncePhase)
            EventPopupPanel.ShowAnnounce(EventService);
        else if (state == EventState.Complete)
            ShowPrizes();
        else if (state == EventState.MainPhase && EventService.RunningEvent!.IsEntered())
            SwitchToEvent();
        else if (state == EventState.MainPhase)
            EventEnterPanel.OpenWith(SwitchToEvent);
    }

    protected override void OnCreated() => button.Clicked.Add(OnClick);

    private static void SwitchToEvent() => ContentTransition.SwitchToEvent(EventService);

    private static void ShowFinalRanks()
    {
        // StartClaim is the back action, so the claim follows once the player closes the ranks, or
        // if that panel cannot be loaded.
        if (EventService.DoneEvent?.leaderboardId is { } board)
            EventLeaderboardPanel.OpenWith(board, LeaderboardMode.AsIs, StartClaim);
    }

    private void Show(ImageRef? image, string title, Material? material)
    {
        icon.ImageRef = image;
        titleText.Value = title;
        background.Material = material;
    }

    private void Attract(bool isWanted)
    {
        // UpdateUI runs often; acting only on a difference keeps an effect that already plays from
        // being started again.
        if (attractParticles is null || attractParticles.IsPlaying == isWanted)
            return;

        if (isWanted)
            attractParticles.Play();
        else
            attractParticles.Stop();
    }
}
