using System.Text.Json.Serialization;
using Game.Online.Platform.Inventory;

namespace Game.Online.Platform.Payments;

/// <summary>What a listing sells, and for what.</summary>
public sealed class PlayerOfferView
{
    public string symbol = "";
    public List<string> titles = [];
    public List<string> descriptions = [];
    public List<OfferImages> images = [];
    public List<Obtain> obtain = [];
    public List<ObtainCurrency> obtainCurrency = [];
    public List<ObtainItem> obtainItems = [];
    public Price price = new();

    /// <summary>The price in coupons. Above 0, it holds whatever the other price says.</summary>
    public int coupons;
}

/// <summary>An amount of a game currency, or a product of the device's store.</summary>
public sealed class Price
{
    public const string Sku = "sku";
    public const string InGameCurrency = "in_game_currency";

    public string type = "";

    /// <summary>The name of the product, or the symbol of the currency.</summary>
    public string symbol = "";

    public int amount;

    /// <summary>How much dearer each purchase makes the next.</summary>
    public int step;

    [JsonIgnore]
    public bool IsFree => amount == 0;

    /// <summary>The price tag of the device's store; empty while that does not know the product.</summary>
    public string GetLocalizedText() =>
        ServiceManager.Resolve<PlatformService>().PaymentDelegate?.GetLocalizedPrice(symbol) ?? "";
}

public sealed record OfferImages(ImageRef? small = null, ImageRef? medium = null, ImageRef? large = null);

/// <summary>How the platform names a picture.</summary>
public sealed record ImageRef(string? file = null, string? atlas_info = null);

/// <summary>So many of the definition whose full symbol is <paramref name="spec"/>.</summary>
public sealed record Obtain(string ent = "", string spec = "", int count = 0);

public sealed record ObtainCurrency(string symbol = "", int amount = 0);

public sealed class ObtainItem
{
    public string contentId = "";
    public List<ItemProperty> properties = [];
}
