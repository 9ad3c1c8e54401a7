using Game.IdleScreen;
using Game.Live;
using Game.Online.Platform;
using Game.Shell;
using Microsoft.Data.Sqlite;
using Play.Tests.Tutorials;

namespace Play.Tests.Shell;

/// <summary>Plays a save of the first version, which knew neither tutorials nor scenes, in the whole game.</summary>
public sealed class OldSaveTests : TutoredGame
{
    private static readonly DateTimeOffset NextMorning = DateTimeOffset.FromUnixTimeSeconds(1_800_050_000);

    [Fact]
    public void A_save_of_the_first_version_goes_on_in_its_building_with_all_that_it_had()
    {
        PutSaveInPlace("format-0.sql");
        Session.TellStory(true);
        Session.Boot();
        AwaitStart();

        Await<ReentryPopupPanel>();
        Look("old-save-welcome");
        GoHome();
        for (var second = 0; second < 10; second++)
        {
            Host.Run(1, Stride);
            Assert.True(Panels.IsPanelHighestShown(Screen));

            // A member can be promoted, and that version has not told of the guild.
            Assert.True(Speech.Length == 0 || Speech.StartsWith("Remember those patches", StringComparison.Ordinal), Speech);
        }
        Look("old-save");

        var (owner, operation) = (Game.Account.Character.GetFirst()!, Simulation.ServerContent);
        var display = Panels.FindPanelIfExists<MainHUDPanel>()!;
        Assert.Null(Panels.FindPanelIfExists<PlotPointPanel>());
        Assert.Equal((true, false), (display.collectionToggle.IsRunning, display.generatorUpgradesToggle.IsRunning));
        Assert.Equal([9, 835], owner.wallet.Select(currency => currency.quantity).Where(held => held > 0).Order());
        Assert.Equal([1, 2], owner.materials.Select(material => material.quantity).Order());
        Assert.Equal([0, 0, 3, 8, 8, 8, 11, 11, 24], owner.collection.Select(agent => agent.quantity).Order());
        Assert.Equal((2, 2), (operation.currentStageIndex, operation.PendingUnitTargetRewards));
        Assert.Equal(
            ["idle_goal.clock_row.1.4", "idle_goal.clock_row.2.3", "idle_goal.clock_row.3.3"],
            operation.Goals.Select(goal => goal.Archetype?.TickworkId));
        Assert.Equal(
            [36, 18, 0, 0, 0, 0], Simulation.CurrentStage!.generators.Select(each => each.generatorSavedData.generatorUnit));
        Assert.True(operation.ServerCurrencyAmount > 2_093_029 + 2500);
    }

    private void PutSaveInPlace(string script)
    {
        StopBackend();
        Array.ForEach(Directory.GetFiles(ServerFolder), File.Delete);
        using (var database = new SqliteConnection($"Data Source={ServerFolder}/backend.db;Pooling=false;Foreign Keys=false"))
        {
            database.Open();
            new SqliteCommand(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Saves", script)), database)
                .ExecuteNonQuery();
        }

        Host.Clock.Shift(NextMorning - Host.Clock.GetUtcNow());
        StartBackend();
        PlatformService.RecoverToken = Server.KeyToLastAccount;
    }
}
