namespace Tickwork;

/// <summary>Lines that change the price of a generator's units.</summary>
public class GeneratorUnitCostModifierCategoryData : ModifierCategoryData
{
    public GeneratorUnitCostModifierCategoryData() { }
    public GeneratorUnitCostModifierCategoryData(string id, int priority, string operation) : base(id, priority, operation) { }
    public GeneratorUnitCostModifierCategoryData(IModifierCategoryData other) : base(other) { }
}
