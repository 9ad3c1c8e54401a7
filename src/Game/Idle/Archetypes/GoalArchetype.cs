using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Serialization;
using Tickwork;

namespace Game.Idle;

/// <summary>The definition of a goal, from which a stage makes the simulation's goal when its turn comes.</summary>
[RootObjectStore.Register("idle_goal_archetype")]
public sealed class GoalArchetype : Resource
{
    private const string? NoReward = null;

    // A name that this version does not know leaves it as it is, and must not make it the kind with the number 0.
    private GoalType _type = (GoalType)(-1);
    private string _target = "";
    private double _amount;
    private double _otherAmount;

    public string TickworkId => full_resource_symbol;

    public GoalType GoalType => _type;

    /// <summary>The symbol of a generator, a currency or another definition, or the name of a kind of upgradeable.</summary>
    public string Target => _target;

    public double Amount => _amount;

    /// <summary>The units for each generator, or the seconds of production that a dynamic goal asks for.</summary>
    public double OtherAmount => _otherAmount;

    /// <summary>Whether the progress is the server's to count, since the simulation does not see it happen.</summary>
    public bool IsServerAuthoritative => _type
        is GoalType.collect_any_upgradeable or GoalType.collect_virtual_currency or GoalType.spend_virtual_currency
        or GoalType.start_missions or GoalType.complete_missions or GoalType.complete_trades or GoalType.make_purchases
        or GoalType.upgrade_specific_upgradeable or GoalType.upgrade_any_upgradeable or GoalType.forced_idle;

    public IGoalData CreateData()
    {
        var (symbol, count) = (TickworkId, (int)_amount);
        return _type switch
        {
            GoalType.automate_generators => new AutomateGeneratorsGoalData(symbol, NoReward, count),
            GoalType.automate_specific_generator => new AutomateSpecificGeneratorGoalData(symbol, NoReward, _target),
            GoalType.buy_specific_generator => new BuySpecificGeneratorGoalData(symbol, NoReward, _target),
            GoalType.collect_idle_currency => new CollectCurrencyGoalData(symbol, NoReward, _target, _amount),
            GoalType.spend_idle_currency => new SpendCurrencyGoalData(symbol, NoReward, _target, _amount),
            GoalType.reach_cash_production => new ReachCashProductionGoalData(symbol, NoReward, _amount),
            GoalType.collect_from_specific_generator =>
                new CollectFromSpecificGeneratorGoalData(symbol, NoReward, count, _target),
            GoalType.dynamic_collect_idle_currency =>
                new DynamicCollectIdleCurrencyGoalData(symbol, NoReward, _target, _amount, _otherAmount),
            GoalType.get_generator_units_for_all_generators =>
                new GetGeneratorUnitsForAllGeneratorsGoalData(symbol, NoReward, count),
            GoalType.get_generator_units_for_generators =>
                new GetGeneratorUnitsForGeneratorsGoalData(symbol, NoReward, (int)_otherAmount, count),
            GoalType.get_generator_units_for_specific_generator =>
                new GetGeneratorUnitsForSpecificGeneratorGoalData(symbol, NoReward, count, _target),
            GoalType.get_total_generator_units => new GetTotalGeneratorUnitsGoalData(symbol, NoReward, count),
            GoalType.hit_generator_unit_targets => new DynamicHitGeneratorUnitTargetsGoalData(symbol, NoReward, count),
            GoalType.forced_idle => new ForcedIdleGoalData(symbol, count),
            _ when IsServerAuthoritative => new ServerAuthoritativeGoalData(symbol, count),
            _ => throw new NotImplementedException($"The goal {symbol} is of the unknown type {_type}."),
        };
    }

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.SerializeEnum("type", ref _type);
        s.Serialize("target", ref _target);
        s.Serialize("amount", ref _amount);
        s.Serialize("other_amount", ref _otherAmount);
    }
}
