/*
 * Holds one line's target and amounts, and receives its identity and its category through Init
 * when ModifierManager registers the modifier that carries it.
 */
namespace Tickwork;

/// <summary>A modifier line. Two are the same line when they got the same id at registration.</summary>
public class ModifierData(bool affectAll, string? modifiableId, string modifierCategoryId, double[] amounts)
    : IModifierData, IEquatable<IModifierData>
{
    /// <summary>
    /// Empty until Init, so lines that are not registered yet compare as equal to one another.
    /// </summary>
    private string _guid = "";

    public virtual bool affectAll { get; } = affectAll;
    public virtual string? modifiableId { get; } = modifiableId;
    public virtual string modifierCategoryId { get; } = modifierCategoryId;
    public virtual IModifierCategoryData? modifierCategoryData { get; protected set; }
    public virtual double[] amounts { get; } = amounts;

    /// <summary>
    /// Runs again at each registration and replaces the id, which changes the hash code too; a line
    /// must not sit in a hashed collection across that call.
    /// </summary>
    public virtual void Init(string? guid, IModifierCategoryData? modifierCategoryData) =>
        (_guid, this.modifierCategoryData) = (guid ?? "", modifierCategoryData);

    public virtual double GetAmount(int index) => ModifierMath.AmountAt(amounts, index);

    public bool Equals(IModifierData? other) => other is ModifierData line && line._guid == _guid;

    public override bool Equals(object? obj) => Equals(obj as IModifierData);

    public override int GetHashCode() => _guid.Length == 0 ? 0 : _guid.GetHashCode();
}
