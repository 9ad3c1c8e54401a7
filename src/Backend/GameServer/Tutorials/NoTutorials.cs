namespace Backend.GameServer.Tutorials;

/// <summary>Stand-in: the list of tutorials. It is empty, but the client's start-up waits for it.</summary>
internal sealed class NoTutorials : Feature
{
    public override void Map(GameRoutes routes) => routes.Post("tutorial/list", call =>
        call.Tell("tutorials", new { active_ids = Array.Empty<long>(), events = Array.Empty<object>() }));
}
