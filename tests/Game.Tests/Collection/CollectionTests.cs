/*
 * Feeds updates to the game as a server would send them and checks what becomes of agents,
 * costumes, collectors, generators, sets and trades. The constructor defines the archetypes first,
 * and a member shares its id with its archetype, so id 1 is both the agent and its definition.
 * Update then fills the Store, while tests read the Store and the Cache, listen for events or
 * count the requests sent.
 */
using Game.Account;
using Game.Collection;
using Game.DevConsole;
using Game.Idle;
using Game.Rewards;
using Game.Tests.Online.GameServer;

namespace Game.Tests.Collection;

public sealed class CollectionTests : LinkTest
{
    public CollectionTests() => Define(
        (1, "agent_archetype", """ "traits":["tall"],"low_res_spine":"small" """),
        (2, "costume_archetype", """ "traits":["warm"] """),
        (3, "costume_archetype", """ "traits":["loud"] """),
        (4, "collector_archetype", """ "rarity":1 """),
        (5, "idle_generator_archetype", ""));

    [Theory]
    [InlineData("agent", 1, "next_level_cost", UpgradeEvents.ShardsUpgradableDirty)]
    [InlineData("collector", 4, "next_level", UpgradeEvents.ShardsUpgradableDirty)]
    [InlineData("generator_upgrade", 5, "next_level_cost", UpgradeEvents.GeneratorUpgradableDirty)]
    public void The_badges_hear_when_the_shards_reach_the_next_level(string type, int id, string costKey, string badgeKey)
    {
        var heard = Listen(badgeKey);
        var archetype = (IShardedRewardArchetype)Cache.GetCached(id)!;
        Assert.Equal(default, archetype.GetShardState());

        // Against a cost of 5 the event is due once, when the shards go from 4 to 5. The step to 6
        // stays silent because the level was already within reach.
        foreach (var shards in new[] { 4, 5, 6 })
            Update(type, $$$"""{"id":{{{id}}},"level":1,"quantity":{{{shards}}},"{{{costKey}}}":{"quantity":5}}""");
        Assert.Single(heard);
        Assert.Equal(new ShardState(6, 5, 1), archetype.GetShardState());

        // The quantity is left out and so stays 6, while a cost of null is read as 0.
        Update(type, $$"""{"id":{{id}},"level":2,"{{costKey}}":null}""");
        Assert.Equal(new ShardState(6, 0, 2), archetype.GetShardState());
    }

    [Theory]
    [InlineData("agent", 1)]
    [InlineData("collector", 4)]
    public void A_new_member_is_announced_once_and_marked_until_it_is_looked_at(string type, int id)
    {
        var heard = Listen($"{type}.new", $"{type}.created");
        // Adds to the same list as the badge keys, so the assertion below also checks the order:
        // the typed event first, then the two keys.
        TickworkService.Current.Events
            .SubscribeEventListener<CollectionMemberCreatedEvent>(created => heard.Add(created.member!.Id));

        Update(type, $$"""{"id":{{id}},"level":1,"new":true}""");
        // Leaves out the new flag, which must neither clear the mark nor announce the member
        // again.
        Update(type, $$"""{"id":{{id}},"level":2}""");
        CollectionHelper.GetCollectionMemberFromArchetype((ICollectionMemberArchetype)Cache.GetCached(id)!, out var member);
        Assert.True(member!.Newish);
        member.ClearNewish();
        // Only the first call changes anything, so the badge key is heard just one more time.
        member.ClearNewish();

        Assert.Equal([(long)id, $"{type}.new", $"{type}.created", $"{type}.new"], heard);
        CollectionHelper.GetArchetypeFromCollectionMember(member, out var archetype);
        Assert.Same(Cache.GetCached(id), archetype);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_agent_has_the_traits_of_the_costumes_that_are_owned_whichever_comes_first(bool costumeFirst)
    {
        const string costume = """{"id":2,"level":1,"agent_id":1}""";
        if (costumeFirst)
            Update("costume", costume);
        Update("agent", """{"id":1,"level":1,"costume_ids":[2,3]}""");
        var agent = Store.Get<Agent>(1)!;
        Assert.Contains("tall", agent.Traits);
        if (!costumeFirst)
            Update("costume", costume);

        // Costume 3 is listed but not owned, so its trait is missing and its place holds null,
        // whether the costume or the agent came first.
        Assert.Equal(["tall", "warm"], agent.Traits);
        Assert.Equal([Store.Get<Costume>(2), null], agent.Costumes.Values);
        // Of the four ids only agent 1 and costume 2 are owned.
        Assert.Equal(2, CollectionUtils.CountOwned([1, 2, 3, 4]));
    }

    [Fact]
    public void Definitions_have_their_defaults()
    {
        var (agent, collector) = ((AgentArchetype)Cache.GetCached(1)!, (CollectorArchetype)Cache.GetCached(4)!);

        // The definition gives the traits and the low resolution spine only, so the scale and the
        // unlock stage fall back to 1 and -1.
        Assert.Equal(("small", 1, -1), (agent.LowResFlip, agent.ScaleWidth, agent.UnlockStage));
        Assert.Equal(CollectorArchetype.CollectorRarity, collector.Rarity);
    }

    [Fact]
    public void An_upgrade_tells_of_every_level_but_its_first()
    {
        Update("character", """{"id":1}""");
        var levels = new List<int>();
        Character.GetFirst()!.OnGeneratorLevelUp += upgrade => levels.Add(upgrade.level);

        // Reaching level 1 is the first level and is not told, and the repeated 1 is no change,
        // which leaves 2 and 3.
        foreach (var level in new[] { 0, 1, 1, 2, 3 })
            Update("generator_upgrade", $$"""{"id":5,"level":{{level}}}""");

        Assert.Equal([2, 3], levels);
        Assert.Null(Store.Get<GeneratorUpgrade>(5)!.FindGenerator());
    }

    [Theory]
    [InlineData("null", 1)]
    [InlineData("0", 1)]
    [InlineData("30", 0)]
    public void A_collector_is_claimed_when_it_is_full_and_only_once(string nextCollectIn, int expectedClaims)
    {
        Provide(new VexorConsole());
        Update("collector", $$"""{"id":4,"level":1,"next_collect_in":{{nextCollectIn}}}""");
        var requests = RecordRequests();

        CollectorHelper.CollectFromCollector((CollectorArchetype)Cache.GetCached(4)!);
        // Comes before the first claim has been answered, so it must find the collector busy and
        // send nothing. With 30 still to go, neither call sends a request.
        CollectorHelper.CollectFromCollector((CollectorArchetype)Cache.GetCached(4)!);
        Host.RunFrames(3);

        Assert.Equal(expectedClaims, requests().Length);
        Assert.False(Store.Get<Collector>(4)!.IsBeingCollected);
    }

    [Fact]
    public void A_set_keeps_the_first_definition_that_it_gets()
    {
        const string fetched = """ "name":"fetched" """;
        Answer("resource/batch_update", Definitions((8, "set_archetype", fetched), (9, "collector_set_archetype", fetched)));

        // Set 8 brings its members along and keeps this inline definition, even though the server
        // offers another. Set 9 comes without members and ends with the fetched one.
        Update("set_progress", """[{"id":8,"name":"inline","member_ids":[1]}, {"id":9,"name":"inline"}]""");
        FinishFetching();

        Assert.Equal(["inline", "fetched"], Store.All<SetProgress>().Select(set => set.Archetype!.name));
    }

    [Fact]
    public void A_dismissed_trade_comes_back_if_the_server_refuses()
    {
        Update("trade_status", """{"id":1,"state":"populated","ask":{"id":1,"amount":2},"receives":[{"id":2},{"id":4}]}""");
        var trade = Store.Get<TradeStatus>(1)!;
        var available = new List<bool>();
        trade.OnStateChange += () => available.Add(trade.IsAvailable);

        // No answer is set up for this request, so it fails. The trade is unavailable at once,
        // without waiting for the server, and becomes available again when the error arrives.
        trade.Dismiss(onError: null);
        Host.RunUntil(() => available.Count == 2);

        Assert.Equal([false, true], available);
        // Nothing has been given to the player, so an ask for 2 cannot be met. The trade carries
        // bare ids, and the symbols take their types from the archetypes defined above.
        Assert.Equal((false, "costume_archetype.2,collector_archetype.4"), (trade.ask!.HasEnough, trade.receives.GetSymbols()));
    }
}
