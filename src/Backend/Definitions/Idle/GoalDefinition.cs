using Backend.Definitions.Collection;
using Backend.Definitions.Reading;
using static Backend.Definitions.Idle.GoalType;

namespace Backend.Definitions.Idle;

/// <summary>One goal of a stage. Its element is named after its type, and the type says which attributes it has.</summary>
internal sealed class GoalDefinition : Definition
{
    private readonly string _typeName;

    public GoalDefinition(Source source, string symbol) : base(source, "idle_goal_archetype", symbol)
    {
        _typeName = source.Name;
        Type = source.Kind<GoalType>();
        Rewards = source.Rewards("reward");
        Target = Type switch
        {
            AutomateSpecificGenerator or BuySpecificGenerator or CollectFromSpecificGenerator
                or GetGeneratorUnitsForSpecificGenerator => source.Reference<GeneratorDefinition>("target"),
            CollectVirtualCurrency => source.Reference<CurrencyDefinition>("target"),
            _ => null,
        };
        Amount = Type switch
        {
            AutomateSpecificGenerator or BuySpecificGenerator or DynamicCollectIdleCurrency => 1,
            CollectIdleCurrency or SpendIdleCurrency or ReachCashProduction => source.Number("amount"),
            _ => source.Integer("amount"),
        };
        OtherAmount = Type switch
        {
            DynamicCollectIdleCurrency => source.Integer("seconds"),
            GetGeneratorUnitsForGenerators => source.Integer("each"),
            _ => 0,
        };
    }

    public GoalType Type { get; }

    public Definition? Target { get; }

    public double Amount { get; }

    /// <summary>The seconds of production that a dynamic goal asks for, or the units that each generator needs.</summary>
    public int OtherAmount { get; }

    public IReadOnlyList<Reward> Rewards { get; }

    /// <summary>The client counts the other goals itself, and must be told of every step of these.</summary>
    public bool IsCountedByServer => Type is CollectAnyUpgradeable or CollectVirtualCurrency or ForcedIdle;

    protected override object Fields(string language) => new
    {
        type = _typeName,
        target = Type is CollectIdleCurrency or DynamicCollectIdleCurrency or SpendIdleCurrency
            ? "idle_currency"
            : Target?.Symbol ?? "",
        amount = Amount,
        other_amount = OtherAmount,
    };
}
