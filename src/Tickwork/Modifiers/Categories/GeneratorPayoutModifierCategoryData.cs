namespace Tickwork;

/// <summary>Lines that change what a generator pays per cycle.</summary>
public class GeneratorPayoutModifierCategoryData : ModifierCategoryData
{
    public GeneratorPayoutModifierCategoryData() { }
    public GeneratorPayoutModifierCategoryData(string id, int priority, string operation) : base(id, priority, operation) { }
    public GeneratorPayoutModifierCategoryData(IModifierCategoryData other) : base(other) { }
}
