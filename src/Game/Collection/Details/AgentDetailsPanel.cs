/*
 * Shows one member at a time and lets the player step through a list of them. OpenWith stores that
 * list and the back action, then OpenOn opens the panel and calls Bind, which the arrows and
 * swipes use too. Bind moves the subscriptions to the new member and draws what stays fixed for
 * it, while OnAgentUpdated redraws what changes with its level, shards or costumes. UpdateCostume
 * shows the worn look on opening and after a change of costume. Member is null once the panel has
 * closed, so anything that runs after closing must take a copy first.
 */
using Engine.Drawing;
using Game.Audio;
using Game.Idle;
using Game.IdleScreen;
using Game.Live;
using Game.Store;
using Game.Ui;
using Tickwork;

namespace Game.Collection;

/// <summary>
/// The screen of one owned agent or collector: its looks, bonuses, traits and costumes, and the button that buys a level.
/// </summary>
public sealed class AgentDetailsPanel : UIPanel, IShopReturn
{
    /// <summary>The animation with which a character greets the player.</summary>
    public const string Greeting = "Dialog_Basic_Medium_02";

    [Authored(Required = true)] public WalletUI walletUI = null!;
    [Authored(Required = true)] public Text agentName = null!;
    [Authored(Required = true)] public WebSpine agentSpine = null!;
    [Authored(Required = true)] public LevelDisplay levelDisplay = null!;
    [Authored] public RarityMaterialDisplay[] rarityDisplays = [];
    [Authored(Required = true)] public Text rarityName = null!;
    [Authored(Required = true)] public UpgradeModifierDisplay agentModifierDisplay = null!;
    [Authored(Required = true)] public SceneObject aliasBonusHeader = null!;
    [Authored(Required = true)] public CombinedModifierDisplay aliasModifierDisplay = null!;
    [Authored] public ShardUpgradeButton? purchaseButton;
    [Authored(Required = true)] public Button leftArrowButton = null!, rightArrowButton = null!, infoButton = null!;
    [Authored(Required = true)] public CanvasGroup upgradeGroup = null!;
    [Authored] public SceneObject? traitHeader;
    [Authored(Required = true)] public AgentTraitList traitList = null!;
    [Authored] public bool showTraits = true;
    [Authored(Required = true)] public UIMaterialFill cardsSlider = null!;
    [Authored(Required = true)] public Text cardsAmount = null!;
    [Authored] public ShardBar? shardBar;
    [Authored(Required = true)] public AbstractVirtualList costumeList = null!;
    [Authored(Required = true)] public Text costumesNumberText = null!;
    [Authored(Required = true)] public AgentLevelUpTransition levelUpTransition = null!;
    [Authored(Required = true)] public Transform swipeArea = null!;

    /// <summary>Shows the room of the member's first generator.</summary>
    [Authored] public WebSprite? backdrop;

    [Authored] public SoundFX? bgMusic;

    /// <summary>Takes the place of the purchase button at the top level.</summary>
    [Authored] public SceneObject? topLevelNotice;

    /// <summary>
    /// One source serves all members: UpdateCostumes refills it and hands it to the list again.
    /// </summary>
    private readonly CostumeListSource _costumeListSource = new();
    private SwipeDetector _swipeDetector = null!;
    private Action<ICollectionMember>? _backAction;
    private List<ICollectionMember> _memberContext = [];

    /// <summary>
    /// Another name for closeButton: setting one sets the other.
    /// </summary>
    [Authored] public Button? backButton { get => closeButton; set => closeButton = value; }

    /// <summary>Null while the panel is closed.</summary>
    public ICollectionMember? Member { get; private set; }

    /// <summary>
    /// Holds what belongs to the bound member, so that Bind can drop it when the member changes
    /// without touching the other subscriptions of WhileOpen.
    /// </summary>
    private Subscriptions WhileShown => field ??= WhileOpen.Nested();

    /// <param name="member">Null for the first of the context.</param>
    /// <param name="backAction">Gets the member that was shown last.</param>
    /// <param name="context">The members that the arrows step through; by default all of the player's agents.</param>
    public static void OpenWith(
        ICollectionMember? member, Action<ICollectionMember>? backAction, IReadOnlyList<ICollectionMember>? context = null) =>
        UIMgr.Current.EnsurePanel<AgentDetailsPanel>(panel =>
        {
            // A copy, so a collection that grows or is sorted meanwhile does not shift the arrows'
            // order.
            panel._memberContext = [.. context ?? Account.Character.GetFirst()!.collection];
            panel._backAction = backAction;
            panel.OpenOn(member ?? panel._memberContext.FirstOrDefault());
        });

    /// <summary>Opens the loaded panel again, with the context and the back action that it had.</summary>
    public static void ReopenTo(ICollectionMember member) =>
        UIMgr.Current.FindPanelIfExists<AgentDetailsPanel>()?.OpenOn(member);

    /// <summary>
    /// Makes a member the one shown. Null changes nothing, so an arrow that finds no member leaves
    /// the present one in place.
    /// </summary>
    public void Bind(ICollectionMember? member)
    {
        if (member is null)
            return;

        // Has to come before the subscription, because OnAgentUpdated ends in UpdateCostumes,
        // which reads Member.
        Member = member;
        // Without this, an update of the previous member would draw its level and price over the
        // new one.
        WhileShown.Clear();
        WhileShown.Bind(member, () => OnAgentUpdated(member));
        if (member is Agent agent)
        {
            agent.OnEquipCostume += UpdateCostume;
            // The agent lives on after the panel has left it, so the handler is taken off together
            // with the other subscriptions.
            WhileShown.Add(() => agent.OnEquipCostume -= UpdateCostume);
        }

        SetInvariantUI(member);
        member.ClearNewish();
        if (member.CanBeRaised() && member.RaisingHelps())
            TutorialEvents.FireGoodBuy(this);
    }

    /// <summary>Shows the member's costumes again, with their bonuses and traits.</summary>
    public void UpdateCostumes()
    {
        // The costume popup calls this after a purchase, when this panel may be loaded but closed.
        if (Member is null)
            return;

        _costumeListSource.Set(Member);
        costumeList.SetSource(_costumeListSource);
        // Both counts include the own look: with 2 of 5 costumes owned, it reads 3/6.
        costumesNumberText.Value = $"{_costumeListSource.OwnedCount}/{_costumeListSource.TotalCount}";
        traitList.Set(Member as Agent);

        // Sums the costumes alone. The member's own bonus is shown by agentModifierDisplay.
        var bonuses = new CombinedModifiers();
        foreach (var costume in Member.OwnedCostumes())
            bonuses.AddModifier(costume);
        aliasModifierDisplay.Set(bonuses, aliasBonusHeader);
    }

    public Action GetReturnFromShopAction()
    {
        // Everything is captured now, since OnClose clears Member before the player returns from
        // the shop. The list is not altered later, because OpenWith replaces the field with a new
        // one.
        var member = Member;
        var (backAction, context) = (_backAction, _memberContext);
        return () => OpenWith(member, backAction, context);
    }

    /// <summary>While a level is celebrated, the key counts as a tap on the celebration.</summary>
    public override bool OnEscapePressed()
    {
        if (!levelUpTransition.IsPlaying)
            return base.OnEscapePressed();

        levelUpTransition.SkipNext();
        return true;
    }

    public override void OnStandaloneRun() => OpenWith(SampleMembers.Agent, backAction: null);

    protected override void OnCreated()
    {
        base.OnCreated();
        purchaseButton?.onClick = OnPurchaseLevel;
        infoButton.Clicked.Add(ShowInfo);
        leftArrowButton.Clicked.Add(() => Bind(AgentAtOffset(-1)));
        rightArrowButton.Clicked.Add(() => Bind(AgentAtOffset(1)));
        traitList.Owner.ActiveSelf = showTraits;
        traitHeader?.ActiveSelf = showTraits;
        _swipeDetector = new SwipeDetector(swipeArea);
        _swipeDetector.Swipe += OnSwipe;
    }

    protected override void OnFrame()
    {
        if (IsOpen)
            _swipeDetector.Update();
    }

    protected override void OnOpen()
    {
        walletUI.ShowDefaultCurrencies(this, onStoreOpened: null);
        bgMusic?.PlayOnce();
    }

    protected override void OnCloseClicked()
    {
        // Read before Close, which clears it. The back action runs after closing and receives the
        // member last stepped to, which may differ from the one the panel was opened with.
        var member = Member;
        Close();
        if (member is not null)
            _backAction?.Invoke(member);
    }

    protected override void OnClose()
    {
        bgMusic?.Stop();
        // Ends a celebration that is still running, which would otherwise go on for a member no
        // longer shown.
        levelUpTransition.Cancel();
        purchaseButton?.CleanUp();
        Member = null;
    }

    protected override void OnExitComplete()
    {
        // Left until the exit is complete, so that the figure and the costumes do not vanish while
        // the panel is still leaving.
        agentSpine.Set(null);
        costumeList.RemoveSource();
    }

    // The views are filled after opening, because they are only created then.
    private void OpenOn(ICollectionMember? member)
    {
        Open();
        purchaseButton?.OnClickFinished();
        Bind(member);
        // Must follow Bind, which sets the archetype's own figure. This replaces it with the worn
        // look and plays the greeting.
        UpdateCostume();
    }

    /// <summary>
    /// Draws what depends on the archetype and not on the level, so it is enough to run it once per
    /// bound member.
    /// </summary>
    private void SetInvariantUI(ICollectionMember member)
    {
        if (member.GetArchetype() is not { } archetype)
            return;

        agentSpine.Set(archetype.FullResSpine);
        // Whoever leafs quickly sees each member at once, since one fade after another would flash.
        agentSpine.SetHologram(uiMgr.NoteSwitch() ? HologramAnimationType.Stop : HologramAnimationType.HologramFadeIn);
        agentName.Value = archetype.Name;
        rarityName.Value = LanguageManager.Get($"Rarity_{archetype.Rarity}");
        foreach (var display in rarityDisplays)
            display.Set(archetype.Rarity);
        shardBar?.ShowShardOf(archetype);
        // A member with modifiers shows the room of its first target, or no image if that is not a
        // generator. Other members take the background of the running event's collector set, if
        // there is one.
        backdrop?.ImageRef = member is IModifier modifier
            ? (ModifierDisplayUtil.FindFirstTarget(modifier) as GeneratorArchetype)?.GetRoomImage(1)
            : TickworkService.Current.ServerContent.Archetype?.eventOverride?.collectorsSet?.Archetype?.background;
    }

    /// <summary>
    /// At the top level there is no next cost: the upgrade group gives way to the notice, and the
    /// shard texts are not updated.
    /// </summary>
    private void OnAgentUpdated(ICollectionMember member)
    {
        var hasNext = member.NextLevelCost is not null;
        levelDisplay.Set(member.Level, hasNext);
        agentModifierDisplay.Set(member, hasNext);
        upgradeGroup.SetVisible(hasNext);
        topLevelNotice?.ActiveSelf = !hasNext;
        if (member.NextLevelCost is { } cost)
        {
            cardsSlider.SetFill(member.ShardProgress(), threshold: 0);
            cardsAmount.Value = $"{member.Shards} / {cost.quantity}";
        }

        purchaseButton?.Set(member, this);
        UpdateCostumes();
    }

    /// <summary>Shows the look that is worn.</summary>
    private void UpdateCostume()
    {
        // The rows mark the worn look when they are filled, so they must be filled again after a
        // change.
        costumeList.Invalidate();
        agentSpine.Set((Member?.Visuals ?? Member.GetArchetype())?.FullResSpine);
        agentSpine.PlayAnimationOnce(Greeting);
        agentSpine.SetHologram(HologramAnimationType.HologramFadeIn);
    }

    /// <summary>
    /// Wraps around at both ends. Of three members, index 2 plus 1 gives 3, which is past the end
    /// and yields the first, and 0 minus 1 yields the last. A member outside the context has index
    /// -1, so the right arrow leads to the first and the left to the last. An empty context gives
    /// null, which Bind ignores.
    /// </summary>
    private ICollectionMember? AgentAtOffset(int offset)
    {
        var index = _memberContext.IndexOf(Member!) + offset;
        return index < 0
            ? _memberContext.LastOrDefault()
            : _memberContext.ElementAtOrDefault(index) ?? _memberContext.FirstOrDefault();
    }

    private void OnSwipe(SwipeDirection direction)
    {
        // Swipes are read from the screen area on each frame and not through the buttons, so a
        // celebration, a lock or a panel on top has to be checked for here.
        if (levelUpTransition.IsPlaying || uiMgr.IsAnyUILocked || !uiMgr.IsPanelHighestShown(this))
            return;

        // Raises the arrow's own click, so that a swipe and a tap take the same path.
        if (direction == SwipeDirection.Right)
            rightArrowButton.Clicked.Raise();
        else if (direction == SwipeDirection.Left)
            leftArrowButton.Clicked.Raise();
    }

    private void ShowInfo()
    {
        if (TickworkService.Current.IsInEvent)
        {
            EventPopupPanel.Build().TSubtitle("EventAgentTitle").TMessage("EventAgentMessage").Open();
            return;
        }

        // Stays empty for a member that is not an agent, and the popup then has no cards.
        var modifiers = new CostumeCombinedModifiers();
        if (Member is Agent agent)
        {
            modifiers.AddModifier(agent);
            foreach (var costume in agent.OwnedCostumes())
                modifiers.AddModifier(costume);
        }

        AgentBonusesPopupPanel.OpenWith(modifiers);
    }

    private void OnPurchaseLevel()
    {
        // The celebration starts before the server has answered. Success lets it go on through
        // LevelUpSucceeded, and an error reports the response and cancels it.
        levelUpTransition.Play(Member);
        AgentController.PurchaseLevelUp(Member, levelUpTransition.LevelUpSucceeded, response =>
        {
            ErrorLogger.HandleError(response);
            levelUpTransition.Cancel();
        });
    }

    /// <summary>The current level, and after an arrow the next one.</summary>
    [Authored]
    public sealed class LevelDisplay
    {
        [Authored(Required = true)] public Text currentLevelText = null!, nextLevelText = null!;
        [Authored(Required = true)] public SceneObject nextLevelArrow = null!;

        public void Set(int level, bool hasNext)
        {
            currentLevelText.Value = LanguageManager.Get("Level", level);
            // At level 4 with a next level, the texts are for 4 and 5. At the top level the second
            // is empty and the arrow hidden.
            nextLevelText.Value = hasNext ? LanguageManager.Get("Level", level + 1) : "";
            nextLevelArrow.ActiveSelf = hasNext;
        }
    }
}
