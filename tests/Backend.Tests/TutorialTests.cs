/*
 * Tests how tutorial progress is saved and listed, which scripts the definition check refuses, and
 * which definitions are sent to a client. Progress is written through tutorial/set_state and read
 * back through tutorial/list. The check runs directly on edited content, without a player.
 */
namespace Backend.Tests;

public sealed class TutorialTests : BackendTest
{
    private const string First = "first_machine";

    /// <summary>The saved state is null if the tutorial is not listed, and empty if it is listed without progress.</summary>
    [Theory]
    [InlineData(First, "build", "build")]
    [InlineData(First, "collect build", "collect")]
    [InlineData(First, "claim", null)]
    [InlineData(First, "completed build", null)]
    [InlineData(First, "completed reset", "")]
    [InlineData("guild_tab", "completed", "")]
    public async Task The_list_has_what_is_not_completed_with_its_furthest_state(string symbol, string sent, string? saved)
    {
        var client = await NewPlayer();
        // The states are sent one at a time, in the order written. Sending collect and then build
        // must leave collect, so an earlier state that arrives late does not undo progress; reset
        // after completed lists the tutorial again without any.
        foreach (var state in sent.Split(' '))
            await client.Post("tutorial/set_state/", $"symbol={symbol}&state={state}&").Ok();

        var reply = await client.Post("tutorial/list/", "").Ok();

        var id = (await client.Lookup($"tutorial.{symbol}")).Id;
        var isListed = reply.Single("tutorials").List("active_ids").Any(listed => (long)listed == id);
        // Tells three outcomes apart: not listed gives null, listed without a progress record
        // gives an empty string, and otherwise the saved state is given. More than one progress
        // record throws.
        Assert.Equal(saved, isListed ? reply.All("tutorial_progress").SingleOrDefault()?.Text("state") ?? "" : null);
    }

    /// <summary>
    /// The first form has an unknown state of a known tutorial, the second an unknown tutorial with
    /// a known state.
    /// </summary>
    [Theory]
    [InlineData("symbol=first_machine&state=nowhere&")]
    [InlineData("symbol=wick&state=completed&")]
    public async Task Only_known_tutorials_and_states_are_saved(string form) =>
        await (await NewPlayer()).Post("tutorial/set_state/", form).Refused(400);

    /// <summary>
    /// Each problem is only the beginning of the expected message. In the second case a command
    /// does end the pause, but it stands behind a sleep that would never finish.
    /// </summary>
    [Theory]
    [InlineData("<pause/>", "<pause>: no later")]
    [InlineData("""<pause/><sleep seconds="1"/><pause pause="false"/>""", "<sleep>: this would never end")]
    [InlineData("<mask_until_next/>", "<mask_until_next>: nothing follows")]
    [InlineData("""<next_shop_focus store_key="parcels"/>""", "<next_shop_focus>: \"store_key\" must be one of")]
    [InlineData("""<next_shop_focus store_key="shards" listing="free"/>""", "<next_shop_focus>: \"listing\" must be one of")]
    [InlineData("""<override_store key="shards" store="store.nowhere"/>""", "<override_store>: \"store\" must be one of")]
    public void The_check_refuses_a_wrong_store_and_what_would_lock_the_screen(string commands, string problem)
    {
        var tutorial = $"""<tutorial id="test"><state id="only" event="game_started">{commands}</state></tutorial>""";
        var content = EditedContent("1_kiosk.xml", "<definitions>", $"<definitions>{tutorial}");

        Assert.StartsWith($"tutorials/1_kiosk.xml:2: {problem}", Assert.Single(Definitions.DefinitionCheck.Run(content)));
    }

    [Fact]
    public async Task Definitions_come_in_the_players_language_unless_the_client_holds_them()
    {
        var client = await NewPlayer("DE");
        var all = (await client.Post("tutorial/list/", "").Ok()).Single("resource_cache").List("resources");
        Assert.Contains("Willkommen", all[0].ToJsonString());

        // Only the first definition is declared as held, with its version, so all the others must
        // come again in the same order.
        var again = await client.Post("tutorial/list/", $"ids[]={all[0].Id}&versions[]={all[0].Text("version")}&").Ok();

        var resent = again.Single("resource_cache").List("resources");
        Assert.Equal(all.Skip(1).Select(sent => sent.Id), resent.Select(sent => sent.Id));
    }
}
