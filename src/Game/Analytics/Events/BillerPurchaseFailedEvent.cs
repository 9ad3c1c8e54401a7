using Game.Online.Platform;

namespace Game.Analytics;

/// <summary>The store could not sell a product.</summary>
public sealed class BillerPurchaseFailedEvent(string sku, ErrorCode error)
    : CoreEvent("commerce", "purchase_failed", new Dictionary<string, object?> { ["sku"] = sku, ["error"] = error.ToString() });
