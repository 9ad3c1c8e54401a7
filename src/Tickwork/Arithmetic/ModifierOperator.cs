namespace Tickwork;

/// <summary>The two operations that a modifier category can have.</summary>
public static class ModifierOperator
{
    public const string PLUS = "+";
    public const string MULTIPLY = "*";
}
