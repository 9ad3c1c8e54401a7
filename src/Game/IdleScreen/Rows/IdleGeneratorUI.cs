using Game.Collection;
using Game.Idle;
using Game.Live;
using Game.Online.GameServer;
using Game.Tutorial;
using Game.Ui;
using Tickwork;

namespace Game.IdleScreen;

/// <summary>
/// One row of the idle screen: all that the player does with one generator. It only asks the simulation, and shows what it
/// then hears from it. This file binds the row and keeps it current; the others hold one group of controls each.
/// </summary>
public sealed partial class IdleGeneratorUI : Component
{
    /// <summary>A gauge that runs faster than this would only flicker, so it stays full.</summary>
    private const float ShortestShownCycle = 0.25f;

    /// <summary>The most seconds by which the gauge runs ahead of the simulation.</summary>
    private const float LongestGuess = 0.03f;

    private const float CountSeconds = 1;

    [Authored] public FrequencyGroup[] frequencyGroups = [];
    [Authored] public Text? title;

    [Authored] public WebSprite? icon;
    [Authored] public WebSprite[] agentIcons = [];
    [Authored(Required = true)] public IdleCollectorUI collectionWidget = null!;
    [Authored(Required = true)] public Text payoutAmount = null!;
    [Authored] public QZSequencer? payoutSequence;
    [Authored] public ThemeableComponent? themeable;

    private Idle.Generator _serverGenerator = null!;
    private IGenerator _clientGenerator = null!;
    private IEconomy _economy = null!;
    private IdleCurrencyTextNumberTicker? _payoutTicker;
    private InterestTarget? _collectInterestTarget;
    private float _previousProgress = -1;
    private float _sinceProgress;
    private bool _currencyIsDirty;

    public IGenerator Generator => _clientGenerator;

    public int listIndex { get; private set; } = -1;

    /// <summary>Is told the <see cref="listIndex"/> when the generator has been bought.</summary>
    public Action<int>? OnBuy { get; set; }

    /// <summary>Null while the row is not bound, and once the generator's stage has ended.</summary>
    private IGeneratorState? State => WhileAlive.IsEmpty ? null : _clientGenerator.generatorState;

    private bool IsPurchased => _clientGenerator.generatorSavedData.isPurchased;

    private double Payout => _economy.GetPayout(_clientGenerator, applyModifiers: true);

    private (SceneObject Control, string Name)[] TutorialTargets =>
    [
        (purchaseUnitButton.Owner, "BuyUnitsButton"),
        (purchaseButton.Owner, "BuyGeneratorButton"),
        (collectionWidget.Owner, "CollectButton"),
        (automateButton.Owner, "AutomateButton"),
        (unitTargetButton.Owner, "UnitTargetRewardButton"),
        (Owner, "Overall"),
    ];

    public void Set(Idle.Generator serverGenerator, IGenerator generator, int index, Live.Theme? theme, bool buyMaxUnits)
    {
        if (theme is not null)
        {
            collectionWidget.UseEventTheme(theme);
            themeable?.Apply(theme);
        }

        CleanUp();
        _serverGenerator = serverGenerator;
        _clientGenerator = generator;
        _economy = TickworkService.Current.Economy;
        listIndex = index;
        this.buyMaxUnits = buyMaxUnits;

        serverGenerator.PendingRewardsChanged += UpdatePendingRewards;
        WhileAlive.Add(() => serverGenerator.PendingRewardsChanged -= UpdatePendingRewards);
        WhileAlive.Listen<GeneratorStateChangedEvent>(OnStateChanged, generator);
        WhileAlive.Listen<GeneratorPayoutChangedEvent>(OnPayoutChanged, generator);
        WhileAlive.Listen<IncrementGeneratorUnitAction>(OnIncrementProgression, generator);
        WhileAlive.Listen<CurrencyChangedEvent>(OnCurrencyChanged);
        WhileAlive.EverySecond(OnEverySecond);

        foreach (var (control, name) in TutorialTargets)
            control.GetOrAdd<TutorialID>().SetFullyQualifiedId($"IdleGenerators:{name}.{index}");
        SetUpInitialUI();
    }

    /// <summary>Call it once the list is laid out: a target keeps the place that it is registered at.</summary>
    public void RegisterInterestTargets(InterestIndicatorSet set)
    {
        if (!_clientGenerator.IsAutomated())
        {
            _automateInterestTarget = set.Register(automateButton.Transform);
            _collectInterestTarget = set.Register(collectionWidget.Transform);
        }

        if (!IsPurchased)
            _buyInterestTarget = set.Register(purchaseButton.Transform);
        _thresholdRewardInterestTarget = set.Register(unitTargetButton.Transform);
        UpdatePendingRewards();
    }

    /// <summary>Moves each of the <see cref="frequencyGroups"/> under the parent for parts that change as often.</summary>
    public void SplitElementsToCanvases(SceneObject high, SceneObject medium, SceneObject low)
    {
        foreach (var group in frequencyGroups)
        {
            var parent = group.updateFrequency switch { UpdateFrequency.high => high, UpdateFrequency.med => medium, _ => low };
            group.transform.Owner.SetParent(parent, keepWorldPlacement: true);
        }
    }

    protected override void OnCreated()
    {
        purchaseButton.Clicked.Add(OnPurchase);
        purchaseUnitButton.Clicked.Add(OnPurchaseUnit);
        collectionWidget.collectBtn.Clicked.Add(OnCollect);
        automateButton.Clicked.Add(OnAutomate);
        unitTargetButton.Clicked.Add(OnCollectUnitTargetRewardsClick);
        directRewardAdButton?.Clicked.Add(OnCollectDirectRewardAd);
    }

    protected override void OnFrame()
    {
        if (State is not { } state)
            return;

        if (IsPurchased)
            UpdateGauge(state.progress);

        // While a button is held down, it stands by its offer.
        if (!_currencyIsDirty || purchaseUnitButton.State == SelectionState.Pressed)
            return;

        _currencyIsDirty = false;
        UpdatePurchaseButtonState();
        UpdateUnitPurchase();
        UpdateAutomateButton();
    }

    protected override void OnDestroyed() => CleanUp();

    private void CleanUp()
    {
        if (WhileAlive.IsEmpty)
            return;

        foreach (var (control, _) in TutorialTargets)
            control.Get<TutorialID>()?.DeregisterById();

        WhileAlive.Clear();
        ClearDirectRewardAd();
    }

    private void SetUpInitialUI()
    {
        var archetype = _serverGenerator.Archetype;
        title?.Value = archetype?.Name ?? "";
        icon?.ImageRef = archetype?.Icon;
        _payoutTicker ??= new IdleCurrencyTextNumberTicker(payoutAmount, Payout);
        _payoutTicker.SetTo(Payout);

        OnGeneratorUpdated();
        SetUpPurchase();
        SetUpUnits();
        UpdateCollectButton();
        UpdateAgents();
    }

    /// <summary>Members join and gain levels without a word to the row.</summary>
    private void OnEverySecond()
    {
        if (State is null)
            return;

        UpdatePurchaseButtonState();
        UpdateBuyUnlocked();
        UpdateAutomateButton();
        UpdateCollectButton();
        UpdateAgents();
    }

    private void OnCurrencyChanged(CurrencyChangedEvent _) => _currencyIsDirty = true;

    private void OnStateChanged(GeneratorStateChangedEvent change)
    {
        OnGeneratorUpdated();
        UpdateCollectButton();
        UpdateAutomateButton();
        if (change.previousState == GeneratorStateType.WaitToBuy)
            OnBought();
        else if (change is { currentState: GeneratorStateType.AutoCollect, previousState: not GeneratorStateType.AutoCollect })
            OnAutomated();
    }

    private void OnGeneratorUpdated()
    {
        lockedGroup.ActiveSelf = !IsPurchased;
        unitsGroup.ActiveSelf = IsPurchased;
        collectionWidget.Owner.ActiveSelf = IsPurchased;
        if (_clientGenerator.IsAutomated())
            collectionWidget.Automate();
    }

    private void OnPayoutChanged(GeneratorPayoutChangedEvent _)
    {
        _payoutTicker?.AnimateTo(Payout, CountSeconds);
        payoutSequence?.PlaySequence();
    }

    private void UpdateGauge(float progress)
    {
        // The simulation ticks less often than the screen is drawn, so the gauge runs on by itself in between.
        _sinceProgress = progress == _previousProgress ? Math.Min(_sinceProgress + Time.Delta, LongestGuess) : 0;
        _previousProgress = progress;

        var cycle = (float)_clientGenerator.speed;
        var isRushing = _clientGenerator.IsAutomated() && cycle < ShortestShownCycle;
        collectionWidget.SetRushing(isRushing);
        collectionWidget.SetProgress(isRushing ? 1 : progress + _sinceProgress / cycle);
    }

    private void UpdateCollectButton()
    {
        var canCollect = _clientGenerator.generatorStateType == GeneratorStateType.WaitToCollect;
        _collectInterestTarget?.Set(canCollect);
        collectionWidget.collectBtn.Interactable = canCollect;
        collectionWidget.CollectorFull(canCollect);
    }

    private void OnCollect()
    {
        _clientGenerator.Collect(1);
        ServiceManager.Find<CurrencyCollectAnimation>()?.AnimateFrom(collectionWidget.Transform);
        collectionWidget.CollectCash();
    }

    private void UpdateAgents()
    {
        var agentIds = _serverGenerator.Archetype?.associatedAgents ?? [];
        for (var index = 0; index < agentIcons.Length; index++)
        {
            var agent = index < agentIds.Length ? RootObjectStore.Held<Agent>(agentIds[index]) : null;
            agentIcons[index].ImageRef = agent?.Archetype?.Icon;
            agentIcons[index].Owner.ActiveSelf = agent is not null;
        }
    }
}
