namespace Tickwork;

/// <summary>One line of a modifier: what it changes, how, and by how much at each level.</summary>
public interface IModifierData
{
    bool affectAll { get; }
    string? modifiableId { get; }
    string modifierCategoryId { get; }

    /// <summary>Null until the line is registered, and afterwards when its category is unknown.</summary>
    IModifierCategoryData? modifierCategoryData { get; }

    double[] amounts { get; }

    void Init(string? guid, IModifierCategoryData? modifierCategoryData);
    double GetAmount(int index);
}
