using Backend.Definitions.Reading;

namespace Backend.Definitions.Tutorials;

/// <summary>One state of a tutorial. Its attributes are its condition, and its elements are its commands.</summary>
internal sealed class TutorialStateDefinition
{
    private readonly TutorialRecord[] _onRestore;

    public TutorialStateDefinition(Source source, bool isLast)
    {
        Key = source.Key;
        IsForgettable = source.Flag("forgettable");
        Condition = TutorialRecord.Condition(source);
        OnEnter = TutorialRecord.Commands(source);
        _onRestore = source.Child(TutorialRecord.RestoreElement, TutorialRecord.Commands) ?? [];

        // Entering the last state completes the tutorial, and popups would open under the mask.
        if (isLast && OnEnter.Any(command => command.HasMaskWithHole))
            throw source.Problem("the last state cannot force a tap: give its commands mask=\"false\", or add a state");

        if (isLast && OnEnter is [.., { Command: "mask_until_next" } mask])
            throw mask.Problem("nothing follows the last state, so the screen would stay masked");
    }

    public string Key { get; }

    public bool IsForgettable { get; }

    public TutorialRecord Condition { get; }

    public TutorialRecord[] OnEnter { get; }

    public object Record(int order, string language) => new
    {
        state_id = Key,
        order,
        enter_condition = Condition.In(language),
        forgettable = IsForgettable,
        on_enter_commands = OnEnter.Select(command => command.In(language)),
        on_restore_commands = _onRestore.Select(command => command.In(language)),
    };
}
