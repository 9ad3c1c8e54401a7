namespace Game.Framework;

/// <summary>
/// Marks a method of a command provider as a console command: it takes the typed words and returns the answer.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class VexorConsoleCommandAttribute(string[] names, string description, string usage) : Attribute
{
    public VexorConsoleCommandAttribute(string name, string description, string usage) : this([name], description, usage)
    {
    }

    /// <summary>The command and its aliases, in upper case.</summary>
    public string[] Names { get; } = Array.ConvertAll(names, name => name.ToUpperInvariant());

    public string Description { get; } = description;

    public string Usage { get; } = usage;
}
