using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Backend.Definitions;
using Backend.GameServer.Saves;
using Backend.GameServer.State;
using Backend.Storage;
using Microsoft.Data.Sqlite;

namespace Backend.Tests.Saves;

/// <summary>Opens a save of the first version, under the shipped definitions and under edited ones.</summary>
public sealed class SaveTests : BackendTest
{
    private const string ClockRow = "03_clock_row.xml";
    private const string Room =
        """<room generator="sun_egg" payout="1" cycle="1" unit_cost="1" ramping="1" milestones="short" buy="1" automate="1"/>""";

    private const string Goal = """<spend_idle_currency id="new" amount="77" reward="1 hoot"/>""";

    private string OldFolder => Path.Combine(Folder, "old");

    private string Content => Path.Combine(Folder, "content");

    [Fact]
    public async Task A_save_of_the_first_version_opens_with_all_that_it_had()
    {
        var client = await OldHand();

        await AssertNothingIsLost(client);
        Assert.Equal("Old Hand", client.Mirror["character", 1]!.Text("player_name"));
        Assert.Equal((2, 2), (client.Content.Int("stage_index"), client.Content.Int("highest_completed_op")));
        Assert.Equal(2500, Assert.Single(client.Mirror.All("idle_currency_grant")).Number("amount"));
        await client.Platform("POST", "/object/announcements/1/claim", """{"announcements":["welcome"]}""").Refused(409);
    }

    [Fact]
    public async Task A_save_that_stands_in_a_rerun_counts_it_as_the_first()
    {
        var client = await Open("""UPDATE players SET state = json_set(state, '$.Operations[0].IsRerun', json('true'))""");
        await client.LogIn();

        Assert.True((bool)client.Content["rerun"]!);
        Assert.Equal(1, client.Content.Int("rerun_number"));
    }

    /// <summary>Played when each building of the first round asked for up to 28 goals, and the second round for other things.</summary>
    [Theory]
    [InlineData("clock_row_and_first_spark", 28 - 26, new[] { "1.11", "2.9", "3.9" })]
    [InlineData("observatory_again", 29 - 11, new[] { "1.6", "2.12", "3.4" })]
    [InlineData("encore_and_regatta", 23 - 6, new[] { "1.4", "2.2", "3.3" })]
    public async Task A_save_from_before_the_goals_were_paced_anew_is_no_further_from_its_lamp(
        string name, int goalsLeft, string[] goals)
    {
        var document = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Saves", "format-2", $"{name}.json"));
        var saved = JsonNode.Parse(document)!;
        Clock.Now = Math.Ceiling(saved["Clock"]!.Number("Latest"));
        await Restart(options => options with { DataFolder = OldFolder });
        var client = await NewPlayer();
        using (var database = new SqliteConnection($"Data Source={OldFolder}/backend.db;Pooling=false"))
        {
            database.Open();
            var statement = new SqliteCommand("UPDATE players SET state = $state, format = 2, definitions = 'older'", database);
            statement.Parameters.AddWithValue("$state", document);
            statement.ExecuteNonQuery();
        }

        await client.LogIn();

        foreach (var (symbol, held) in saved["Holdings"]!.AsObject())
        {
            if (symbol.StartsWith("collector", StringComparison.Ordinal))
                continue;

            var definition = await client.Lookup(symbol);
            var item = client.Mirror["generator_upgrade", definition.Id] ?? await client.Item(symbol);
            Assert.Equal((held!.Int("Quantity"), held!.Int("Level")), (item?.Int("quantity") ?? 0, (int?)item?["level"] ?? 0));
        }

        // An event that runs is told when the player goes back into it.
        if (name.EndsWith("first_spark", StringComparison.Ordinal))
            await client.Post("pseudo_event/enter", Field("time", Clock.Now) + Field("content_id", client.Content.Id)).Ok();
        var operations = saved.List("Operations").FindAll(each => client.Mirror["idle_content", each.Long("Id")] is not null);
        foreach (var operation in operations)
            Assert.Equal(operation.Number("Balance"), OnTheWire("idle_content", operation).Number("currency_amount"));
        foreach (var machine in operations.SelectMany(operation => operation.List("Generators")))
        {
            var now = OnTheWire("idle_generator", machine);
            Assert.Equal((machine.Int("Units"), machine.Int("MilestonesReached")), (now.Int("unit"), now.Int("unit_target")));
        }

        var stage = await client.Lookup(operations[0].Text("Stage"));
        var slots = OnTheWire("idle_content", operations[0]).List("goals")
            .ConvertAll(slot => client.Mirror["idle_goal", slot.Id]!);
        Assert.InRange(stage.Int("number_of_goals_required") - slots.Sum(slot => slot.Int("goal_index")), 1, goalsLeft);
        foreach (var (slot, id) in slots.Zip(goals))
        {
            var goal = await client.Lookup($"{operations[0].Text("Stage").Replace("stage", "goal")}.{id}");
            var before = operations[0].List("Goals")[slot.Int("slot_index")];
            Assert.Equal(goal.Id, slot.Long("archetype_id"));
            Assert.True(
                slot.Number("progression") / slot.Number("target_progression")
                >= before.Number("Progress") / before.Number("Target"));
        }

        JsonNode OnTheWire(string type, JsonNode stored) => client.Mirror[type, stored.Long("Id")]!;
    }

    /// <summary>
    /// If this fails because a property is gone, add a step to <see cref="SaveFormat"/> that takes it out of older saves:
    /// version 1.0.0 wrote no checksums, so that an unknown field is the only sign of a damaged one.
    /// </summary>
    [Fact]
    public void Version_1_0_0_wrote_nothing_that_is_lost_or_taken_for_damage()
    {
        var document = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Saves", "format-5", "every_field.json"));
        using var database = new Database(OldFolder);
        var (store, save) = database.Transact(db =>
        {
            db.Execute($"INSERT INTO accounts (id, language) VALUES (1, 'EN')");
            db.Execute($"INSERT INTO players (account, state, format, definitions) VALUES (1, {document}, 5, '1.0.0')");
            var players = new PlayerStore(DefinitionCheck.Load(Path.Combine(AppContext.BaseDirectory, "content")));
            Assert.Empty(players.FindDamaged(db));
            return (players, players.Load(db, 1)!);
        });

        AssertKept(JsonNode.Parse(document), JsonNode.Parse(store.Serialize(save.Player)), "$");

        static void AssertKept(JsonNode? before, JsonNode? after, string path)
        {
            if (before is JsonObject members)
                members.ToList().ForEach(member => AssertKept(member.Value, after?[member.Key], $"{path}.{member.Key}"));
            else if (before is JsonArray items)
                items.Index().ToList().ForEach(item => AssertKept(item.Item, after?[item.Index], $"{path}[{item.Index}]"));
            else
                Assert.True(JsonNode.DeepEquals(before, after), $"{path} was {before} and is {after}.");
        }
    }

    [Theory]
    [InlineData("replace(state, 'Holdings', 'Holdingz')")]
    [InlineData("replace(state, 'Balance', 'Valance')")]
    [InlineData("json_remove(state, '$.Operations[0].Goals')")]
    [InlineData("substr(state, 1, 500)")]
    public async Task A_save_without_a_checksum_is_damaged_if_a_field_is_missing_or_unknown(string damage)
    {
        var old = await Assert.ThrowsAsync<StorageException>(() => Open($"UPDATE players SET state = {damage}"));
        Assert.True(old.IsDamage);

        await Restart();
        await NewPlayer();
        await Backend.DisposeAsync();
        using (var database = new Database(DataFolder))
            database.Transact(db => db.Execute(FormattableStringFactory.Create($"UPDATE players SET state = {damage}")));
        Assert.True((await Assert.ThrowsAsync<StorageException>(() => Restart())).IsDamage);
    }

    [Fact]
    public async Task A_save_of_a_newer_version_is_not_taken_for_damaged()
    {
        var client = await NewPlayer();
        await Backend.DisposeAsync();
        using (var database = new Database(DataFolder))
            database.Transact(db => db.Execute($"UPDATE players SET state = replace(state, 'Holdings', 'Stock'), format = 99"));

        await Restart();
        var refusal = await client.Send("GET", $"/game/user?access_token={client.Token}", null, null).Refused(409);
        Assert.Contains("newer version", refusal.Text);
    }

    [Theory]
    [InlineData(ClockRow, "payout=\"252\"", "payout=\"251\"")]
    [InlineData(ClockRow, "<room ", Room + "<room ")]
    [InlineData(ClockRow, "<goals>", "<goals>" + Goal)]
    [InlineData(ClockRow, "<buy_specific_generator id=\"1.4\"", Goal + "<buy_specific_generator id=\"1.4\"")]
    [InlineData(ClockRow, "<automate_specific_generator id=\"1.2\"", "<automate_specific_generator id=\"other\"")]
    [InlineData("climb.xml", "clock_row glasshouse", "glasshouse clock_row")]
    public async Task An_edit_of_the_definitions_costs_nothing(string file, string text, string edit)
    {
        EditedContent(file, text, edit);
        if (file == "climb.xml")
            ReplaceEverywhere("(buy|automate)_needs=\"[^\"]*\"", "");

        await AssertNothingIsLost(await OldHand());
    }

    [Fact]
    public async Task A_member_whom_a_passed_goal_now_brings_joins()
    {
        EditedContent("01_harbour_kiosk.xml", "<goals>", "<goals>" + Goal);

        Assert.Equal(1, (await (await OldHand()).Item("agent.hoot"))!.Int("level"));
    }

    [Fact]
    public async Task A_claimed_goal_that_is_moved_ahead_does_not_come_up_again()
    {
        const string Claimed = """<automate_specific_generator id="1.2" target="pendulum" reward="15 brass"/>""";
        EditedContent(ClockRow, "<automate_specific_generator id=\"1.2\"", "<automate_specific_generator id=\"other\"");
        ReplaceEverywhere("<[a-z_]+ id=\"1.6\"", Claimed + "$0", ClockRow);
        var client = await OldHand();

        await client.Claim(0, "force=true&").Ok();

        Assert.Equal((await client.Lookup("idle_goal.clock_row.1.6")).Id, client.Goals[0].Long("archetype_id"));
    }

    [Fact]
    public async Task The_progress_of_a_goal_that_is_gone_passes_to_the_next()
    {
        const string NearlyMet = """<get_generator_units_for_specific_generator id="2.3" target="spring_winder" amount="20" """;
        EditedContent(ClockRow, NearlyMet, """<spend_idle_currency id="new" amount="1000" """);

        Assert.Equal(1000 * 18 / 20, (await OldHand()).Goals[1].Int("progression"));
    }

    /// <summary>Before version 1.0.2 such a goal always asked for further milestones, however far they were.</summary>
    [Theory]
    [InlineData("1.23", 1)]
    [InlineData("1.9", 3)]
    public async Task An_older_save_need_not_wait_for_milestones_that_are_out_of_reach(string ramping, int expected)
    {
        const string UpNow = """<get_generator_units_for_specific_generator id="2.3" target="spring_winder" amount="20" """;
        EditedContent(ClockRow, UpNow, """<hit_generator_unit_targets id="2.3" amount="3" """);
        ReplaceEverywhere("ramping=\"1.23\"", $"ramping=\"{ramping}\"", ClockRow);
        var client = await Open("""
            UPDATE players SET state =
                json_set(state, '$.Operations[0].Goals[1].Progress', 1, '$.Operations[0].Goals[1].Target', 3)
            """);
        await client.LogIn();

        Assert.Equal((expected, 3), (client.Goals[1].Int("progression"), client.Goals[1].Int("target_progression")));
        Assert.Equal(expected == 3 ? 200 : 409, (await client.Claim(1)).Status);
    }

    [Fact]
    public async Task A_room_that_is_removed_pays_the_rewards_that_waited_in_it()
    {
        EditedContent(ClockRow, "<room generator=\"spring_winder\"", "<room generator=\"orrery\"");
        EditedDefinitions.Edit(Content, "04_glasshouse.xml", "<goals>", Room.Replace("sun_egg", "spring_winder") + "<goals>");
        ReplaceEverywhere("target=\"spring_winder\"", "target=\"orrery\"", ClockRow);
        var client = await OldHand();

        Assert.Equal(0, client.Content.Int("pending_unit_target_rewards"));
        Assert.Equal(11 + 8, (await client.Item("agent.pim"))!.Int("quantity"));
    }

    [Theory]
    [InlineData("maple", "agent.maple", 24)]
    [InlineData("clock_row", "agent.pim", 11)]
    [InlineData("pendulum", "agent.pim", 11)]
    [InlineData("long_dusk", "agent.pim", 11)]
    public async Task A_renamed_id_carries_its_players_over(string id, string item, int shards)
    {
        Rename(id, "novel");
        File.WriteAllText(Path.Combine(Content, "definitions", "renamed.xml"), $"""<renamed id="{id}" to="novel"/>""");
        var client = await OldHand();

        Assert.Equal((2093029, 36), (client.Balance, client.Generators[0].Int("unit")));
        Assert.Equal([3, 2, 2], client.Goals.Select(goal => goal.Int("goal_index")));
        Assert.Equal(shards, (await client.Item(item.Replace(id, "novel")))!.Int("quantity"));
    }

    [Theory]
    [InlineData("long_dusk")]
    [InlineData("clock_row")]
    public async Task A_save_that_fits_nothing_is_refused_in_words_and_stays_as_it_is(string id)
    {
        Rename(id, "novel");
        var client = await Open();

        await client.Send("GET", $"/game/user?access_token={client.Token}", null, null).Refused(409, "UnusableSaveError");

        await Restart(options => options with { DataFolder = OldFolder });
        await client.LogIn();
        await AssertNothingIsLost(client);
    }

    [Fact]
    public void State_that_could_not_be_read_back_is_refused_by_name()
    {
        var store = new PlayerStore(DefinitionCheck.Load(Path.Combine(AppContext.BaseDirectory, "content")));
        var player = new Player { Id = 1, JoinedAt = 0, Language = "en" };
        player.State<Mottos>().All.Add("Onwards");

        Assert.Contains("Mottos.All", Assert.Throws<NotSupportedException>(() => store.Serialize(player)).Message);
    }

    private static async Task AssertNothingIsLost(Client client)
    {
        Assert.Equal((await client.Lookup("idle_stage.clock_row")).Id, client.Content.Long("stage_id"));
        Assert.Equal(2093029, client.Balance);
        Assert.Equal([36, 18], client.Generators.Select(generator => generator.Int("unit")).Where(units => units > 0));
        Assert.Equal(2, client.Content.Int("pending_unit_target_rewards"));
        Assert.Equal(835, (await client.Item("currency.soft_currency"))!.Int("quantity"));
        Assert.Equal(24, (await client.Item("agent.maple"))!.Int("quantity"));
        foreach (var (goal, (id, progress)) in client.Goals.Zip([("1.4", 0), ("2.3", 18), ("3.3", 54)]))
        {
            Assert.Equal((await client.Lookup($"idle_goal.clock_row.{id}")).Id, goal.Long("archetype_id"));
            Assert.Equal(progress, goal.Int("progression"));
        }
    }

    private async Task<Client> OldHand()
    {
        var client = await Open();
        await client.LogIn();
        return client;
    }

    /// <param name="change">An SQL statement that alters the save before it is opened.</param>
    private async Task<Client> Open(string change = "")
    {
        Directory.CreateDirectory(OldFolder);
        using (var database = new SqliteConnection($"Data Source={OldFolder}/backend.db;Pooling=false;Foreign Keys=false"))
        {
            database.Open();
            var script = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Saves", "format-0.sql"));
            new SqliteCommand(script + change, database).ExecuteNonQuery();
        }

        Clock.Now += 50_000;
        await Restart(options => options with
        {
            DataFolder = OldFolder,
            ContentFolder = Directory.Exists(Content) ? Content : options.ContentFolder,
            AllowCheats = true,
        });
        var client = Stranger();
        client.Token = "OLDHAND";
        return client;
    }

    private void Rename(string id, string newId)
    {
        EditedContent(ClockRow, "<goals>", "<goals>");
        ReplaceEverywhere($@"\b{id}\b", newId);
    }

    private void ReplaceEverywhere(string pattern, string replacement, string files = "*.xml")
    {
        foreach (var path in Directory.GetFiles(Content, files, SearchOption.AllDirectories))
            File.WriteAllText(path, Regex.Replace(File.ReadAllText(path), pattern, replacement));
    }

    [Stored("mottos")]
    private sealed class Mottos
    {
        public List<string> All { get; } = [];
    }
}
