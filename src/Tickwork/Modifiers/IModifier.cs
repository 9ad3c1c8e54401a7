namespace Tickwork;

/// <summary>A source of bonuses: a set of lines, and the level at which they apply.</summary>
public interface IModifier
{
    bool canBeApplied { get; }

    /// <summary>Which of each line's amounts is in force.</summary>
    int modifierDataIndex { get; }

    IModifierDataCollection modifierDataCollection { get; }
}
