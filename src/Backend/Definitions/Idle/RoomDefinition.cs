/*
 * Reads one room of a stage and hands the client its prices, needs and payout as a balance record.
 * StageDefinition builds the rooms from its own source and passes in its key. The constructor
 * resolves the references, reads the numbers and then checks them, so a bad room stops the loading
 * with a problem.
 */
using Backend.Definitions.Collection;
using Backend.Definitions.Reading;
using Tickwork;

namespace Backend.Definitions.Idle;

/// <summary>A machine in one stage: what it costs and what it makes there. The client calls this its balance.</summary>
internal sealed class RoomDefinition : Definition
{
    /// <summary>
    /// The stage key is part of the symbol, so one generator can have a different balance in each
    /// stage. Within a stage StageDefinition refuses a second room with the same generator.
    /// </summary>
    public RoomDefinition(Source source, string stageKey)
        : base(source, "idle_generator_balance_archetype", $"idle_generator_balance.{stageKey}.{source.Text("generator")}")
    {
        Generator = source.Reference<GeneratorDefinition>("generator");
        Milestones = source.Reference<MilestonesDefinition>("milestones");
        // Needs both references above, so it must come after them: the milestones bring the
        // amounts, the generator is whom they apply to.
        MilestoneBonus = Milestones.BonusFor(Generator);
        CostToBuy = source.Number("buy");
        CostToAutomate = source.Number("automate");
        BuyNeeds = source.Levels<AgentDefinition>("buy_needs");
        AutomationNeeds = source.Levels<AgentDefinition>("automate_needs");
        Payout = source.Number("payout");
        Cycle = source.Number("cycle");
        UnitPrice = new UnitPrice(source.Number("unit_cost"), source.Number("ramping"));

        if (UnitPrice.RampingCoefficient < 1)
            throw source.Problem("\"ramping\" must be 1 or more");
        // The top level itself is allowed: with a top level of 10, a need of 10 passes and 11 is
        // refused.
        if (BuyNeeds.Concat(AutomationNeeds).Any(need => need.Level > need.Agent.LevelCosts.TopLevel))
            throw source.Problem("it needs a level that the agent cannot reach");
    }

    public GeneratorDefinition Generator { get; }

    public MilestonesDefinition Milestones { get; }

    public Bonus MilestoneBonus { get; }

    public double CostToBuy { get; }

    public double CostToAutomate { get; }

    /// <summary>
    /// Reachability counts the room as bought once the team has each of these agents, whatever the
    /// level; an empty list is met at once.
    /// </summary>
    public IReadOnlyList<(AgentDefinition Agent, int Level)> BuyNeeds { get; }

    public IReadOnlyList<(AgentDefinition Agent, int Level)> AutomationNeeds { get; }

    /// <summary>The payout for each unit and cycle, before bonuses.</summary>
    public double Payout { get; }

    /// <summary>The length of a cycle in seconds, before bonuses.</summary>
    public double Cycle { get; }

    public UnitPrice UnitPrice { get; }

    protected override object Fields(string language) => new
    {
        cost_to_buy = CostToBuy,
        buy_requirements = BuyNeeds.Select(NeedRecord),
        cost_to_automate = CostToAutomate,
        automation_requirements = AutomationNeeds.Select(NeedRecord),
        base_payout = Payout,
        base_generator_unit_cost = UnitPrice.BaseCost,
        ramping_coefficient = UnitPrice.RampingCoefficient,
        base_speed = Cycle,
        generator_unit_target_modifiers = new[] { MilestoneBonus.Record() },
    };

    private static object NeedRecord((AgentDefinition Agent, int Level) need) =>
        new { agent_id = need.Agent.Id, level = need.Level };
}
