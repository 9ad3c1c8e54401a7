using Game.Collection;
using Tickwork;

namespace Game.Idle;

// Where the bus gets its events and actions. Five of the simulation's actions are replaced by the game's synced ones.
public sealed partial class TickworkService
{
    private void RegisterEvents()
    {
        Pool<CreateGoalAction>();
        Pool<NewUserAction>();
        Pool<ToggleBoostAction>();
        Pool<ForcedIdleAction>();
        _eventPools.AddEventToPool(() => new IncrementTimedBoostAction(_timerService));

        Pool<StageSelectedEvent>();
        Pool<StageBeganEvent>();
        Pool<AscensionAvailableEvent>();
        Pool<CurrencyChangedEvent>();
        Pool<GeneratorBeganEvent>();
        Pool<GeneratorStateChangedEvent>();
        Pool<GeneratorPayoutChangedEvent>();
        Pool<GeneratorSpeedChangedEvent>();
        Pool<GeneratorUnitTargetHitEvent>();
        Pool<GoalProgressedEvent>();
        Pool<GoalClaimedEvent>();
        Pool<GoalClaimCancelledEvent>();
        Pool<ModifierRegisteredEvent>();
        Pool<ModifierUnregisteredEvent>();
        Pool<ModifierIndexChangedEvent>();
        Pool<StaticDataAddedEvent>();
        Pool<CollectionMemberCreatedEvent>();
        Pool<CostumeCreatedEvent>();
        Pool<ErrorEvent>();
        Pool<ExceptionEvent>();
    }

    /// <summary>
    /// Registers the actions anew for each operation, which drops the pooled ones that hold the managers of the last.
    /// </summary>
    private void RegisterOperationActions(ISavedDataManager savedData, IRewardManager rewards)
    {
        var (pools, currencies) = (_eventPools, CurrencyManager);
        pools.AddEventToPool<BuyGeneratorAction>(() => new SyncedBuyGeneratorAction(currencies, _timerService));
        pools.AddEventToPool<AutomateGeneratorAction>(() => new SyncedAutomateGeneratorAction(currencies));
        pools.AddEventToPool<CollectFromGeneratorAction>(
            () => new SyncedCollectFromGeneratorAction(currencies, Economy, _timerService));
        pools.AddEventToPool<IncrementGeneratorUnitAction>(
            () => new SyncedIncrementGeneratorUnitAction(currencies, Economy, rewards));
        pools.AddEventToPool<AscendAction>(() => new SyncedAscendAction(_loader, DataManager, rewards, Economy, currencies));

        pools.AddEventToPool(() => new BeginContentAction(currencies, savedData));
        pools.AddEventToPool(() => new NewStageAction(currencies, _difficultyManager));
        pools.AddEventToPool(() => new ClaimGoalAction(rewards, currencies) { Random = Dice.Source });
        pools.AddEventToPool(() => new UpgradeCurrencyAction(currencies));
    }

    private void Pool<T>() where T : class, IPooledEvent, new() => _eventPools.AddEventToPool(static () => new T());
}
