using Backend.Definitions.Reading;

namespace Backend.Definitions.Tutorials;

/// <summary>One state of a tutorial. Its attributes are its condition, and its elements are its commands.</summary>
internal sealed class TutorialStateDefinition
{
    private readonly TutorialRecord[] _onEnter;
    private readonly TutorialRecord[] _onRestore;

    public TutorialStateDefinition(Source source, bool isLast)
    {
        Key = source.Key;
        IsForgettable = source.Flag("forgettable");
        Condition = TutorialRecord.Condition(source);
        _onEnter = TutorialRecord.Commands(source);
        _onRestore = source.Child(TutorialRecord.RestoreElement, TutorialRecord.Commands) ?? [];

        // Entering the last state completes the tutorial, and popups would open under the mask.
        if (isLast && _onEnter.Any(command => command.HasMaskWithHole))
            throw source.Problem("the last state cannot force a tap: give its commands mask=\"false\", or add a state");
    }

    public string Key { get; }

    public bool IsForgettable { get; }

    public TutorialRecord Condition { get; }

    public object Record(int order, string language) => new
    {
        state_id = Key,
        order,
        enter_condition = Condition.In(language),
        forgettable = IsForgettable,
        on_enter_commands = _onEnter.Select(command => command.In(language)),
        on_restore_commands = _onRestore.Select(command => command.In(language)),
    };
}
