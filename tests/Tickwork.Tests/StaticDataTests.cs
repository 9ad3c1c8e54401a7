/*
 * Checks how World.Data stores and finds records, and which failed lookups it reports instead of
 * throwing.
 */
namespace Tickwork.Tests;

public sealed class StaticDataTests() : WorldTest(Bus.Queued)
{
    [Fact]
    public void A_record_is_found_by_its_class_and_interfaces_and_the_first_of_an_id_stays()
    {
        var first = new TimedBoostData("rush", [], false);
        var announced = World.Record((StaticDataAddedEvent added) => (added.dataTypes[0], added.ids.Single()));

        World.Data.AddData(first);
        // The repeated id is announced like the first, although its record is not kept.
        World.Data.AddData(new TimedBoostData("rush", [], true));

        Assert.Same(first, World.Data.GetData<TimedBoostData>("rush"));
        Assert.Same(first, World.Data.GetData<IStaticData>("rush"));
        Assert.False(World.Data.HasData<BoostData>("rush"));
        Assert.Equal([(typeof(TimedBoostData), "rush"), (typeof(TimedBoostData), "rush")], announced);
    }

    [Fact]
    public void Lookups_by_id_report_a_miss_and_listings_do_not()
    {
        Assert.Empty(World.Data.GetAllData<RarityData>());
        Assert.Empty(World.Data.GetData<RarityData>(_ => true));
        // With no RarityData stored at all, the report names the type and not the id.
        Assert.Null(World.Data.GetData<RarityData>("rare"));
        // One unknown id makes the whole answer null, although gold exists.
        Assert.Null(World.Data.GetDataForIds<ICurrencyData>([World.Gold, "salt"]));
        // One id against no records: the mismatch is reported, not thrown.
        World.Data.AddDataCollection<RarityData>(["rare"], []);

        AssertReported(
            "Data type: Tickwork.RarityData not found",
            "Data id: salt not found",
            "ids and data Arrays must be the same length");
    }
}
