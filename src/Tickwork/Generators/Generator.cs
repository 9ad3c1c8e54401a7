/*
 * Runs one generator from Begin to End and answers what the player may do with it. Begin registers
 * and subscribes, fills the payout and speed caches, then enters the state that fits the saved
 * record; End undoes the registration and leaves the state. Requests such as Buy or Collect check
 * their Can method and queue an action, so nothing is paid or saved at that point. Results come
 * back through ChangeState and the two listeners, which refresh the caches. Changes of state,
 * payout and speed are announced as pooled events that carry this generator.
 */
namespace Tickwork;

/// <summary>
/// A generator at work. It changes nothing itself: its state says what is allowed, and a request that is allowed
/// becomes an action on the bus. Through its milestones it is also a modifier.
/// </summary>
public class Generator : IGenerator
{
    /// <summary>
    /// Indexed by the numeric value of GeneratorStateType, so the order in the constructor must
    /// match that enum. The state objects are created once and entered again and again.
    /// </summary>
    private readonly IGeneratorState[] _allGeneratorStates;
    /// <summary>
    /// Both caches start at 0 and change only in RefreshSpeed and RefreshPayout. Whatever alters
    /// units or modifiers must lead to a refresh, or readers see the old figure.
    /// </summary>
    private double _speedCache;
    private double _payoutCache;

    public Generator(GeneratorParameters parameters)
    {
        characters = parameters.characters;
        generatorUnitTargetSequence = parameters.generatorUnitTargetSequence;
        generatorData = parameters.generatorData;
        generatorBalanceData = parameters.generatorBalanceData;
        generatorSavedData = parameters.generatorSavedData;
        actionManager = parameters.actionManager;
        modifierManager = parameters.modifierManager;
        currencyManager = parameters.currencyManager;
        economy = parameters.economy;
        difficultyManager = parameters.difficultyManager;
        // Two of the states receive this generator, so they are built after its properties have
        // been set.
        _allGeneratorStates =
        [
            new WaitToBuyState(),
            new ProduceState(this, parameters.timerService),
            new WaitToCollectState(),
            new AutoCollectState(this, parameters.timerService),
        ];
    }

    public virtual ICharacter[] characters { get; }
    public virtual IGeneratorUnitTargetSequence generatorUnitTargetSequence { get; }
    public virtual IGeneratorState? generatorState { get; protected set; }
    /// <summary>
    /// End does not reset this value, so it still names the last state when generatorState is
    /// already null.
    /// </summary>
    public virtual GeneratorStateType generatorStateType { get; protected set; }
    public virtual IGeneratorData generatorData { get; }
    public virtual IGeneratorBalanceData generatorBalanceData { get; }
    public virtual IGeneratorSavedData generatorSavedData { get; }

    public virtual double speed => _speedCache;
    public virtual double payout => _payoutCache;
    /// <summary>
    /// A refused speed is cached as 0, and the test keeps the division from giving infinity or NaN.
    /// A payout of 30 with a cycle of 1.5 seconds gives 20.
    /// </summary>
    public virtual double payoutCurrencyPerSecond => speed > 0 ? _payoutCache / speed : 0;
    /// <summary>
    /// Both costs are computed anew at each read, unlike payout and speed.
    /// </summary>
    public virtual double costToBuy => GetBuyCostRequirement();
    public virtual double costToAutomate => GetAutomateCostRequirement();

    public virtual IModifiableData modifiableData => generatorData;
    public virtual bool canBeApplied => generatorSavedData.generatorUnitTargetHit > 0;
    /// <summary>
    /// The first milestone uses index 0, so one hit gives 0 and three give 2. With none hit this is
    /// -1, which canBeApplied rules out.
    /// </summary>
    public virtual int modifierDataIndex => generatorSavedData.generatorUnitTargetHit - 1;
    public virtual IModifierDataCollection modifierDataCollection => generatorBalanceData;

    protected IActionManager actionManager { get; }
    protected IModifierManager modifierManager { get; }
    protected ICurrencyManager currencyManager { get; }
    protected IEconomy economy { get; }
    protected IDifficultyManager difficultyManager { get; }

    public virtual void Begin()
    {
        // The generator's own milestones must be registered before the refreshes below, so that
        // they can count in its first payout and speed.
        RegisterModifier(modifierManager);
        // OnUnitsObtained does not check whose units were added and relies on this instance being
        // given. Modifier changes are heard without an instance, because other modifiers can
        // affect this generator too.
        actionManager.SubscribeEventListener<IncrementGeneratorUnitAction>(OnUnitsObtained, this);
        actionManager.SubscribeEventListener<ModifierIndexChangedEvent>(OnModifierChanged);
        if (MeetsBuyUnlockRequirements())
            generatorSavedData.Unlock();

        // The caches are filled before a state is entered, so a state that reads the speed on
        // entry finds a current one. If the figures differ from 0, their change events are queued
        // ahead of the began event.
        RefreshPayout();
        RefreshSpeed();
        InitGeneratorState();

        var began = actionManager.RequireEvent<GeneratorBeganEvent>();
        began.currentState = generatorStateType;
        Announce(began);
    }

    public virtual void End()
    {
        UnregisterModifier(modifierManager);
        // The arguments must mirror those in Begin, including the instance.
        actionManager.UnsubscribeEventListener<IncrementGeneratorUnitAction>(OnUnitsObtained, this);
        actionManager.UnsubscribeEventListener<ModifierIndexChangedEvent>(OnModifierChanged);
        // No state follows, hence the null. Clearing the field afterwards makes the later Can
        // checks answer false.
        generatorState?.Exit(null);
        generatorState = null;
    }

    public virtual void RegisterModifier(IModifierManager manager) => manager.RegisterModifier(this);

    public virtual void UnregisterModifier(IModifierManager manager) => manager.UnregisterModifier(this);

    public virtual bool CanBuy()
    {
        // Only this check reports a missing Begin; the other Can methods just answer false when
        // the state is null.
        if (generatorState is null)
            return Refuse(new GeneratorException(this, "GeneratorState is null please call Begin() on the Generator first."));

        return generatorState.canBuy
            && MeetsBuyUnlockRequirements()
            && currencyManager.HasCurrencyAmount(generatorBalanceData.buyCurrencyId, costToBuy);
    }

    public virtual bool MeetsBuyUnlockRequirements() => Meets(
        generatorBalanceData.upgradeableCurrencyBuyRequirements,
        generatorData.requirementIncrements.upgradeableCurrencyForPurchase);

    public virtual void Buy()
    {
        // The player may ask at any time, so a refusal is normal and stays silent. The price is
        // only checked here, not taken.
        if (!CanBuy())
            return;

        var action = actionManager.RequireAction<BuyGeneratorAction>();
        action.Load(this);
        actionManager.QueueAction(action, this);
    }

    public virtual bool CanCollect() => generatorState is { canCollect: true };

    public virtual void Collect(ulong count)
    {
        if (!CanCollect())
            return;

        var action = actionManager.RequireAction<CollectFromGeneratorAction>();
        action.Load(this, count);
        actionManager.QueueAction(action, this);
    }

    public virtual bool CanIncrementGeneratorUnit(int value)
    {
        if (value < 1)
            return Refuse(new InvalidGeneratorUnitException("Cannot increment generatorUnit by invalid value."));

        // The state is tested first, so no price is worked out while units cannot be added. The
        // price includes modifiers.
        return generatorState is { canIncrementGeneratorUnit: true } && currencyManager.HasCurrencyAmount(
            generatorBalanceData.generatorUnitCurrencyId, economy.GetIncrementGeneratorUnitCost(value, this, true));
    }

    public virtual void IncrementGeneratorUnit(int value)
    {
        // Tested here as well as in CanIncrementGeneratorUnit, so that a bad value is reported
        // once, with the message for this call.
        if (value < 1)
        {
            Refuse(new InvalidGeneratorUnitException("Attempting to increment generatorUnit by invalid value."));
            return;
        }
        if (!CanIncrementGeneratorUnit(value))
            return;

        var action = actionManager.RequireAction<IncrementGeneratorUnitAction>();
        action.Load(this, value);
        actionManager.QueueAction(action, this);
    }

    public virtual bool CanAutomate() =>
        generatorState is { canAutomate: true }
        && MeetsAutomationUnlockRequirements()
        && currencyManager.HasCurrencyAmount(generatorBalanceData.automateCurrencyId, costToAutomate);

    /// <summary>
    /// Goes by the current state and not by the saved flag, which GetState reads only when
    /// beginning.
    /// </summary>
    public virtual bool IsAutomated() => generatorStateType == GeneratorStateType.AutoCollect;

    public virtual bool MeetsAutomationUnlockRequirements() => Meets(
        generatorBalanceData.upgradeableCurrencyAutomationRequirements,
        generatorData.requirementIncrements.cardLevelForAutomation);

    public virtual void Automate()
    {
        if (!CanAutomate())
            return;

        var action = actionManager.RequireAction<AutomateGeneratorAction>();
        action.Load(this);
        actionManager.QueueAction(action, this);
    }

    public virtual void ChangeState(GeneratorStateType stateType)
    {
        // Read before EnterState overwrites it. The old state learns which state follows, and the
        // new one which came before. The event is queued last, when the new state is already in
        // place.
        var previousType = generatorStateType;
        generatorState?.Exit(_allGeneratorStates[(int)stateType]);
        EnterState(stateType);

        var changed = actionManager.RequireEvent<GeneratorStateChangedEvent>();
        (changed.previousState, changed.currentState) = (previousType, stateType);
        Announce(changed);
    }

    public virtual void RefreshCache()
    {
        RefreshPayout();
        RefreshSpeed();
    }

    protected virtual void RefreshPayout()
    {
        var previous = _payoutCache;
        _payoutCache = economy.GetPayout(this, true);
        // An unchanged payout raises no event, so a refresh can be called freely.
        if (_payoutCache == previous)
            return;

        var changed = actionManager.RequireEvent<GeneratorPayoutChangedEvent>();
        (changed.previousPayout, changed.currentPayout) = (previous, _payoutCache);
        Announce(changed);
    }

    protected virtual void RefreshSpeed()
    {
        var previous = _speedCache;
        _speedCache = economy.GetSpeed(this, true);
        // Runs after the new speed is cached and even if it is the same, so the state's timer can
        // follow the current value. During Begin there is no state yet and the call is skipped.
        generatorState?.RefreshTimer();
        if (_speedCache == previous)
            return;

        var changed = actionManager.RequireEvent<GeneratorSpeedChangedEvent>();
        (changed.previousSpeed, changed.currentSpeed) = (previous, _speedCache);
        Announce(changed);
    }

    protected virtual void OnUnitsObtained(IncrementGeneratorUnitAction action)
    {
        // No new milestone means the milestone modifiers stand as before, and in Economy units
        // feed the payout but not the speed.
        if (action.finalUnitTargetIndex == action.startingUnitTargetIndex)
        {
            RefreshPayout();
            return;
        }

        // One event covers the whole jump, for example from 1 to 3 milestones. It is also
        // dispatched as ModifierIndexChangedEvent, the type that OnModifierChanged listens for.
        var hit = actionManager.RequireEvent<GeneratorUnitTargetHitEvent>();
        hit.modifier = hit.generator = this;
        (hit.previousIndex, hit.newIndex) = (action.startingUnitTargetIndex, action.finalUnitTargetIndex);
        actionManager.QueueEvent(hit, this);
    }

    protected virtual void OnModifierChanged(ModifierIndexChangedEvent changed)
    {
        bool payoutChanged = false, speedChanged = false;
        // Looks through all lines of the modifier, not just the one at the new index. A line
        // counts if it affects everything or names this generator. The flags gather the findings,
        // so each cache is refreshed at most once however many lines match.
        foreach (var line in changed.modifier.modifierDataCollection.modifierDatas)
        {
            if (!line.affectAll && line.modifiableId != generatorData.id)
                continue;

            payoutChanged |= line.modifierCategoryData is GeneratorPayoutModifierCategoryData;
            speedChanged |= line.modifierCategoryData is GeneratorSpeedModifierCategoryData;
        }

        if (payoutChanged)
            RefreshPayout();
        if (speedChanged)
            RefreshSpeed();
    }

    /// <summary>
    /// Enters the state without a GeneratorStateChangedEvent; Begin reports the starting state in
    /// its own event.
    /// </summary>
    protected virtual void InitGeneratorState() => EnterState(GetState());

    /// <summary>The state to begin in, going by the saved record.</summary>
    protected virtual GeneratorStateType GetState() => generatorSavedData switch
    {
        { generatorUnit: 0 } => GeneratorStateType.WaitToBuy,
        { isAutomated: true } => GeneratorStateType.AutoCollect,
        _ => GeneratorStateType.Produce,
    };

    /// <summary>
    /// The balance record gives the base price, and the difficulty manager adjusts it with the
    /// generator's increments.
    /// </summary>
    protected virtual double GetBuyCostRequirement() =>
        difficultyManager.Get(generatorData.requirementIncrements.currencyForPurchase, generatorBalanceData.costToBuy, 0);

    protected virtual double GetAutomateCostRequirement() =>
        difficultyManager.Get(generatorData.requirementIncrements.currencyForAutomation, generatorBalanceData.costToAutomate, 0);

    private void EnterState(GeneratorStateType stateType)
    {
        var previous = generatorState;
        // Type and state are both set before Enter runs, so code called from there already sees
        // the new state. The previous state is null on the first entry.
        generatorStateType = stateType;
        generatorState = _allGeneratorStates[(int)stateType];
        generatorState.Enter(previous);
    }

    private bool Meets(UpgradeableCurrencyRequirement[] requirements, float[] increment)
    {
        foreach (var requirement in requirements)
        {
            var currency = currencyManager.GetCurrency(requirement.upgradeableCurrencyId) as IUpgradeableCurrency;
            // A currency that is missing, cannot be upgraded or is still locked fails the
            // requirement. An empty list of requirements is met.
            if (currency is not { isUnlocked: true })
                return false;

            var required = difficultyManager.Get(increment, requirement.upgradeableCurrencyLevel, currency.maxLevel);
            if (currency.currentLevel < required)
                return false;
        }
        return true;
    }

    private void Announce(GeneratorEvent announcement)
    {
        // Pooled events lose their generator on return, so it must be set each time before
        // queueing.
        announcement.generator = this;
        actionManager.QueueEvent(announcement, this);
    }

    private bool Refuse(GeneratorException reason)
    {
        actionManager.Report(this, reason);
        return false;
    }
}
