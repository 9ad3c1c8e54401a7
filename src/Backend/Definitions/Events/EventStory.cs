/*
 * Joins an edition's own scenes with the words shared by the whole event, so that the client gets
 * both in one record.
 */
using Backend.Definitions.Idle;
using Backend.Definitions.Reading;

namespace Backend.Definitions.Events;

/// <summary>The scenes and the announcement of some editions of a recurring event.</summary>
internal sealed class EventStory(Source source, EventTerms terms)
    : Definition(source, "event_story_plotpoints", $"event_story_plotpoints.{source.Key}")
{
    private readonly PlotPoints _scenes = new(source);
    /// <summary>
    /// A story may bring its own announcement; without one, it takes that of the event's terms.
    /// </summary>
    private readonly Localized _announce = source.Has("announce") ? source.Localized("announce") : terms.Announce;

    protected override object Fields(string language) => new
    {
        plotpoints = _scenes.Fields,
        name = terms.Name[language],
        gold_name = terms.Currency.Name[language],
        announce = _announce[language],
        description = terms.Description[language],
    };
}
