using Backend.Definitions.Collection;
using Backend.Definitions.Idle;
using Backend.Definitions.Reading;

namespace Backend.Definitions.Market;

/// <summary>
/// Something on sale: what it gives, how it is paid, and when and how often it can be bought. Times are seconds.
/// </summary>
internal sealed class ListingDefinition
{
    public ListingDefinition(Source source, string marketKey, string storeKey)
    {
        Origin = source.Origin;
        Symbol = $"listing.{marketKey}.{source.Key}";
        Title = source.Localized("title");
        Description = source.Has("description") ? source.Localized("description") : null;
        Images = source.Has("picture") ? [Art.ListingImages(source.Text("picture"), source.Optional("foreground"))] : [];
        ClientData = [.. source.Children("data").Select(ReadDatum)];

        Gate = new Gate(source);
        Editions =
            source.Has("gives") ? [new Edition(source)] : [.. source.Children("edition", 1).Select(each => new Edition(each))];
        Instead = source.Has("instead") ? Goods.Read(source, "instead") : null;

        Price = source.Has("price") ? Goods.Read(source, "price") : null;
        Sku = source.Optional("sku");
        Coupons = source.Has("coupons") ? source.Integer("coupons") : 0;

        Limit = source.Has("limit") ? source.Integer("limit") : null;
        Lasts = source.Has("lasts") ? source.Integer("lasts") : null;
        HasCooldown = source.Has("cooldown");
        Pause = HasCooldown ? new Wait(source, "cooldown") : source.Has("again_after") ? new Wait(source, "again_after") : null;

        if (Fault(storeKey) is { } fault)
            throw source.Problem(fault);
    }

    /// <summary>The file and line where it is written.</summary>
    public string Origin { get; }

    public string Symbol { get; }

    public Localized Title { get; }

    public Localized? Description { get; }

    /// <summary>The pictures, as the client reads them.</summary>
    public object[] Images { get; }

    /// <summary>Named texts that only the client understands, each by language.</summary>
    public IReadOnlyList<(string Name, Func<string, string> Value)> ClientData { get; }

    public Gate Gate { get; }

    /// <summary>The editions: one that holds everywhere, or one for each stage in which it is offered.</summary>
    public IReadOnlyList<Edition> Editions { get; }

    /// <summary>Takes the place of a costume that the player has already.</summary>
    public Goods? Instead { get; }

    /// <summary>Null for a listing that is paid at the till or with coupons.</summary>
    public Goods? Price { get; }

    public string? Sku { get; }

    public int Coupons { get; }

    /// <summary>How often it can be bought; for an edition of one stage, how often in each lap.</summary>
    public int? Limit { get; }

    /// <summary>How long it stays on sale once it has opened; an automation offer, once its generator has been bought.</summary>
    public int? Lasts { get; }

    /// <summary>How long after a purchase it cannot be bought.</summary>
    public Wait? Pause { get; }

    /// <summary>Whether the client shows it during its pause, with a timer. Others are left out of the view meanwhile.</summary>
    public bool HasCooldown { get; }

    private static (string, Func<string, string>) ReadDatum(Source datum)
    {
        var text = datum.Has("text") ? datum.Localized("text") : null;
        var value = text is null ? datum.Text("value") : null;
        return (datum.Text("name"), language => value ?? text![language]);
    }

    private string? Fault(string storeKey)
    {
        var goods = Editions.SelectMany(edition => edition.Goods).ToList();
        if (new[] { Price is not null, Sku is not null, Coupons > 0 }.Count(isSet => isSet) != 1)
            return "it needs exactly one of \"price\", \"sku\" and \"coupons\"";
        if (Price is { Resource: not CurrencyDefinition })
            return "\"price\" must be in a currency";
        if (goods.Exists(each => each.Amount.Least == 0))
            return "it gives 0 of something";
        if ((Sku is not null || Price is { Amount.Least: 0 }) && Pause is null && Limit is null)
            return "it costs nothing, so it needs \"limit\", \"cooldown\" or \"again_after\"";
        if (HasCooldown && (storeKey != "loot_boxes" || Price is not { Amount.Least: 0 }))
            return "the client shows a listing with a \"cooldown\" as a free loot box; use \"again_after\"";
        if (goods.Exists(each => each.Resource is TimeSkipDefinition) != (storeKey == "time_skips"))
            return "time skips stand in the store \"time_skips\", and nothing else does";
        if (storeKey == "loot_boxes"
            && (Images is [] || Editions.Any(edition => edition.Goods is not [{ Resource: ParcelDefinition }])))
            return "in the store \"loot_boxes\" it needs a \"picture\", and must give one kind of parcel";
        if (Editions.Any(edition => edition.Automates is not null != (storeKey == "automation_offers")))
            return "each <edition> in the store \"automation_offers\" needs \"automates\", and no other may have it";
        if (storeKey == "automation_offers" && Lasts is null)
            return "an automation offer needs \"lasts\"";

        return null;
    }

    /// <summary>What a listing gives: everywhere, or in one stage.</summary>
    internal sealed class Edition
    {
        public Edition(Source source)
        {
            Goods = Market.Goods.ReadAll(source, "gives");
            if (source.Name != "edition")
                return;

            Stage = source.Reference<StageDefinition>("in");
            Gate = new Gate(source);
            Automates = source.Has("automates") ? source.Reference<GeneratorDefinition>("automates") : null;
            if (Automates is not null && Stage.Rooms.All(room => room.Generator != Automates))
                throw source.Problem($"{Stage.Symbol} has no room with {Automates.Symbol}");
        }

        public Goods[] Goods { get; }

        public StageDefinition? Stage { get; }

        /// <summary>Opens anew in each lap.</summary>
        public Gate? Gate { get; }

        /// <summary>The offer goes with this generator, and ends when that is automated.</summary>
        public GeneratorDefinition? Automates { get; }
    }
}
