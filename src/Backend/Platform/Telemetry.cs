namespace Backend.Platform;

/// <summary>What a client reports about itself and its device. It is acknowledged and not kept.</summary>
internal static class Telemetry
{
    public static void Map(PlatformRoutes routes)
    {
        // Analytics are sent from the first second on, before anybody has signed in.
        routes.Anonymous.PostAnew("/report/custom_batch/{cid}/{pid}/{sender}", Drop);
        routes.Post("/basic/push/register", Drop);
    }

    private static void Drop(PlatformCall call)
    {
    }
}
