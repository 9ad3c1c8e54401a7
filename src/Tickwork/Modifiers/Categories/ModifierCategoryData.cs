/*
 * Applies an amount to a value by the category's operation symbol, and bases both equality and
 * hash code on the id, so that equal categories also meet in hashed collections.
 */
namespace Tickwork;

/// <summary>A category of modifier lines. Two with the same id are the same.</summary>
public abstract class ModifierCategoryData(string id, int priority, string operation)
    : IModifierCategoryData, IEquatable<IModifierCategoryData>
{
    /// <summary>
    /// Takes an id from FreshId, since a fixed default would make all categories built this way
    /// equal.
    /// </summary>
    protected ModifierCategoryData() : this(FreshId.Next(), 0, "") { }

    protected ModifierCategoryData(IModifierCategoryData other) : this(other.id, other.priority, other.operation) { }

    public virtual string id { get; } = id;
    public virtual int priority { get; } = priority;
    public virtual string operation { get; } = operation;
    public virtual bool isContentSpecific => false;

    /// <summary>
    /// An unknown symbol makes Raise return null; the throw then comes before the assignment, so
    /// the value stays as it was and ModifierManager can report the line and go on.
    /// </summary>
    public virtual void Apply(double modifierAmount, ref double modifiedValue) =>
        modifiedValue = ModifierMath.Raise(modifiedValue, operation, modifierAmount)
            ?? throw new DataNotFoundException($"Invalid symbol [{operation}] found for the ModifierCategoryData {id}.");

    public bool Equals(IModifierCategoryData? other) => id == other?.id;

    public override bool Equals(object? obj) => Equals(obj as IModifierCategoryData);

    public override int GetHashCode() => id.GetHashCode();
}
