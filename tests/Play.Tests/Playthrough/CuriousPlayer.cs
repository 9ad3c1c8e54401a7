using Engine;
using Engine.Hosting;
using Game.Ads;
using Game.Collection;
using Game.Framework;
using Game.IdleScreen;
using Game.Live;
using Game.Rewards;
using Game.Shell;
using Game.Store;
using Game.Tutorial;
using Game.Ui;
using Play.Tests.Live;
using Play.Tests.Story;
using Play.Tests.Tutorials;
using Varrow.Tools.Climb;
using static Play.Tests.PlayedGame;

namespace Play.Tests.Playthrough;

/// <summary>
/// Plays with the mouse in any language, and tries whatever the game offers: follows hints, opens parcels, buys levels, swaps,
/// catches visitors and joins events. It finds its buttons through the code, but a click lands on whatever lies on top.
/// </summary>
/// <param name="game">A game that has started.</param>
/// <param name="diary">Is shown every screen before the player acts on it.</param>
internal sealed class CuriousPlayer(PlayedGame game, Diary diary)
{
    private const double Stride = 0.1, Never = double.PositiveInfinity;

    /// <summary>Keys of the texts on buttons that lead on, the most wanted first.</summary>
    private static readonly string[] WaysOn =
    [
        "LegalAccept", "Okay", "RewardCollect", "RewardWelcome", "AscensionConfirm", "OperationLight", "OperationProceed",
        "OperationProceedDown", "OperationProceedHome", "OperationRerunAgree", "OperationEnter", "EventJoin", "EventOnward",
        "Confirm", "Buy",
    ];

    private readonly Dictionary<string, double> _notBefore = [];
    private string _followedHint = "";

    /// <summary>Opens a tab, or an outfit, only after a tutorial has led there.</summary>
    public bool WaitsForInvitations { get; init; }

    /// <summary>Goes home from an event, and into none.</summary>
    public bool AvoidsEvents { get; set; }

    /// <summary>Closes the game for a few minutes on each panel and each tutorial line, the first time it comes.</summary>
    public bool KeepsLeaving { get; init; }

    private HeadlessHost Host => game.Host;

    private bool MayTryOutfit => MayOpen<GeneratorUpgradesPanel>();

    /// <summary>In seconds, by the computer's clock, which goes on while the game is closed.</summary>
    private double Now => Host.Clock.GetUtcNow().ToUnixTimeMilliseconds() / 1000.0;

    private static MainHUDPanel Display => EventGame.Display;

    private static UIPanel? Cover => Diary.Covers.LastOrDefault();

    private static bool IsBeingSpokenTo =>
        Panels.IsPanelOpen<TutorialDialoguePanel>() || TutorialTooltipPanel.IfLoaded is { IsOpen: true, modalGroup.Alpha: > 0 };

    public void PlayUntil(Func<bool> isThere, double withinMinutes)
    {
        var end = Now + withinMinutes * 60;
        while (!isThere())
        {
            if (Now > end)
                throw new TimeoutException($"Not there after {withinMinutes} minutes.");

            if (!Panels.IsAnyUILocked && !diary.StudyWhatIsNew())
                Act();
            Pause(0.3);
        }
    }

    public void PlayFor(double minutes)
    {
        var end = Now + minutes * 60;
        PlayUntil(() => Now > end, minutes + 1);
    }

    /// <summary>Goes home from the event, and stays there.</summary>
    public void LeaveTheEvent()
    {
        AvoidsEvents = true;
        PlayUntil(() => !EventGame.IsInEvent, withinMinutes: 1);
    }

    /// <summary>Closes the game, and comes back to it later.</summary>
    public void LeaveAndReturn(TimeSpan awayFor)
    {
        game.Quit(awayFor);
        game.Start();
        _followedHint = "";
        diary.Resume();
    }

    private static bool CanRaise(IShardUpgradable? item) => item?.CanBeRaised() == true;

    private static bool IsFull(IdleCollectorUI gauge) => gauge is { IsRunning: true, gauge.Value: >= 1 };

    private static IEnumerable<T> All<T>(Component panel) where T : Component => panel.Owner.GetAllInChildren<T>();

    private void Act()
    {
        if (KeepsLeaving && IsDue($"leave {Diary.View()}", Never))
            LeaveAndReturn(TimeSpan.FromMinutes(2));
        else if (IsBeingSpokenTo)
            Host.Click(Host.ScreenSize / 2);
        else if (FollowHint())
            return;
        else if (Cover is { } panel)
            Use(panel);
        else
            Work();
    }

    private bool MayOpen<T>() => !WaitsForInvitations || diary.Opened.Contains(typeof(T));

    private bool FollowHint()
    {
        var rings = Runtime.Scenes.FindAll<HighlightRings>().FirstOrDefault(each => each.IsShown);
        if (rings is null || TutoredGame.Speech is not { Length: > 0 } hint || hint == _followedHint)
            return false;

        _followedHint = hint;
        Tap(rings);
        return true;
    }

    private void Use(UIPanel panel)
    {
        if (panel is RewardPanel and not RewardPopupPanel { IsPassing: true }
            and not MomentPanel { CurrentState: not MomentPanel.State.ShowingReward })
            diary.CountCard((RewardPanel)panel);

        switch (panel)
        {
            case RewardPopupPanel { IsPassing: true }:
                break;
            case BossFightPanel when ServiceManager.Find<BossFight>() is { IsPlaying: true } fight:
                Hand.Fair.Play(Host, fight, () => diary.Glimpse($"fight-wave{fight.CurrentWaveIndex}"));
                break;
            case InputPopupPanel:
                Host.Type("Moth");
                Host.Tap(Key.Enter);
                break;
            case AgentRequirementPopupPanel { purchaseButton: { IsRunning: true, Interactable: true } button }
                when IsDue("requirement", 2):
                Tap(button);
                break;
            case ShopPanel:
                TapOrLeave(Find("ShopOpenParcel"));
                break;
            case AgentsListPanel:
                TapOrLeave(All<AgentListItem>(panel).FirstOrDefault(item => CanRaise(item.Member) || IsDue("look", 600)));
                break;
            case AgentDetailsPanel details:
                Visit(details);
                break;
            case GeneratorUpgradesPanel:
                TapOrLeave(All<GeneratorUpgradeUI>(panel).FirstOrDefault(cell => CanRaise(cell.Upgrade))?.upgradeButton.button);
                break;
            case GeneratorUpgradeConfirmationPopup popup:
                Tap(popup.upgradeButton.button);
                break;
            case TradePanel trade:
                Tap(trade.receiveEntries[0].toggle);
                Tap(trade.confirmButton.Interactable ? trade.confirmButton : trade.dismissButton);
                break;
            case OfferPanel:
                TapOrLeave(Find("StoreCouponPrice"));
                break;
            case FloatingAdPopupPanel visitor:
                Tap(visitor.collectButton);
                break;
            case BossFightPanel or PlotPointPanel or MomentPanel when Find(WaysOn) is null:
                Host.Click(Host.ScreenSize / 2);
                Pause(0.7);
                break;
            default:
                TapOrLeave(Find(WaysOn));
                break;
        }
    }

    private void Visit(AgentDetailsPanel details)
    {
        if (Find("LevelUpContinue") is { } way)
            TapOrLeave(way);
        else if (CanRaise(details.Member))
        {
            Tap(details.purchaseButton!.button);
            Pause(2);
            diary.Glimpse("promoted");
        }
        else if (All<CostumeListItem>(details).Skip(1).FirstOrDefault() is { } outfit && MayTryOutfit && IsDue("outfit", 600))
            Tap(outfit);
        else
            Host.Tap(Key.Escape);
    }

    private void Work()
    {
        var me = EventGame.Me;
        if (Simulation.CurrentStage is not { } stage)
            return;

        if (Find("GoalClaim") is { } claim)
            TapOrLeave(claim);
        else if (stage.CanAscend() && !EventGame.IsInEvent)
            Tap(Display.ascensionButton);
        else if (Screen.generatorUIs.FirstOrDefault(row => row.unitTargetNotification.IsRunning) is { } row && IsDue("gift", 20))
            Tap(row.unitTargetButton);
        else if (MayOpen<ShopPanel>() && Display.storeNotificationPoller!.lootBoxIcon.IsActive && IsDue("shop", 240))
            Tap(Display.storeToggle);
        else if (MayOpen<AgentsListPanel>() && IsWorthAVisit(Display.collectionToggle, me.collection))
            Tap(Display.collectionToggle);
        else if (MayOpen<GeneratorUpgradesPanel>() && IsWorthAVisit(Display.generatorUpgradesToggle, me.generatorUpgrades))
            Tap(Display.generatorUpgradesToggle);
        else if (Screen.officeSelector.tradeIndicator is { IsRunning: true } swap && IsDue("swap", 120))
            Tap(swap.button);
        else if (All<FloatingAdButton>(Screen).FirstOrDefault(each => each.marker!.IsActive) is { } visitor)
            Tap(visitor.button);
        else if (Display.specialOfferButton.IsRunning && IsDue("offer", 600))
            Tap(Display.specialOfferButton);
        else if (EventGame.EventButton.IsRunning && EventGame.IsInEvent == AvoidsEvents
            && (AvoidsEvents ? IsDue("home", 20) : IsDue("event", 120)))
            Tap(EventGame.EventButton);
        else if (All<DisplayCaseUI>(Screen).SelectMany(All<IdleCollectorUI>).FirstOrDefault(IsFull) is { } curio
            && IsDue("curio", 5))
            Tap(curio.collectBtn);
        else
            Tend();
    }

    private bool IsWorthAVisit(Component tab, IEnumerable<IShardUpgradable> items) =>
        tab.IsRunning && items.Any(CanRaise) && IsDue($"{tab.Owner.Name} tab", 90);

    /// <summary>Buys what the simulated player would, or else empties the machines.</summary>
    private void Tend()
    {
        var prospects = new Prospects(Simulation);
        var purchase = prospects.Best(presence: 1);
        var row = Screen.generatorUIs.First(each => each.Generator == purchase.Machine.Generator);
        if (purchase.PriceOfFirstStep <= prospects.Money && IsDue("purchase", 0.5))
        {
            Tap(purchase.Machine.Units == 0 ? row.purchaseButton
                : purchase.Units is null ? row.automateButton
                : row.purchaseUnitButton);
            return;
        }

        foreach (var each in Screen.generatorUIs.ToList())
        {
            if (Cover is null && each.Generator.CanCollect() && !each.Generator.IsAutomated())
                Tap(each.collectionWidget.collectBtn);
        }
    }

    /// <summary>True at most once in so many seconds.</summary>
    private bool IsDue(string errand, double seconds)
    {
        if (Now < _notBefore.GetValueOrDefault(errand))
            return false;

        _notBefore[errand] = Now + seconds;
        return true;
    }

    private SeenWords? Find(params string[] keys) =>
        new Glance(Host.ReadScreen()).Find([.. keys.Select(key => LanguageManager.Get(key))]);

    private void TapOrLeave(SeenWords? label)
    {
        if (label is null)
            Host.Tap(Key.Escape);
        else
            Host.Click(label.Place * Host.ScreenSize);
        Pause(0.5);
    }

    private void TapOrLeave(Component? target)
    {
        if (target is null)
            Host.Tap(Key.Escape);
        else
            Tap(target);
        Pause(0.5);
    }

    /// <summary>Clicks it, after turning the wheel if it is in the building's list and out of view.</summary>
    private void Tap(Component target)
    {
        var isInList = target.Owner.GetInParents<Engine.Widgets.ScrollView>() is not null;
        for (var turns = 0; isInList && turns < 20 && Height() is < 0.14f or > 0.82f; turns++)
        {
            Host.MovePointer(Host.ScreenSize / 2);
            Host.TurnWheel(new Vector2(0, Height() > 0.5f ? 1 : -1));
            Pause(0.2);
        }

        if (target.IsAlive())
            Host.Click(target.Transform.WorldRect.Center);
        Pause(Stride);

        float Height() => target.IsAlive() ? target.Transform.WorldRect.Center.Y / Host.ScreenSize.Y : 0.5f;
    }

    private void Pause(double seconds) => Host.Run(seconds, Stride);
}
