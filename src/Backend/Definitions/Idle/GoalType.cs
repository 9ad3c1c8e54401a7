namespace Backend.Definitions.Idle;

/// <summary>The client's goal types that something in the backend can bring forward. In snake case they are its names.</summary>
internal enum GoalType
{
    AutomateGenerators,
    AutomateSpecificGenerator,
    BuySpecificGenerator,
    CollectAnyUpgradeable,
    CollectFromSpecificGenerator,
    CollectIdleCurrency,
    CollectVirtualCurrency,
    CompleteTrades,
    DynamicCollectIdleCurrency,
    ForcedIdle,
    GetGeneratorUnitsForAllGenerators,
    GetGeneratorUnitsForGenerators,
    GetGeneratorUnitsForSpecificGenerator,
    GetTotalGeneratorUnits,
    HitGeneratorUnitTargets,
    MakePurchases,
    ReachCashProduction,
    SpendIdleCurrency,
    SpendVirtualCurrency,
    UpgradeAnyUpgradeable,
    UpgradeSpecificUpgradeable,
}
