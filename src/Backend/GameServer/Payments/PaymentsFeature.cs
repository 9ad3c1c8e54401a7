using Backend.Platform;

namespace Backend.GameServer.Payments;

/// <summary>Stand-in: the catalogue of the till, which is empty.</summary>
internal static class PaymentsFeature
{
    public static void Map(PlatformRoutes routes)
    {
        routes.Get("/basic/commerce/skus", _ => new { skus = new object() });
        routes.Get("/till/unconfirmed", _ => new { sales = Array.Empty<object>() });
    }
}
