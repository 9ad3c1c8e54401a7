using System.Collections;
using Game.Collection;
using Game.Idle;
using Game.Online.Platform;
using Game.Shell;
using Game.Ui;
using Tickwork;

namespace Game.IdleScreen;

/// <summary>
/// The main screen: the building, and beside it a row of controls for each generator. It follows the idle host, and is
/// emptied and filled anew for every stage.
/// </summary>
public sealed partial class IdlePanel : UIPanel
{
    [Authored(Required = true)] public SceneObject generatorRoot = null!;
    [Authored(Required = true)] public IdleGeneratorUI generatorUiTemplate = null!;
    [Authored(Required = true)] public ScrollView generatorScrollView = null!;
    [Authored(Required = true)] public InterestIndicatorSet interestSet = null!;
    [Authored(Required = true)] public AntFarmRig antFarmRig = null!;
    [Authored(Required = true)] public IdleOfficeUI officeSelector = null!;

    private readonly List<IdleGeneratorUI> _generatorUIs = [];
    private readonly IdleRoomLoader _loader = new();
    private TickworkService? _host;
    private Routine? _loading;
    private Toggle? _unitAmountToggle;

    public static IdlePanel? IfOpen => Instance is { IsOpen: true } panel ? panel : null;

    /// <summary>The rows, in the order of the generators.</summary>
    public IReadOnlyList<IdleGeneratorUI> generatorUIs => _generatorUIs;

    /// <summary>A stage has begun, and its rows are not there yet.</summary>
    public bool IsLoadingGenerators { get; private set; }

    private static IdlePanel? Instance => ServiceManager.Find<UIMgr>()?.FindPanelIfExists<IdlePanel>();

    private Idle.Content serverContent => _host!.ServerContent;

    private ContentSim clientContent => _host!.ClientContent;

    private Subscriptions WhileHosted => field ??= WhileAlive.Nested();

    /// <summary>Whether the server has not heard of what the player did last, and does not answer.</summary>
    private bool MayLosePlay => Delivery.IsAnyLate && _host is { ControllerQueue.IsIdle: false };

    /// <summary>Has to come before the host is given its first operation.</summary>
    public void Init()
    {
        WhileHosted.Clear();
        KeepRunning();
        _host = TickworkService.Current;
        WhileHosted.OnContentChanged(OnContentChanged);
        WhileHosted.Listen<StageBeganEvent>(OnStageBegan);
        WhileHosted.Listen<GoalClaimedEvent>(_ => UpdateAscensionUI());
        WhileHosted.Listen<GoalClaimCancelledEvent>(_ => UpdateAscensionUI());
        WhileHosted.Listen<AscendAction>(OnAscension);
        WhileHosted.Listen<IncrementGeneratorUnitAction>(OnUnitsAdded);
        WhileHosted.Listen<CollectionMemberCreatedEvent>(OnCollectionMemberCreated);
        WhileHosted.Listen<CostumeCreatedEvent>(OnCostumeCreated);

        var character = Account.Character.GetFirst();
        character?.OnGeneratorLevelUp += OnGeneratorLevelUp;
        WhileHosted.Add(() => character?.OnGeneratorLevelUp -= OnGeneratorLevelUp);
        character?.OnAgentEquipCostume += _loader.HandleEquipCostume;
        WhileHosted.Add(() => character?.OnAgentEquipCostume -= _loader.HandleEquipCostume);
    }

    /// <summary>Shows the room at once. Room 0 is the office, and the display case follows the last generator.</summary>
    public void ScrollToRoom(int roomIndex)
    {
        var card = roomIndex == 0 ? officeSelector.Transform
            : roomIndex == _generatorUIs.Count + 1 ? DisplayCase?.Transform
            : _generatorUIs.ElementAtOrDefault(roomIndex - 1)?.Transform;
        if (card is null)
            return;

        var list = generatorScrollView.Content;
        generatorScrollView.Halt();
        list.Position = new Vector2(0, generatorScrollView.OffsetThatCentres(-list.ToLocal(card.WorldRect.Center).Y));
    }

    public void SetAdWatchActive(bool active) => officeSelector.boostAdIndicator?.Owner.ActiveSelf = active;

    public override bool OnEscapePressed()
    {
        var question = ConfirmationPopupPanel.Build()
            .UseBigConfirm(false)
            .TTitle("QuitConfirmTitle")
            .Message(() => LanguageManager.Get(MayLosePlay ? "QuitConfirmUnsent" : "QuitConfirmMessage"))
            .TConfirmText("QuitConfirmYes")
            .TCancelText("QuitConfirmNo")
            .OnConfirm(Runtime.Quit);
        if (MayLosePlay)
            question.StartOnCancel();
        question.Open();
        return true;
    }

    public void LoadGenerators() => _loading = StartRoutine(LoadGeneratorsRoutine());

    public void UnloadGenerators() => _loader.Unload();

    protected override void OnCreated()
    {
        base.OnCreated();
        WhileAlive.OnPanelEntered(OnAnyPanelOpened);
        WhileAlive.OnPanelExited(OnAnyPanelClosed);
        WhileAlive.OnUILockedChanged(OnUILockedChanged);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        _dcController.Unload();
        StopIdleSound();
    }

    protected override void OnExitComplete() => KeepRunning();

    /// <summary>Rooms and rows are built and laid out before the panel opens. Its canvas keeps them from being seen.</summary>
    private void KeepRunning()
    {
        foreach (var child in Owner.Children)
            child.ActiveSelf = true;
    }

    private void OnContentChanged()
    {
        UnloadEverything();
        if (_unitAmountToggle is null && uiMgr.FindPanelIfExists<MainHUDPanel>() is { } hud)
        {
            _unitAmountToggle = hud.unitAmountToggleBtn;
            _unitAmountToggle.IsOn = MaxUnitsSetting.Get();
            _unitAmountToggle.ValueChanged.Add(OnToggleUnitAmount);
        }

        officeSelector.SetContent(serverContent);
    }

    private void OnStageBegan(StageBeganEvent _)
    {
        UnloadEverything();
        UpdateAscensionUI();
        LoadGenerators();
        officeSelector.OnStageBegan(TickworkService.Current.ServerContent);
    }

    private IEnumerator LoadGeneratorsRoutine()
    {
        IsLoadingGenerators = true;
        yield return _loader.LoadAssets(serverContent);

        antFarmRig.Set(_loader);
        HousePiece.ShowAll(Owner, serverContent.StageArchetype);
        foreach (var (record, generator) in serverContent.Generators.Zip(clientContent.currentStage!.generators))
            AddRow(record, generator);
        ScrollToRoom(0);
        IsLoadingGenerators = false;

        // Targets stay where they are first found, so the list has to be laid out.
        yield return null;
        TryLoadDisplayCase();
        officeSelector.RegisterInterestTargets(interestSet);
        foreach (var row in _generatorUIs)
            row.RegisterInterestTargets(interestSet);
        ServiceManager.ProvideWithDefaultContainer(new UnitPurchaseInterestTargets(interestSet, _generatorUIs));
        CheckForDirectRewardAd();
        CheckThisForFloatingAd();
    }

    private void AddRow(Idle.Generator record, IGenerator generator)
    {
        var row = generatorUiTemplate.Instantiate(generatorRoot);
        row.Set(record, generator, _generatorUIs.Count, serverContent.GetActiveTheme(), _unitAmountToggle is { IsOn: true });
        _generatorUIs.Add(row);
        if (!generator.generatorSavedData.isPurchased)
            row.OnBuy = antFarmRig.ShowBuiltRoom;
    }

    private void UnloadEverything()
    {
        // A stage that is left while it loads must not put its rows among those of the next.
        _loading?.Stop();
        ForgetReturn();
        UnloadDisplayCase();
        ForgetAds();
        antFarmRig.Clear();
        UnloadGenerators();
        foreach (var row in _generatorUIs)
            row.Owner.DestroyNow();
        _generatorUIs.Clear();
        interestSet.Clear();
        ServiceManager.Remove<UnitPurchaseInterestTargets>();
    }

    private void OnToggleUnitAmount(bool setMax)
    {
        MaxUnitsSetting.Set(setMax);
        foreach (var row in _generatorUIs)
            row.SetUnitAmount(setMax);
    }

    private void OnUnitsAdded(IncrementGeneratorUnitAction purchase)
    {
        if (purchase.finalUnitTargetIndex <= purchase.startingUnitTargetIndex)
            return;

        foreach (var row in _generatorUIs)
        {
            if (row.Generator == purchase.generator)
                antFarmRig.CelebrateMilestone(row.listIndex);
        }
    }

    private void OnGeneratorLevelUp(GeneratorUpgrade upgrade)
    {
        if (upgrade.Archetype is { } generator)
            _loader.HandleGeneratorLevelUp(generator, upgrade.level);
    }
}
