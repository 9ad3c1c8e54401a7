using Backend.Http;

namespace Backend.Platform.Feeds;

/// <summary>Stand-in: the feed of live events. It is empty, but the client subscribes to it at start-up.</summary>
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
