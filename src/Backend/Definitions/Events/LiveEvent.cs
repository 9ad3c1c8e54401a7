using Backend.Definitions.Idle;
using Backend.Definitions.Reading;

namespace Backend.Definitions.Events;

/// <summary>A prize, and the score that earns it.</summary>
internal sealed record Threshold(double Score, Reward Reward);

/// <summary>What both kinds of events have: the operation that is played, and the prizes for its score.</summary>
internal abstract class LiveEvent
{
    protected LiveEvent(Source source)
    {
        Key = source.Key;
        Operation = source.Reference<OperationDefinition>("operation");
        Terms = Operation.Event ?? throw source.Problem("its \"operation\" has no <event>");
        Duration = source.Integer("duration");
        Thresholds =
        [
            .. source.Children("threshold", atLeast: 1)
                .Select(threshold => new Threshold(threshold.Number("score"), threshold.Reward("reward"))),
        ];

        if (Thresholds.Zip(Thresholds.Skip(1)).Any(pair => pair.First.Score >= pair.Second.Score))
            throw source.Problem("the scores of <threshold> must rise");
        if (source.Catalog.All<LiveEvent>().Any(other => other.Operation == Operation))
            throw source.Problem("another event has this \"operation\" already");
        RequireLasting(source, Thresholds.Select(threshold => threshold.Reward));
    }

    public string Key { get; }

    public OperationDefinition Operation { get; }

    public EventTerms Terms { get; }

    /// <summary>The length in seconds.</summary>
    public int Duration { get; }

    public IReadOnlyList<Threshold> Thresholds { get; }

    public IEnumerable<Reward> PrizesFor(double score) =>
        Thresholds.Where(threshold => score >= threshold.Score).Select(threshold => threshold.Reward);

    /// <summary>Prizes are paid as the event's own things are taken away, so none may be one of those.</summary>
    protected void RequireLasting(Source source, IEnumerable<Reward> prizes)
    {
        if (prizes.FirstOrDefault(prize => prize.Resource == Terms.Currency || Operation.Holds(prize.Resource)) is { } lost)
            throw source.Problem($"the prize {lost.Resource.Symbol} would not outlast the event");
    }
}
