/*
 * Exercises what the game remembers about players: a batching user data cache, the stats service
 * and the leaderboard. The first two tests drive a cache directly and answer its fetches by hand,
 * so they decide in which frame a reply arrives. The others go through the signed-in platform and
 * count the requests that reach the gateway. Time moves only when a test steps or runs the host,
 * or awaits a promise.
 */
using System.Globalization;
using Game.Framework;
using Game.Online.Platform;

namespace Game.Tests.Online.Platform;

public sealed class PlayerDataTests : GatewayGame
{
    public PlayerDataTests() => SignInAndSettle();

    [Fact]
    public void The_cache_sends_one_batch_at_a_time_and_only_for_what_it_does_not_know()
    {
        // Every fetch is kept with a pending promise, which lets the test hold a batch open while
        // more questions come in.
        var batches = new List<(string Tags, Promise<Dictionary<long, string>> Answer)>();
        var cache = new UserDataCache<string>("Test", ttlMs: 1000, tags =>
        {
            batches.Add((string.Join(',', tags), new()));
            return batches[^1].Answer;
        });

        // The repeated 7 is merged, so the batch reads "7,9" while both callers of 7 get an
        // answer.
        Promise<string>[] first = [cache.Get(7), cache.Get(9), cache.Get(7)];
        Host.Step();
        Promise<string>[] second = [cache.Get(7), cache.Get(8)];
        Host.RunFrames(3);
        // Three frames have passed with 7 and 8 waiting, yet there is still one batch, because the
        // next is held back until this one is answered. The answer lacks 9, which fails with 404
        // rather than staying pending.
        Assert.Single(batches).Answer.CompleteSuccess(new() { [7] = "seven" });
        Assert.Equal(("seven", 404), (first[2].Value(), first[1].Failure?.Code));

        Host.Step();
        // This batch asks for 8 only, as 7 is known by now. Both promises wait for it all the
        // same, so its error fails 7 as well, without removing the cached "seven".
        batches[1].Answer.CompleteError(new ErrorCode(500));
        Assert.All(second, promise => Assert.Equal(500, promise.Failure?.Code));

        Assert.Equal("seven", Await(cache.Get(7)));
        // One second uses up the 1000 ms lifetime, so 7 is asked for again in a third batch.
        Host.Run(seconds: 1);
        cache.Get(7);
        Host.Step();
        Assert.Equal(["7,9", "8", "7"], batches.Select(batch => batch.Tags));
    }

    [Fact]
    public void What_changes_while_it_is_being_read_is_read_again()
    {
        var answers = new Queue<Promise<Dictionary<long, string>>>([new(), new()]);
        var (old, current) = (answers.First(), answers.Last());
        var cache = new UserDataCache<string>("Test", ttlMs: 0, _ => answers.Dequeue());

        cache.Get(7);
        Host.Step();
        // Removing 7 while its answer is under way makes that answer stale. The next Get must
        // therefore send the second question instead of being served "old".
        cache.Remove(7);
        old.CompleteSuccess(new() { [7] = "old" });
        var next = cache.Get(7);
        Host.Step();
        current.CompleteSuccess(new() { [7] = "new" });

        Assert.Equal("new", Await(next));
    }

    [Fact]
    public void Stats_come_from_memory_until_the_player_writes_some_even_after_a_restart()
    {
        Assert.Empty(Await(Own()));
        Assert.Empty(Await(Own()));
        Await(Platform.Stats.SetStats("private", new Dictionary<string, string> { ["lamp"] = "\"lit\" ✓" }));

        Assert.Equal("\"lit\" ✓", Await(Own())["lamp"]);
        // The two requests are the first read and the write. The second read is served from memory
        // although the answer was empty, and so is the read after the write.
        Assert.Equal(2, Gateway.Calls("/basic/stats").Count);

        // A restart forgets the question that it interrupts, and no answer.
        Platform.Stats.GetStats("client", "private", "player", 999_999);
        ServiceManager.OnTeardown();
        SignIn();
        Assert.Equal("\"lit\" ✓", Await(Own())["lamp"]);
        Assert.Equal(2, Gateway.Calls("/basic/stats").Count);

        Promise<Dictionary<string, string>> Own() => Platform.Stats.GetStats("client", "private", "player", Platform.User.id);
    }

    [Theory]
    [InlineData(12.5)]
    [InlineData(1.5e20)]
    public void A_score_reaches_the_board_in_any_culture(double score)
    {
        // German writes 12.5 as "12,5", so a score formatted in the current culture would reach
        // the platform garbled. The second case, 1.5e20, covers numbers written with an exponent.
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
        var (boards, player) = (Platform.Leaderboard, Platform.User.id);
        Await(boards.SetScore("regatta", score));

        var row = Assert.Single(Await(boards.GetBoard("regatta", 0, 200, outlier: player)).rankings);
        // The row has no "boost", so GetDoubleStat returns the fallback 2.
        Assert.Equal((player, 1, score, 2), (row.gt, row.rank, row.score, row.GetDoubleStat("boost", 2)));

        // Both players are looked up in a single ranks request, and one without a score gets rank
        // 0 instead of a failure.
        var rows = Await(Promise.Sequence([boards.GetUser("regatta", player), boards.GetUser("regatta", 999)]));
        Assert.Equal([(player, 1), (999, 0)], rows.Select(each => (each.gt, each.rank)));
        Assert.Single(Gateway.Calls("/object/leaderboards/regatta/ranks"));
    }
}
