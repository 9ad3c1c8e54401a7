using Backend.Definitions.Reading;

namespace Backend.Definitions.Idle;

/// <summary>The unit counts at which a generator gets better, and by how much in all once it has reached each.</summary>
internal sealed class MilestonesDefinition : Definition
{
    private readonly CategoryDefinition _category;
    private readonly double[] _amounts;
    private readonly UnitTarget[] _targets;

    public MilestonesDefinition(Source source)
        : base(source, "idle_generator_unit_target_sequence_archetype", $"idle_generator_unit_target_sequence.{source.Key}")
    {
        var steps = source.Children("at", atLeast: 1);
        Units = [.. steps.Select(step => step.Integer("units", min: 2))];
        if (Units.Zip(Units.Skip(1)).Any(pair => pair.First >= pair.Second))
            throw source.Problem("\"units\" must rise from each step to the next");

        _category = source.Reference<CategoryDefinition>("category");
        _amounts = [.. steps.Select(step => step.Number("amount"))];
        _targets = [.. Units.Select(units => new UnitTarget(source, units))];
    }

    public int[] Units { get; }

    public override IEnumerable<Definition> Children => _targets;

    /// <summary>The bonus for a generator. Its level is the number of milestones reached.</summary>
    public Bonus BonusFor(GeneratorDefinition generator) => new(_category, generator, _amounts);

    protected override object Fields(string language) =>
        new { generator_unit_targets = _targets.Select(target => target.Symbol) };

    private sealed class UnitTarget(Source source, int units)
        : Definition(source, "idle_generator_unit_target_archetype", $"idle_generator_unit_target.{source.Key}.{units}")
    {
        protected override object Fields(string language) => new { amount = units };
    }
}
