using Backend.Definitions.Reading;
using Tickwork;

namespace Backend.Definitions.Idle;

internal enum ModifierTarget
{
    GeneratorPayout,
    GeneratorSpeed,
    AscensionPower,
}

/// <summary>A kind of bonus: what it changes, whether it adds or multiplies, and when it has its turn.</summary>
internal sealed class CategoryDefinition(Source source)
    : Definition(source, "idle_modifier_category_archetype", $"idle_modifier_category.{source.Text("symbol")}")
{
    /// <summary>The category in which the client applies the boost of a watched ad.</summary>
    public const string BoostSymbol = "idle_modifier_category.generator_payout_multiplicative";

    public ModifierTarget Target { get; } = source.Choice<ModifierTarget>("target");

    public int Priority { get; } = source.Integer("priority", min: 0);

    public string Operation { get; } =
        source.Text("operation") is (ModifierOperator.PLUS or ModifierOperator.MULTIPLY) and var operation
            ? operation
            : throw source.Problem("\"operation\" must be + or *");

    protected override object Fields(string language) =>
        new { priority = Priority, operation = Operation, target = $"{Target}" };
}
