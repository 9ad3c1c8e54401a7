/*
 * Drives the resource cache with scripted replies and checks which requests it sends, when its
 * callbacks run and what it reads back from disk. The class passes itself as the callback, so the
 * outcome of a fetch lands in one shared list whose order the tests compare. Replies are planned
 * with Answer before the frames run, and FinishFetching lets the open requests end, so assertions
 * on fetched results follow it.
 */
using Engine;
using Game.Account;
using Game.Online.GameServer.Tutorial;
using Game.Online.Resources;
using Game.Rewards.Core.Loot;
using Game.Serialization;

namespace Game.Tests.Online.GameServer;

public sealed class ResourceCacheTests : LinkTest, IResourceCallback
{
    private const string ById = "resource/batch_update";

    /// <summary>
    /// Null marks a fetch that ended without a definition; 0 is added by tests to show when a
    /// WaitForComplete callback ran.
    /// </summary>
    private readonly List<long?> _fetched = [];

    void IResourceCallback.OnResourceFetched(Resource? resource) => _fetched.Add(resource?.id);

    [Fact]
    public void All_that_one_frame_asks_for_leaves_in_one_request_of_each_kind()
    {
        var requests = RecordRequests();
        Answer(ById, Definitions(Thread(12), Thread(13)));
        Answer("resource/lookup", Definitions(Thread(20)));

        // Id 12 is asked for twice and 99 has no definition. The request lists 12 once, yet both
        // asks are answered, grouped by id: 12, 12, 13, null.
        foreach (var id in new long[] { 12, 13, 12, 99 })
            Cache.FetchById(id, this);
        Cache.FetchBySymbol("material_archetype.20", null);
        FinishFetching();

        Assert.Equal([12, 12, 13, null], _fetched);
        Assert.Equal(
            [
                $"{ById}ids[]=12&ids[]=13&ids[]=99&versions[]=0&versions[]=0&versions[]=0&qzid=0&lang=en&client_api=11",
                "resource/lookupsymbols[]=material_archetype.20&versions[]=0&qzid=0&lang=en&client_api=11",
            ],
            requests());
        // Definition 20 was fetched by symbol alone, but has to be found by id too, as the same
        // object.
        Assert.Same(Cache.GetCached(20), Cache.GetCached("material_archetype.20"));
    }

    [Fact]
    public void A_known_definition_and_an_idle_cache_answer_at_once()
    {
        Define(Thread(12));

        // No frame runs before the assertion, so both callbacks must be called inside these two
        // calls.
        Cache.FetchById(12, this);
        Cache.WaitForComplete(() => _fetched.Add(0));

        Assert.Equal([12, 0], _fetched);
    }

    [Fact]
    public void A_request_under_way_takes_only_its_own_keys_and_a_wait_only_the_requests_before_it()
    {
        var requests = RecordRequests();
        Answer(ById, Definitions(Thread(12)));
        Cache.FetchById(12, null);
        Cache.WaitForComplete(() => _fetched.Add(0));
        // The request for 12 has to be on its way before the next asks are made; otherwise 13
        // would join it.
        Host.RunUntil(() => requests().Length == 1);

        Cache.FetchById(12, this);
        Cache.FetchById(13, this);
        FinishFetching();

        // The 12 comes from the second ask, which joined the open request, since the first had no
        // callback. The wait ends with that request, before the one for 13, which gets null
        // because the reply holds only 12.
        Assert.Equal([12, 0, null], _fetched);
        Assert.StartsWith($"{ById}ids[]=13&versions", requests()[1]);
    }

    [Fact]
    public void A_fetch_is_repeated_until_the_server_answers()
    {
        var requests = RecordRequests();
        Cache.FetchById(12, this);
        // With no reply planned, two warnings mean two failed attempts. The reply planned now
        // meets the third, hence three requests.
        Host.RunUntil(() => Host.Logged.Count(entry => entry.Level == LogLevel.Warning) == 2);
        Answer(ById, Definitions(Thread(12)));
        FinishFetching();

        Assert.Equal([12], _fetched);
        Assert.Equal(3, requests().Length);
    }

    [Fact]
    public void After_ten_ever_later_repeats_the_callbacks_get_nothing()
    {
        var requests = RecordRequests();
        Cache.FetchById(12, this);
        FinishFetching();

        Assert.Equal([null], _fetched);
        // The first attempt and ten repeats make 11, while the callback hears null just once, at
        // the end.
        Assert.Equal(11, requests().Length);
        Assert.InRange(Time.SinceStart, 28.5, 29.5);
        Assert.StartsWith("Abandoning resource fetch after 10 attempts", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void The_disk_cache_keeps_what_comes_and_later_asks_only_whether_it_has_changed()
    {
        Cache.LoadCache(Store);
        Define(Thread(12), Thread(13));
        Host.RunFrames(1);
        File.WriteAllText(Path.Combine(ResourceCache.CacheFolder, "14.txt"), "not ours");
        File.WriteAllText(Path.Combine(ResourceCache.CacheFolder, "15.json"), """{"id":15}""");
        var requests = RecordRequests();
        // An empty reply leaves the loaded definitions as they are.
        Answer(ById, "{}");

        // A second cache knows only what it loads from the folder, so it sends the stored versions
        // v12 and v13 instead of 0. The text file and the incomplete 15.json must not become
        // resources.
        var restarted = (ResourceCache)Store.Create("resource_cache", ResourceCache.Id)!;
        restarted.LoadCache(Store);
        FinishFetching();

        Assert.Equal([12, 13], restarted.AllResources.Select(resource => resource.id));
        Assert.StartsWith($"{ById}ids[]=12&ids[]=13&versions[]=v12&versions[]=v13&", Assert.Single(requests()));
        Assert.EndsWith("15.json.", TakeErrors()[0]);
    }

    [Fact]
    public void An_amount_is_affordable_once_its_definition_is_known_and_the_player_has_enough()
    {
        Answer(ById, Definitions(Thread(12)));
        var amount = new ResourceAmount();
        JsonSerializable.Deserialize(amount, (ArrayDict)Json.Deserialize("""{"resource_id":12,"quantity":3}""")!);
        // Until the definition is known the amount counts as -1, which keeps it apart from the 0
        // of a player who owns none, and the text falls back to the id.
        Assert.Equal((-1, "3 of Archetype 12"), (amount.GetCurrentAmount(null), amount.ToString()));

        FinishFetching();
        Assert.Equal((0, "3 of Archetype Thread"), (amount.GetCurrentAmount(null), amount.ToString()));
        Assert.False(amount.CanAfford(null));

        var heard = Listen(typeof(Material));
        Update("material", """{"id":12,"quantity":3}""");
        Assert.True(new[] { amount }.CanAfford(null));
        Assert.Single(heard);
    }

    [Fact]
    public void A_late_answer_for_an_earlier_id_does_not_replace_the_definition()
    {
        Define(Thread(13));
        Answer(ById, Definitions(Thread(12)));

        // The fetcher first asks for 12, then turns to 13, which is already cached. The reply for
        // 12 arrives last and must not win.
        var fetcher = new ResourceFetcher<MaterialArchetype> { ResourceId = 12 };
        fetcher.ResourceId = 13;
        FinishFetching();

        Assert.Equal(13, fetcher.GetResource()!.id);
    }

    [Fact]
    public void A_tutorial_finds_its_definition_further_down_in_the_same_reply()
    {
        var tutorial = Definitions((6, "tutorial_archetype", """ "symbol":"first","states":[{"state_id":"a"}] """));

        // The progress names archetype 6 before the reply has defined it. Three dollar signs make
        // three braces the mark of an inserted value, so the double braces of the JSON stay text.
        Receive($$$"""[{"action":"update","tutorial_progress":{"id":1,"archetype_id":6,"state":"a"}}, {{{tutorial}}}]""");

        Assert.Equal("Id: 1,  T: first, S: a", Store.Get<TutorialProgress>(1)!.ToString());
        Assert.False(Cache.IsFetching);
    }

    [Fact]
    public void A_reward_of_nothing_fetches_nothing()
    {
        new Reward().EnsureResource();
        Assert.False(Cache.IsFetching);
    }

    /// <summary>
    /// The last element is raw JSON members without the surrounding braces.
    /// </summary>
    private static (long, string, string) Thread(long id) => (id, "material_archetype", "\"name\":\"Thread\"");
}
