namespace Tickwork;

/// <summary>Lines that make up a stage's ascension power, starting from 0.</summary>
public class AscensionPowerModifierCategoryData : ModifierCategoryData
{
    public AscensionPowerModifierCategoryData() { }
    public AscensionPowerModifierCategoryData(string id, int priority, string operation) : base(id, priority, operation) { }
    public AscensionPowerModifierCategoryData(IModifierCategoryData other) : base(other) { }
}
