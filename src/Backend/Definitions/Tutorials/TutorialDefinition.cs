using Backend.Definitions.Reading;

namespace Backend.Definitions.Tutorials;

/// <summary>A tutorial: states that the client enters in order, each on an event and with its commands.</summary>
internal sealed class TutorialDefinition : Definition
{
    private readonly string? _group;
    private readonly Skipping? _skip;

    public TutorialDefinition(Source source) : base(source, "tutorial_archetype", $"tutorial.{source.Key}")
    {
        Key = source.Key;
        _group = source.Optional("group");
        _skip = source.Child("skip", skip => new Skipping(TutorialRecord.Condition(skip), TutorialRecord.Commands(skip)));
        var states = source.Children("state", atLeast: 1);
        States = [.. states.Select((state, index) => new TutorialStateDefinition(state, isLast: index == states.Length - 1))];
        if (States.DistinctBy(state => state.Key).Count() < States.Count)
            throw source.Problem("two of its states have the same id");

        RequireTimeToRunAgain(States.SelectMany(state => state.OnEnter));
        RequireTimeToRunAgain(_skip?.Commands ?? []);
    }

    /// <summary>The name under which the client reports progress.</summary>
    public string Key { get; }

    public IReadOnlyList<TutorialStateDefinition> States { get; }

    /// <summary>Whether it runs anew at every start, because none of its states is saved.</summary>
    public bool IsRepeated => States.All(state => state.IsForgettable);

    /// <summary>The position of a state; -1 if there is none of that id.</summary>
    public int IndexOf(string? state) => States.Select(each => each.Key).ToList().IndexOf(state!);

    protected override object Fields(string language) => new
    {
        symbol = Key,
        group = _group,
        skip_condition = _skip?.Condition.In(language),
        states = States.Select((state, order) => state.Record(order, language)),
        skip_commands = (_skip?.Commands ?? []).Select(command => command.In(language)),
    };

    /// <summary>Refuses commands that would leave the game paused for good.</summary>
    private static void RequireTimeToRunAgain(IEnumerable<TutorialRecord> commands)
    {
        TutorialRecord? pause = null;
        foreach (var command in commands)
        {
            if (command.Pauses is { } pauses)
                pause = pauses ? command : null;
            else if (pause is not null && TutorialVocabulary.NeedTime.Contains(command.Command))
                throw command.Problem("this would never end, because <pause> has stopped time");
        }

        if (pause is not null)
            throw pause.Problem("no later <pause pause=\"false\"/> lets time run again");
    }

    private sealed record Skipping(TutorialRecord Condition, TutorialRecord[] Commands);
}
