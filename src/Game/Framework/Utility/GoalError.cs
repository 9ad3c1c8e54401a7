namespace Game.Framework.Utility;

/// <summary>
/// What the retry dialog of a goal says, already localised. What is left out falls back to the standard words.
/// </summary>
public sealed record GoalError(string? title, string? body);
