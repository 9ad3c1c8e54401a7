namespace Engine.Authoring;

/// <summary>
/// Lets content files set a field or property, which instantiating an object copies. On a class or struct: all its public
/// fields and settable properties are authored.
/// </summary>
[AttributeUsage(
    AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct,
    Inherited = false)]
public sealed class AuthoredAttribute : Attribute
{
    /// <summary>A file that does not set it is wrong.</summary>
    public bool Required { get; init; }
}
