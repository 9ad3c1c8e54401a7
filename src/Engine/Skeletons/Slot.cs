namespace Engine.Skeletons;

/// <summary>
/// Groups that each hold the same choice of drawings, of which one is seen: in the group "eye", the choice "shut" is "eye_shut".
/// The first choice is seen unless another is asked for.
/// </summary>
public sealed record Slot(string Name, IReadOnlyList<string> Groups, IReadOnlyList<string> Choices)
{
    /// <summary>The choice that the drawing with this id stands for, if any.</summary>
    internal string? ChoiceOf(string? id) => Choices.FirstOrDefault(choice => Groups.Any(group => id == $"{group}_{choice}"));
}
