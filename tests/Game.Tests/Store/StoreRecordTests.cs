using Engine.Drawing;
using Game.Online.Platform.Payments;
using Game.Serialization;
using Game.Store;

namespace Game.Tests.Store;

/// <summary>What the market reads out of the texts and records that reach it.</summary>
public sealed class StoreRecordTests : TestGame
{
    [Theory]
    [InlineData("5:1:till:0:Declined", "The till has declined the payment. Nothing was charged.")]
    [InlineData("0:3:payments", "0:3:payments")]
    [InlineData("400:3:payments:12:Boom", "400:3:payments:12:Boom")]
    [InlineData("Purchase Cancelled", "Purchase Cancelled")]
    public void A_failed_purchase_is_told_in_words_where_its_code_is_known(string error, string expected) =>
        Assert.Equal(expected, PurchaseErrorHandler.HandlePurchaseError(error));

    [Theory]
    [InlineData("badge_shop_deal_icon", " BLUE ", "deal, blue")]
    [InlineData("badge_shop_deal_icon", "green", "banner, green")]
    [InlineData("Badge_Shop_Deal_Icon", "blue", "banner, blue")]
    [InlineData("badge_shop_deal_icon", "mauve", "default")]
    public void A_badge_takes_the_colour_of_its_kind_or_of_the_banner(string kind, string color, string expected)
    {
        var materials = new Dictionary<string, Material>();
        var pack = new CurrencyPackDisplay
        {
            defaultBadgeColor = Named("default"),
            badgeColorData =
            [
                Row(BadgeData.BADGE_PREFAB_NAME.badge_shop_item_banner, BadgeData.BADGE_MAT_COLOR.blue, "banner, blue"),
                Row(BadgeData.BADGE_PREFAB_NAME.badge_shop_deal_icon, BadgeData.BADGE_MAT_COLOR.blue, "deal, blue"),
                Row(BadgeData.BADGE_PREFAB_NAME.badge_shop_item_banner, BadgeData.BADGE_MAT_COLOR.green, "banner, green"),
            ],
        };
        var badge = new BadgeData(new PlayerListingView
        {
            clientDataList = [new("badgeEnabled", " TRUE "), new("badgePrefabName", kind), new("badgeColor", color)],
        });

        Assert.True(badge.enabled);
        Assert.Same(materials[expected], pack.GetBadgeColorMat(badge));

        Material Named(string name) => materials[name] = new Material();

        BadgeColorData Row(BadgeData.BADGE_PREFAB_NAME kind, BadgeData.BADGE_MAT_COLOR color, string name) =>
            new() { prefabName = kind, color = color, material = Named(name) };
    }

    [Fact]
    public void Odds_are_read_by_their_types_also_in_nested_tables()
    {
        const string Reply = """
            {"drop_rates": [
                {"type": 2, "chance": 0.5, "sub_table": [{"type": 4, "category": "COLLECTOR", "rarity": 3}, {"type": 3}]},
                {"type": 5, "coefficient": 0.02, "min_quantity": 5, "max_quantity": 10, "display_max_only": true},
                {"type": 9}, {}]}
            """;
        var table = new DropRateTable();

        JsonSerializable.Deserialize(table, (IDictionary<string, object?>)Json.Deserialize(Reply)!);

        var choice = Assert.IsType<DropRateTable.LootEntry>(table.entries[0]);
        var patches = Assert.IsType<DropRateTable.ContextualLootEntry>(choice.subTable[0]);
        var share = Assert.IsType<DropRateTable.IdleCurrencyGrantEntry>(table.entries[1]);
        Assert.Equal((DropRateTable.ContextualLootCategory.Collector, 3), (patches.category, patches.rarity));
        Assert.IsType<DropRateTable.IdleCurrencySpecificEntry>(choice.subTable[1]);
        Assert.Equal((0.02f, -1, 10), (share.coeffecient, share.minQuantity, share.maxQuantity));
        Assert.All(table.entries[2..], unknown => Assert.IsType<DropRateTable.BaseEntry>(unknown));
    }
}
