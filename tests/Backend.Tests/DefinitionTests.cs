/*
 * Checks the game's definition files in three ways. Most cases change one piece of text in a copy
 * of the content and compare the first problem that the check reports, down to file and line.
 * Others load the unchanged content and test that the goals, prices and visitors fit together. The
 * rest start a backend and ask it for definitions as a client does, including after a restart with
 * edited content.
 */
using Backend.Definitions;
using Backend.Definitions.Collection;
using Backend.Definitions.Idle;

namespace Backend.Tests;

public sealed class DefinitionTests : BackendTest
{
    private const string Kiosk = "01_harbour_kiosk.xml";
    private const string Lessons = "1_kiosk.xml";

    /// <summary>
    /// Loads and checks the definitions anew on each access, so a test that compares objects should
    /// take them from one catalog.
    /// </summary>
    private static Catalog Shipped => DefinitionCheck.Load(new BackendOptions { DataFolder = "" }.ContentFolder);

    [Theory]
    [InlineData(Kiosk, "moth_jar", "moth_jam", $"{Kiosk}:3: <room>: \"generator\" names \"moth_jam\"")]
    [InlineData(Kiosk, "automate_needs=", "automate_need=", $"{Kiosk}:3: <room>: \"automate_need\" means nothing here")]
    [InlineData(Kiosk, "cycle=\"2\"", "cycle=\"0\"", "\"cycle\" must be a number above 0")]
    [InlineData(Kiosk, "cycle=\"2\"", "cycle=2", $"{Kiosk}:3: ")]
    [InlineData(Kiosk, "title.de=", "title.fr=", "\"title.de\" is missing")]
    [InlineData(Kiosk, "<automate_specific_generator", "<complete_missions", "must be one of automate_generators")]
    [InlineData(Kiosk, "<fight score=\"150\"", "<fihgt score=\"150\"", "<fihgt>: this means nothing inside <stage>")]
    [InlineData(Kiosk, "at=\"before_ascension\"", "at=\"goal_progress\" count=\"3\"", "another scene plays at this moment")]
    [InlineData(Kiosk, "reward=\"5 brass\"", "reward=\"brass\"", "must be amounts like")]
    [InlineData(Kiosk, "reward=\"5 brass\"", "reward=\"5 brasss\"", "\"brasss\", but no currency, material, agent or other reward")]
    [InlineData(Kiosk, "id=\"1.2\"", "id=\"1.1\"", $"{Kiosk}:17: the symbol idle_goal.harbour_kiosk.1.1 is already taken")]
    [InlineData(Kiosk, "goals_required=\"11\"", "goals_required=\"26\"", "more than there are goals")]
    [InlineData(Kiosk, "start_currency=\"300\"", "start_currency=\"99\"", "does not pay for the first room")]
    [InlineData(Kiosk, "automate_needs=\"wick\"", "automate_needs=\"wick 11\"", "a level that the agent cannot reach")]
    [InlineData(Kiosk, "reward=\"1 wick\"", "reward=\"1 brass\"", $"{Kiosk}:17: this goal cannot be met")]
    [InlineData(Kiosk, "target=\"tide_wheel\"", "target=\"sun_egg\"", "this goal cannot be met")]
    [InlineData("rules.xml", "<at units=\"10\"", "<at units=\"4\"", "must rise")]
    [InlineData("rules.xml", "amounts=\"1 1.25 1.25 1.5 1.5 1.75 1.75 2 2 2.5\"", "amounts=\" \"", "\"amounts\" is missing")]
    [InlineData("rules.xml", "amounts=\"1 1.25 1.25 1.5 1.5 1.75 1.75 2 2 2.5\"", "amounts=\"2 3\"", "must multiply by 1")]
    [InlineData("03_clock_row.xml", "<goals>", "<goals><forced_idle id=\"x\" amount=\"9\" reward=\"1 brass\"/>", "only one")]
    [InlineData("the_moorings.xml", "<goals>", "<goals><forced_idle id=\"x\" amount=\"9\" reward=\"1 brass\"/>", "event has no")]
    [InlineData("climb.xml", " great_lamp_again", " great_lamp_again bakehouse", "names \"bakehouse\" twice")]
    [InlineData("goods.xml", "\"event_soft_currency", "\"soft_currency", "currency.soft_currency is already taken, at ")]
    [InlineData("goods.xml", "id=\"ribbon\"", "id=\"button\"", "the id \"button\" is already taken")]
    [InlineData("goods.xml", "symbol=\"hard_currency\"", "symbol=\"gems\"", "The client looks up \"currency.hard_currency\"")]
    [InlineData("climb.xml", "rerun_from=\"harbour_kiosk_again\"", "rerun_from=\"bakehouse\"", "would close again")]
    [InlineData("climb.xml", " great_lamp_again", "", "idle_stage.great_lamp_again belongs to 0 operations")]
    [InlineData(Lessons, "<scroll_to_room", "<scroll_to_rom", $"{Lessons}:20: <scroll_to_rom>: there is no command")]
    [InlineData(Lessons, "\"game_started", "\"game_begun", $"{Lessons}:5: <state>: there is no event \"game_begun\"")]
    [InlineData(Lessons, "room_index=", "room=", "<scroll_to_room>: \"room\" means nothing here")]
    [InlineData(Lessons, "symbol=\"moth_jar", "symbol=\"moth_jam", $"{Lessons}:4: <skip>: \"symbol\" names \"moth_jam\"")]
    [InlineData(Lessons, "goal_claimed=\"1.3", "goal_claimed=\"1.30", "that stage has no such goal")]
    [InlineData(Lessons, "mask=\"false\" skip_if", "skip_if", "the last state cannot force a tap")]
    [InlineData(Lessons, "<wait_for_idle_panel/>", "<do_enter_commands/>", "this belongs inside <on_restore>")]
    public void The_check_says_what_is_wrong_and_where(string file, string text, string edit, string expected) =>
        Assert.Contains(expected, DefinitionCheck.Run(EditedContent(file, text, edit))[0]);

    /// <remarks>The game says so wherever some are missing. The first patch of a curio is the curio itself.</remarks>
    [Fact]
    public void The_goals_of_an_event_bring_all_patches_of_its_curios_and_some_parts_for_each_machine()
    {
        var events = Shipped.All<OperationDefinition>().Where(operation => operation.Event is not null).ToList();
        // Without this the loops below would pass unnoticed if no operation had an event.
        Assert.NotEmpty(events);
        foreach (var operation in events)
        {
            // Only the goals of an event's first stage are counted.
            var rewards = operation.Stages[0].Goals.SelectMany(goal => goal.Rewards).ToList();
            // The curio needs strictly more than its upgrades cost, since one patch goes into
            // owning it: if the upgrades take 9 in all, the goals must bring at least 10. A
            // machine just needs enough for its first upgrade.
            foreach (var curio in operation.Collectors!.Members)
                Assert.True(Brought(curio) > Needed(curio, curio.TopLevel), curio.Symbol);
            foreach (var machine in operation.Generators)
                Assert.True(Brought(machine) >= Needed(machine, level: 2), machine.Symbol);

            int Brought(Upgradable item) => rewards.Where(reward => reward.Resource == item).Sum(reward => reward.Quantity);
        }

        // Adds the prices of the steps from level 1 up to the given level. Level 2 takes only the
        // price after level 1; level 3 takes those after 1 and 2. The sum stops one below the
        // target, because at the top level there may be no further price. Single fails if a step
        // does not ask for the item exactly once.
        static int Needed(Upgradable item, int level) => Enumerable.Range(1, level - 1)
            .Sum(reached => item.CostAfter(reached)!.Single(price => price.Resource == item).Quantity);
    }

    /// <summary>
    /// Stages before the one from which the offer appears are skipped, as no visitor comes there.
    /// Single also demands that just one operation has no event.
    /// </summary>
    [Fact]
    public void No_visitor_with_a_present_works_in_the_same_building()
    {
        var climb = Shipped.All<OperationDefinition>().Single(operation => operation.Event is null);
        var offer = climb.Ads.Floating!;
        // The visitor depends on the stage's place in the whole climb, so the index is looked up
        // there; a counter of this loop would be too low by the number of skipped stages.
        foreach (var stage in climb.Stages.Skip(offer.From))
            Assert.DoesNotContain(offer.VisitorIn(climb.IndexOf(stage)), stage.Rooms.SelectMany(room => room.Generator.Agents));
    }

    /// <summary>
    /// A faulty file stops the start with an exception that names it, so that no player is served
    /// from half-read content.
    /// </summary>
    [Fact]
    public async Task The_backend_does_not_start_on_faulty_definitions()
    {
        var options = new BackendOptions { DataFolder = DataFolder, ContentFolder = EditedContent(Kiosk, "\"2\"", "\"two\"") };

        var problem = await Assert.ThrowsAsync<InvalidDataException>(() => LocalBackend.StartAsync(options));

        Assert.Contains(Kiosk, problem.Message);
    }

    /// <summary>
    /// The client tells which version it holds and gets back only what differs. French brings
    /// nothing new to somebody who holds the English text, while German brings one definition with
    /// its own title.
    /// </summary>
    [Fact]
    public async Task A_definition_is_sent_again_when_its_language_or_its_content_has_changed()
    {
        var client = await NewPlayer();
        var held = await client.Lookup("idle_stage.harbour_kiosk");
        Assert.Equal("Harbour Kiosk", held.Text("title"));
        Assert.Empty(await Refresh("en"));
        Assert.Empty(await Refresh("fr"));
        Assert.Equal("Hafenkiosk", Assert.Single(await Refresh("de")).Text("title"));

        // The edit raises the start currency by 1. The version held from before the restart no
        // longer fits, so the definition is sent although the language is the same.
        await Restart(options => options with { ContentFolder = EditedContent(Kiosk, "\"300\"", "\"301\"") });
        Assert.Equal(301, Assert.Single(await Refresh("en")).Number("start_currency_amount"));

        // Ids and versions are matched by their position. The second pair, id 5 with version 0, is
        // never answered, so an id that brings nothing must not disturb the other.
        async Task<List<JsonNode>> Refresh(string language)
        {
            var form = $"ids[]={held.Id}&ids[]=5&versions[]={held.Text("version")}&versions[]=0&lang={language}&";
            return (await client.Post("resource/batch_update", form).Ok()).Single("resource_cache").List("resources");
        }
    }

    /// <summary>
    /// The number is pinned on purpose. Clients keep definitions under their ids, so another way of
    /// deriving them would cut the link to what is already held.
    /// </summary>
    [Fact]
    public async Task An_id_follows_from_its_symbol_for_ever() =>
        Assert.Equal(1277665943, (await (await NewPlayer()).Lookup("currency.soft_currency")).Id);

    /// <summary>
    /// Each symbol is looked up directly by a new player, in German, and the named list must have
    /// entries. An empty list would mean that the definition was found but not filled.
    /// </summary>
    [Theory]
    [InlineData("traits.config", "traits")]
    [InlineData("repeatable_dialogue.event_intro", "dialogue")]
    [InlineData("set.night_shift", "member_ids")]
    [InlineData("costume.comet_cape", "modifiers")]
    [InlineData("idle_content.long_dusk", "stages")]
    public async Task What_no_stage_depends_on_can_be_looked_up(string symbol, string list) =>
        Assert.NotEmpty((await (await NewPlayer()).Lookup(symbol, "de")).List(list));
}
