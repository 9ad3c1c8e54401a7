using Engine;
using Game.Idle;
using Game.Online.GameServer;
using Game.Rewards.Core.Loot;
using Game.Serialization;
using Game.Tests.Online.GameServer;
using Tickwork;

namespace Game.Tests.Idle;

/// <summary>Records that the shipped content does not have, applied to a running game.</summary>
public sealed class RecordTests : KioskGame
{
    private const long GoalId = 900;

    private static Goal Slot => RootObjectStore.Held<Goal>(GoalId)!;

    [Fact]
    public void Every_type_of_goal_has_a_name_an_icon_and_a_goal_in_the_simulation()
    {
        foreach (var type in Enum.GetValues<GoalType>())
        {
            PutUpGoal(type, index: (int)type);
            var goal = Slot.Archetype!.CreateData().CreateGoal(Slot, new DifficultyManager(), Simulation.Events);

            Assert.Matches(@"^[A-Z][^{}]+$", Slot.Name);
            Assert.NotNull(Slot.Icon);
            Assert.Equal(Slot.Archetype.IsServerAuthoritative, goal is ServerAuthoritativeGoal);
        }
    }

    [Fact]
    public void A_kind_of_goal_that_only_the_server_knows_is_not_taken_for_another()
    {
        Define(1, "idle_goal_archetype", "\"type\":\"juggle\",\"amount\":30");

        Assert.Throws<NotImplementedException>(RootObjectStore.Held<GoalArchetype>(1)!.CreateData);
        Assert.Contains("juggle", Assert.Single(TakeErrors()));
    }

    [Theory]
    [InlineData(GoalType.complete_trades, 1, "Make the next swap")]
    [InlineData(GoalType.complete_trades, 2, "Make 2 swaps")]
    [InlineData(GoalType.upgrade_specific_upgradeable, 1, "Upgrade Moth Jar")]
    [InlineData(GoalType.upgrade_specific_upgradeable, 1, "Promote Wick", "agent.wick")]
    [InlineData(GoalType.upgrade_specific_upgradeable, 2, "Promote Wick 2 times", "agent.wick")]
    [InlineData(GoalType.hit_generator_unit_targets, 1, "Reach a milestone")]
    public void A_goal_to_do_something_once_has_no_number(
        GoalType type, int amount, string expected, string target = "idle_generator.moth_jar")
    {
        PutUpGoal(type, index: 0, amount, target);

        Assert.Equal(expected, Slot.Name);
    }

    [Theory]
    [InlineData(GoalType.collect_idle_currency, 1)]
    [InlineData(GoalType.complete_trades, 2)]
    public void Only_a_goal_that_the_server_counts_follows_its_updates(GoalType type, double expected)
    {
        PutUpGoal(type, index: 0);
        Slot.Progress(1);

        Update("idle_goal", $"\"id\":{GoalId},\"progression\":2");

        Assert.Equal(expected, Slot.progression);
    }

    [Fact]
    public void Progress_from_the_server_is_announced_once_and_for_the_current_goal()
    {
        PutUpGoal(GoalType.complete_trades, index: 0);
        IGoal Create() => Slot.Archetype!.CreateData().CreateGoal(Slot, new DifficultyManager(), Simulation.Events);
        var (_, current, heard) = (Create(), Create(), new List<(IGoal, float)>());
        Simulation.Events.SubscribeEventListener<GoalProgressedEvent>(
            each => heard.Add((each.goal, each.progressionPercentage)));

        Update("idle_goal", $"\"id\":{GoalId},\"progression\":7");

        Assert.Equal([(current, 1f)], heard);
    }

    [Fact]
    public void A_goal_to_stay_away_for_no_time_is_reported_and_made_all_the_same()
    {
        PutUpGoal(GoalType.forced_idle, index: 0);

        var goal = new NoTimeAway().CreateGoal(Slot, new DifficultyManager(), Simulation.Events);

        Assert.Contains("[ForcedIdleGoal][id: none]", Assert.Single(TakeErrors()));
        Assert.True(goal.canClaim);
    }

    [Fact]
    public void Only_progress_that_nobody_hears_after_the_first_record_is_worth_a_warning()
    {
        var warnings = 0;
        void Count(LogEntry entry) => warnings += entry.Message.Contains("no onProgress") ? 1 : 0;
        Log.Written += Count;

        PutUpGoal(GoalType.complete_trades, index: 0);
        var afterFirst = warnings;
        Update("idle_goal", $"\"id\":{GoalId},\"progression\":2");
        Log.Written -= Count;

        Assert.Equal((0, 1), (afterFirst, warnings));
    }

    [Fact]
    public void Another_goal_at_the_same_index_is_a_stale_record()
    {
        PutUpGoal(GoalType.get_generator_units_for_generators, index: 0);
        PutUpGoal(GoalType.complete_trades, index: 0);

        Assert.Equal("Own 25 each of 3 machines", Slot.Name);
    }

    [Fact]
    public void A_link_ignores_the_late_answer_to_an_id_that_it_has_left()
    {
        var (link, generators) = (new LinkedResource<GeneratorArchetype>(), Operation.Generators);
        using var stream = JsonSerializable.LoadStream.Spawn();
        stream.Init(new Dictionary<string, object?> { ["to"] = generators[0].ArchetypeId }, ListMode.kMerge);
        link.Serialize("to", stream);

        link.OnResourceFetched(generators[1].Archetype);

        Assert.Same(generators[0].Archetype, link.Resource);
    }

    [Theory]
    [InlineData(1, "first")]
    [InlineData(10, "second")]
    [InlineData(24, "second")]
    [InlineData(100, "third")]
    public void A_room_changes_with_the_level_of_its_generator(int level, string expected)
    {
        Define(1, "idle_generator_archetype", """
            "room_prefabs":[{"min_level":5,"prefab":{"asset":"first"}},{"min_level":10,"prefab":{"asset":"second"}},
                {"min_level":25,"prefab":{"asset":"third"}}]
            """);

        Assert.Equal(expected, RootObjectStore.Held<GeneratorArchetype>(1)!.GetRoomPrefab(level)!.asset);
    }

    [Fact]
    public void A_grant_of_idle_currency_carries_its_amount_in_its_id() =>
        Assert.Equal(
            "2500",
            Operation.Archetype!.FormatRewardQuantity(new GrantableReward { id = BitConverter.DoubleToInt64Bits(2500) }));

    [Fact]
    public void Small_gains_add_up_on_top_of_a_fortune()
    {
        var glim = Simulation.CurrencyManager.GetCurrency(Game.Idle.Content.CurrencyId)!;
        glim.Set(1e15);
        for (var i = 0; i < 100_000; i++)
            glim.Add(0.001);
        glim.Remove(50);

        Assert.Equal(1e15 + 50, Money, tolerance: 0.125);
        Assert.Equal(100, Operation.cumulativeAmount, tolerance: 1e-9);
    }

    [Fact]
    public void A_boost_is_capped()
    {
        RestartWithAllAdsOpen();
        var boost = Operation.boostAd!;
        for (var ad = 0; ad < 4; ad++)
            boost.Advance();
        Settle();

        Assert.Equal(boost.maxSeconds, boost.endAt.SecondsFromNow, tolerance: 3);
    }

    private static void Update(string type, string fields) =>
        _ = new APIPayload($"{{\"action\":\"update\",\"{type}\":{{{fields}}}}}");

    private static void Define(long id, string type, string fields) =>
        _ = new APIPayload(LinkTest.Definitions((id, type, fields)));

    private static void PutUpGoal(GoalType type, int index, int amount = 3, string target = "idle_generator.moth_jar")
    {
        var archetypeId = 1 + (int)type;
        Define(archetypeId, "idle_goal_archetype", $"""
            "type":"{type}","target":"{target}","amount":{amount},"other_amount":25
            """);
        Update("idle_goal", $"""
            "id":{GoalId},"archetype_id":{archetypeId},"goal_index":{index},"progression":0,"target_progression":{amount}
            """);
    }

    private sealed class NoTimeAway() : ForcedIdleGoalData("none", 1)
    {
        public override double amount => 0;
    }
}
