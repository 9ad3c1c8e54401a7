using Backend.Definitions.Collection;
using Backend.Definitions.Reading;
using static Backend.Definitions.Idle.GoalType;

namespace Backend.Definitions.Idle;

/// <summary>One goal of a stage. Its element is named after its type, and the type says which attributes it has.</summary>
internal sealed class GoalDefinition : Definition
{
    private readonly string _typeName;

    /// <summary>The first part of the symbols whose upgrades count; empty for all.</summary>
    private readonly string _kind;

    public GoalDefinition(Source source, string symbol) : base(source, "idle_goal_archetype", symbol)
    {
        _typeName = source.Name;
        Type = source.Kind<GoalType>();
        Rewards = source.Rewards("reward");
        Target = Type switch
        {
            AutomateSpecificGenerator or BuySpecificGenerator or CollectFromSpecificGenerator
                or GetGeneratorUnitsForSpecificGenerator => source.Reference<GeneratorDefinition>("target"),
            CollectVirtualCurrency or SpendVirtualCurrency => source.Reference<CurrencyDefinition>("target"),
            UpgradeSpecificUpgradeable => source.Reference<Upgradable>("target"),
            _ => null,
        };
        _kind = Type == UpgradeAnyUpgradeable && source.Has("kind") ? source.Text("kind") : "";
        if (_kind is not ("" or "agent" or "costume" or "idle_generator"))
            throw source.Problem("\"kind\" must be agent, costume or idle_generator");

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
    public bool IsCountedByServer => Type is CollectAnyUpgradeable or CollectVirtualCurrency or ForcedIdle || IsDeed;

    /// <summary>
    /// True if it counts something that a player has few chances to do. An event counts those from its entry, so that doing one
    /// early does not block a slot.
    /// </summary>
    public bool IsDeed =>
        Type is SpendVirtualCurrency or UpgradeAnyUpgradeable or UpgradeSpecificUpgradeable or CompleteTrades or MakePurchases;

    /// <summary>True if it tells how the generators stand. The other goals count what happens while they are up.</summary>
    public bool IsMeasured => Type is AutomateGenerators or AutomateSpecificGenerator or BuySpecificGenerator
        or GetGeneratorUnitsForAllGenerators or GetGeneratorUnitsForGenerators or GetGeneratorUnitsForSpecificGenerator
        or GetTotalGeneratorUnits or ReachCashProduction;

    /// <summary>Whether something of this type that happens to <paramref name="target"/> brings the goal forward.</summary>
    public bool Counts(GoalType type, Definition? target) => type == Type
        && (Type == UpgradeAnyUpgradeable ? _kind == "" || target?.Symbol.Split('.')[0] == _kind : target == Target);

    protected override object Fields(string language) => new
    {
        type = _typeName,
        target = Type is CollectIdleCurrency or DynamicCollectIdleCurrency or SpendIdleCurrency
            ? "idle_currency"
            : Target?.Symbol ?? _kind,
        amount = Amount,
        other_amount = OtherAmount,
    };
}
