namespace Tickwork;

/// <summary>A modifier line at its current level, reduced to what the arithmetic needs.</summary>
public readonly record struct ModifierTerm(int Priority, string Operation, double Amount);
