/*
 * Plays the game from stage to stage through a Climber, to prove that the goals can be met and
 * that no progress is lost on the way. Each stage is begun, played in ever longer visits until it
 * is finished, and left with an ascent. The first test also compares the client's picture with a
 * fresh log-in and restarts the backend before each ascent; the second starts with everything
 * raised to its top level.
 */
using Backend.Definitions;
using Backend.Definitions.Collection;

namespace Backend.Tests;

public sealed class ClimbTests : BackendTest
{
    [Fact]
    public async Task The_whole_climb_can_be_played_through_lost_replies_and_restarts_and_then_begins_its_second_round_again()
    {
        var client = await NewPlayer();
        // The fixed seed makes a failing climb repeatable.
        var climber = new Climber(client, Clock, new Random(7));
        for (var stage = 0; stage < 12; stage++)
        {
            Assert.Equal((stage, false), (client.Content.Int("stage_index"), (bool)client.Content["rerun"]!));
            await climber.BeginStage();
            for (var visit = 0; !climber.CanAscend; visit++)
            {
                // Turns a stage that cannot be finished into a failure that names the goals left,
                // instead of an endless loop.
                Assert.True(visit < 100, $"Stuck in {climber.Stage["title"]} with {string.Join(", ", client.Goals)}");
                await client.RenewToken();
                // The first visit lasts one hour, the second two and so on, so a slow goal gets
                // more time on each try.
                await climber.Play(seconds: 3600 * (visit + 1));
            }

            // Must come before the ascent, while the client's picture still rests on the replies
            // of this stage. The restart then makes the ascent work from what was stored.
            await RequireThatALogInTellsNothingNew(client);
            await Restart();
            await client.Queued("ascend", "score=1000&").Ok();
        }

        // After twelve ascents the index goes back to 6 and not to 0, because only the second
        // round is repeated.
        Assert.Equal((6, 12), (client.Content.Int("stage_index"), client.Content.Int("highest_completed_op")));
        Assert.True((bool)client.Content["rerun"]!);
        Assert.Equal((1, 12), (client.Content.Int("rerun_number"), client.Content.Int("stages_completed")));
        Assert.Equal(15, client.Mirror.All("agent").Count());
    }

    [Fact]
    public async Task Whoever_has_raised_everything_can_still_meet_every_goal_of_both_rounds_and_of_an_encore()
    {
        var catalog = DefinitionCheck.Load(new BackendOptions { DataFolder = "" }.ContentFolder);
        // Builds the text that HeadStart reads: an item whose symbol has "odo" as its second part
        // and whose top level is 10 becomes "odo level 10".
        var everything = catalog.All<Upgradable>().Where(item => item.Operation == catalog.Main)
            .Select(item => $"{item.Symbol.Split('.')[1]} level {item.TopLevel}");
        var client = await NewPlayer(new HeadStart("harbour_kiosk", string.Join(", ", everything)));
        var climber = new Climber(client, Clock, new Random(7));
        // Twelve stages for the two rounds and six more for the encore, which begins again at
        // index 6.
        for (var stage = 0; stage < 18; stage++)
        {
            await climber.BeginStage();
            // Stricter than CanAscend: play goes on until no goal with an archetype is left.
            for (var visit = 0; client.Goals.Exists(goal => goal.Long("archetype_id") != 0); visit++)
            {
                Assert.True(visit < 100, $"Stuck in {climber.Stage["title"]} with {string.Join(", ", client.Goals)}");
                await client.RenewToken();
                await climber.Play(seconds: 3600 * (visit + 1));
            }

            await client.Queued("ascend", "score=1000&").Ok();
        }
    }

    private static async Task RequireThatALogInTellsNothingNew(Client client)
    {
        // Taken before the log-in, so it holds what the replies have told so far. A difference
        // afterwards means that some reply kept a change back.
        var told = Picture();
        await client.LogIn();
        Assert.Equal(told, Picture());

        // Reads the client anew at each call. The items are sorted because their order does not
        // matter, while generators and goals must keep theirs.
        string[] Picture() =>
        [
            .. new[] { "currency", "agent", "material", "generator_upgrade" }.SelectMany(client.Mirror.All)
                .Select(item => $"{item.Id} {item["quantity"]} {item["level"]}").Order(),
            .. client.Generators.Select(generator => generator.ToJsonString()),
            .. client.Goals.Select(goal => $"{goal["archetype_id"]} {goal["goal_index"]} {goal["target_progression"]}"),
            $"{client.Balance} {client.Content["currency_earned"]} {client.Content["pending_unit_target_rewards"]}",
        ];
    }
}
