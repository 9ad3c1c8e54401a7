using System.Text.RegularExpressions;
using Backend;
using Engine.Hosting;
using Game.DevConsole;
using Game.Online.Resources;
using Game.Rewards;
using Game.Social;
using Game.Store;
using Play.Tests.Outside;

namespace Play.Tests.DevConsole;

/// <summary>The cheats that open or advance the game's features, typed in the middle of the game.</summary>
public sealed class FeatureCheatTests : ConsoleGame
{
    [Theory]
    [InlineData("bossfight harbour_kiosk shootout_configs", "BossFightPanel")]
    [InlineData("plotpoint plot_dusk_02_end plot_dusk_02_end", "PlotPointPanel")]
    [InlineData("reward currency brass 5", "Reward")]
    [InlineData("movie bakehouse", "PlaybillPanel")]
    [InlineData("ad show", "PlaybillPanel")]
    [InlineData("adtime 0; pig collect", "Reward")]
    [InlineData("floating show", "FloatingAdPopupPanel")]
    [InlineData("ui collectorsinfopopup", "CollectorsInfoPopupPanel")]
    [InlineData("offerwall", "Errand")]
    [InlineData("tapjoy", "Reward")]
    [InlineData("tapjoy panel", "Reward")]
    [InlineData("sr website", "Reward")]
    [InlineData("sr cheat", "Reward")]
    [InlineData("twitter popup", "SocialShareRewardConfirmPopup")]
    [InlineData("twitter timeout", "SocialShareRewardPendingPopup")]
    [InlineData("twitter rewards", "GenericRewardPanel")]
    [InlineData("appreview show", "ReviewPromptPanel")]
    [InlineData("reenter", "Reentry")]
    [InlineData("below_min_version", "ErrorPanel")]
    public void A_cheat_opens_its_panel(string lines, string panel)
    {
        Start(new HeadStart("observatory") { IsAutomated = true });
        foreach (var line in lines.Split("; "))
            Assert.DoesNotContain("failed", Type(line));
        if (Console.IsOpen)
            Host.Tap(Key.F1);
        Host.RunUntil(() => Panels.ActivePanels.Any(each => each.GetType().Name.Contains(panel)), withinSeconds: 4, step: 0.1);
    }

    [Theory]
    [InlineData("boost 100", "setting boost")]
    [InlineData("floating 0 1", "Floating ad was shown: True")]
    [InlineData("floating reset", "Sent request")]
    [InlineData("freeoffer force", "free offer button")]
    [InlineData("offer special button", "Special Button spawned")]
    [InlineData("offer automation reset", "Reset all")]
    [InlineData("reveal", "playing a reveal")]
    [InlineData("ahigh", "autohighlight on")]
    [InlineData("td", "is ON")]
    public void A_cheat_answers_and_play_goes_on(string line, string answer)
    {
        Start(new HeadStart("observatory") { IsAutomated = true });
        Assert.Contains(answer, Type(line));
        Host.Tap(Key.F1);
        Host.Run(seconds: 3, step: 0.1);
        Sync();
    }

    [Fact]
    public void The_visitor_is_collected_only_when_it_is_due()
    {
        Start(new HeadStart("observatory"));
        Assert.Contains("Request failed", Type("floating collect"));
        Host.Clock.Advance(TimeSpan.FromMinutes(10));

        var paid = Regex.Match(Type("floating collect"), "floating ad success: reward: 1\n {8}:(.+), ([0-9]+), [0-9]+");
        var resource = ResourceCache.Current.GetCached(long.Parse(paid.Groups[2].Value)) as IDisplayableResource;
        Assert.Equal(paid.Groups[1].Value, resource?.Name);
    }

    [Fact]
    public void A_race_is_advanced_by_tiers_and_claimed_and_its_curios_are_raised()
    {
        JoinRegatta(TimeSpan.FromDays(2));
        var before = Type("event progress");
        Type("event tier 3");
        Sync();
        Assert.NotEqual(before, Type("event progress"));
        Assert.Equal("Can't go backwards", Type("event tier 1"));

        Assert.EndsWith("Request succeeded", Type("egold 100000"));
        Assert.EndsWith("Request succeeded", Type("grant collector curio_banjo 500"));
        Assert.EndsWith("Request succeeded", Type("collector upgrade curio_banjo"));
        Assert.Matches("Requesting to claim|not ready", Type("collector claim curio_banjo"));
        Assert.Equal("opening leaderboard...", Type("event lb"));
        Sync();

        Type("cd", seconds: 2);
        Host.Clock.Advance(TimeSpan.FromDays(2));
        Host.Run(seconds: 10, step: 0.1);
        Assert.Matches("Claimed Rank: [0-9]+ Score: [1-9]", Type("event claim", seconds: 1));
    }

    [Theory]
    [InlineData("twitter post")]
    [InlineData("twitter picture")]
    public void The_board_is_signed_posted_on_and_shared(string line)
    {
        Start(new HeadStart("glasshouse"));
        Assert.Equal("Nothing was posted. Use TWITTER init first.", Type(line));
        Type("twitter init");
        Assert.True(VexorConsole.AsyncCommandInProcess);
        NoticeboardPage.Sign(Host);
        Host.RunUntil(() => !VexorConsole.AsyncCommandInProcess);

        Assert.Equal(line, Type(line, seconds: 0));
        Host.RunUntil(() => !VexorConsole.AsyncCommandInProcess);
        Assert.Contains("Welcome to Varrow", NoticeboardPage.Read());
        Assert.Empty(Directory.GetFiles(Host.Folders.Data, "Screenshot_*"));

        Type("twitter share");
        Await<SocialShareRewardConfirmPopup>();
    }

    [Fact]
    public void A_purchase_at_the_till_can_be_made_and_left()
    {
        Start(new HeadStart("glasshouse_again") { IsAutomated = true });
        const string line = "iap_buy listing.night_market.handful till.handful";
        Type(line);
        Click(Await<TillPanel>().leaveButton);
        Host.Run(seconds: 1);
        Assert.EndsWith("Purchase Cancelled", Output);

        Type(line);
        Click(Await<TillPanel>().ringButton);
        Host.Run(seconds: 1);
        Assert.Matches("Purchase Complete: [1-9]", Output);
        Assert.Equal(5, Balance("currency.hard_currency"));
    }
}
