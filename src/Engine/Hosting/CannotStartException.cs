namespace Engine.Hosting;

/// <summary>Something is missing without which the program cannot run. The message is one sentence, for the player.</summary>
public sealed class CannotStartException(string message) : Exception(message)
{
    /// <summary>The folder for the user's data, if that is what cannot be used.</summary>
    public string? Folder { get; init; }
}
