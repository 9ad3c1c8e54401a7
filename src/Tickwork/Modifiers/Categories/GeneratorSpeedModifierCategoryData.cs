/*
 * Shortens a cycle through ModifierMath.Shorten in place of the base's Raise, and lifts a result
 * that is too low to ModifierMath.ShortestCycle.
 */
namespace Tickwork;

/// <summary>Lines that make a generator faster: "+" takes seconds off its cycle and "*" divides it.</summary>
public class GeneratorSpeedModifierCategoryData : ModifierCategoryData
{
    public GeneratorSpeedModifierCategoryData() { }
    public GeneratorSpeedModifierCategoryData(string id, int priority, string operation) : base(id, priority, operation) { }
    public GeneratorSpeedModifierCategoryData(IModifierCategoryData other) : base(other) { }

    public ISimulationLog Log { get; init; } = TraceLog.Instance;

    public override void Apply(double modifierAmount, ref double modifiedValue)
    {
        modifiedValue = ModifierMath.Shorten(modifiedValue, operation, modifierAmount);
        // Checked after each line, so the next line starts from the lifted value and not from one
        // below the minimum.
        if (modifiedValue < ModifierMath.ShortestCycle)
        {
            // Logged before the value is replaced, so the message shows the one that was refused.
            Log.Warning($"GeneratorSpeedModifierCategoryData: {id} is attempting to modify the speed: {modifiedValue} " +
                $"to be lower than the minimum generator speed: {ModifierMath.ShortestCycle}");
            modifiedValue = ModifierMath.ShortestCycle;
        }
    }
}
