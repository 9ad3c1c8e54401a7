using Backend.Http;

namespace Backend.Platform.Feeds;

/// <summary>Stands in until live events are defined: the client subscribes to this feed at start-up.</summary>
internal static class NoLiveEvents
{
    private const string Root = "/object/event-players/{player}";

    public static void Map(PlatformRoutes routes)
    {
        routes.Get(Root, _ => new { running = Array.Empty<object>(), done = Array.Empty<object>() });
        routes.Post($"{Root}/claim", call =>
            throw Refusal.NotFound($"There is no event {Refusal.Quote(call.Request.Query.Text("eventId"))}."));
    }
}
