namespace Backend.GameServer.Requests;

/// <summary>Stands in until tutorials are defined: the client's start-up waits for this list, even for an empty one.</summary>
internal static class NoTutorials
{
    public static void Map(GameRoutes routes) => routes.Post("tutorial/list", call =>
        call.Tell("tutorials", new { active_ids = Array.Empty<long>(), events = Array.Empty<object>() }));
}
