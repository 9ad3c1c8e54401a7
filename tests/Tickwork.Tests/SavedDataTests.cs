/*
 * Checks what is written to disk and what comes back. Files gives a bare serializer on the test's
 * folder, and Text reads what it wrote; Open builds a whole World on the same folder. Opening a
 * second World there plays the part of a restart, with time having passed in between.
 */
namespace Tickwork.Tests;

public sealed class SavedDataTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so no two share a folder.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("tickwork").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory, InlineData(Bus.Queued), InlineData(Bus.Immediate)]
    public void A_world_that_is_opened_again_goes_on_and_pays_the_time_away(Bus bus)
    {
        var before = Open(bus, secondsLater: 0);
        before.Equip(before.Stage.generators[0], 12, automated: true);
        before.Pass(2);
        before.Pass(0.5);

        var after = Open(bus, secondsLater: 22);

        var saved = after.Stage.generators[0].generatorSavedData;
        Assert.Equal((12, 1, true), (saved.generatorUnit, saved.generatorUnitTargetHit, saved.isAutomated));
        // 12 units at 5 gold make 60 per cycle of 2 seconds. One cycle was paid in the first world
        // and ten more fit up to second 22.
        Assert.Equal(11 * 60, after.Money);
        // The ten cycles of the time away do not count towards the goal.
        Assert.Equal(1, after.Stage.activeGoals[0]!.goalSequenceSavedData.progression);
        Assert.Empty(after.Errors);
    }

    [Fact]
    public void Files_hold_exactly_their_keys_with_those_of_the_base_class_first()
    {
        using (var files = Files(new MemoryLog()))
        {
            new UserSavedData("user", files).Save();
            new ContentSavedData(true, [1, 0], 1, "content", files).Save();
            new StageSavedData(true, [new(0, 1, 2, 3)], "stage", files).Save();
            new GeneratorSavedData("generator", files).Save();
            // Neither this record nor the next is told to Save; changing the value is enough to
            // get it written.
            new UpgradeableCurrencySavedData("card", files).SetAmount(2.5);
            new TimedBoostSavedData("boost", files).IncrementDuration(60, 100);
        }

        Assert.Equal("""{"_isNew":true,"_contentId":""}""", Text("user"));
        Assert.Equal("""{"_hasStarted":true,"_playthroughAmounts":[1,0],"_currentStageIndex":1}""", Text("content"));
        Assert.Equal(
            """{"_hasStarted":true,"_goalSequenceSavedData":""" +
            """[{"_slotIndex":0,"_goalIndex":1,"_progression":2,"_dynamicTargetProgression":3}]}""",
            Text("stage"));
        // The negative number is DateTime.MinValue in milliseconds from the Unix epoch, and it
        // must read back as that same instant.
        Assert.Equal(
            """{"_isUnlocked":false,"_generatorUnit":0,"_isAutomated":false,"_generatorUnitTargetHit":0,""" +
            "\"_startProductionTotalMs\":-62135596800000}",
            Text("generator"));
        Assert.Equal("""{"_amount":2.5,"_upgradeLevel":0,"_isUnlocked":true}""", Text("card"));
        Assert.Equal("""{"_isActive":false,"_startTimeTotalMs":0,"_duration":60}""", Text("boost"));

        Assert.True(Files(new MemoryLog()).Deserialize("generator", out GeneratorSavedData? generator));
        Assert.Equal(DateTime.MinValue, generator.startProducingTime);
    }

    [Fact]
    public void A_damaged_file_is_logged_and_the_record_keeps_its_defaults()
    {
        var log = new MemoryLog();
        // The JSON breaks off after the key, so Load has no value to use and must leave the 7 from
        // the constructor.
        File.WriteAllText(Path.Join(_folder, "purse.json"), "{\"_amount\":");
        var purse = new CurrencySavedData(7, "purse", Files(log));

        purse.Load();

        Assert.Equal(7, purse.amount);
        Assert.Single(log.Lines);
    }

    [Fact]
    public void An_id_cannot_lead_out_of_the_folder()
    {
        Files(new MemoryLog()).Serialize("../outside", new CurrencySavedData());

        // GetFiles lists this folder alone, so finding one file shows that it did not land in the
        // parent.
        Assert.Single(Directory.GetFiles(_folder));
    }

    private JsonSerializer Files(MemoryLog log) => new(_folder, new World(Bus.Queued).Timers) { Log = log };

    private string Text(string savedId) => File.ReadAllText(Path.Join(_folder, savedId + ".json"));

    /// <summary>
    /// Time passes before Start, so the saved progress is loaded with the clock already moved on
    /// and the gap counts as time away. The content is authored anew for each world.
    /// </summary>
    private World Open(Bus bus, double secondsLater)
    {
        var world = new World(bus, _folder);
        world.Pass(secondsLater);
        world.Start(new("mill"), [new CollectFromSpecificGeneratorGoalData("collect", null, 100, "mill")]);
        return world;
    }
}
