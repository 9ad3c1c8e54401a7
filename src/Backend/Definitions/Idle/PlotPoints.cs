using Backend.Definitions.Reading;

namespace Backend.Definitions.Idle;

/// <summary>The scenes of the story that belong to a stage or to an event, each with the moment at which it plays.</summary>
internal sealed class PlotPoints
{
    private readonly List<Scene> _scenes = [];

    /// <summary>Reads the <c>scene</c> elements inside the source.</summary>
    public PlotPoints(Source source)
    {
        foreach (var element in source.Children("scene"))
        {
            var moment = element.Choice<Moment>("at");
            var count = moment is Moment.GoalProgress or Moment.EventProgress ? element.Integer("count") : 0;
            if (_scenes.Exists(other => other.Moment == moment && other.Count == count))
                throw element.Problem("another scene plays at this moment");

            _scenes.Add(new Scene(moment, count, element.Text("script")));
        }
    }

    private enum Moment { StageStart, GoalProgress, EventProgress, BeforeAscension, StageEnd }

    /// <summary>The record as the client reads it. A script has a bundle of its own name.</summary>
    public object Fields => new
    {
        stage_start = Only(Moment.StageStart),
        goal_progress = At(Moment.GoalProgress)
            .Select(scene => new { asset = scene.Script, bundle = scene.Script, goals = scene.Count }),
        event_progress = At(Moment.EventProgress)
            .Select(scene => new { asset = scene.Script, bundle = scene.Script, thresholds = scene.Count }),
        before_ascension = Only(Moment.BeforeAscension),
        stage_end = Only(Moment.StageEnd),
    };

    private IEnumerable<Scene> At(Moment moment) => _scenes.Where(scene => scene.Moment == moment).OrderBy(scene => scene.Count);

    private object? Only(Moment moment) =>
        At(moment).Select(scene => new { asset = scene.Script, bundle = scene.Script }).FirstOrDefault();

    /// <param name="Count">How many goals or thresholds must be reached; 0 at the other moments.</param>
    private sealed record Scene(Moment Moment, int Count, string Script);
}
