using Backend;
using Engine.Hosting;
using Game.Ads;
using Game.Collection;
using Game.Framework;
using Game.Live;
using Game.Rewards;
using Game.Store;
using Play.Tests.Live;

namespace Play.Tests.Playthrough;

/// <summary>
/// A new player's first hour with story, tutorials and events all on: three buildings and First Spark. Each case runs for about
/// a minute, so only with <c>-explicit on</c>. With VARROW_PICTURES, it leaves pictures of every screen.
/// </summary>
public sealed class FirstHourTests(ITestOutputHelper output) : PlayedGame(new HeadlessOptions { ScreenSize = new(1280, 720) })
{
    /// <summary>
    /// Of the shipped tutorials, and the two with which First Spark begins. One more may come: the lesson about outfits waits
    /// for one that can be paid and helps in the building.
    /// </summary>
    private const int Lines = 25;

    private static readonly Type[] Features =
    [
        typeof(PlotPointPanel), typeof(BossFightPanel), typeof(ShopPanel), typeof(RewardMomentPanel), typeof(OfferPanel),
        typeof(AgentDetailsPanel), typeof(GeneratorUpgradeConfirmationPopup), typeof(TradePanel), typeof(EventEnterPanel),
    ];

    [Theory(Explicit = true)]
    [InlineData("en")]
    [InlineData("de")]
    public void Every_feature_and_every_line_comes_once_and_in_its_turn(string language)
    {
        LanguageManager.SetLanguage(language);
        var diary = Begin(language);

        Play(new CuriousPlayer(this, diary) { WaitsForInvitations = true }, diary);

        Assert.Contains(typeof(FloatingAdPopupPanel), diary.Opened);
        Assert.Distinct(diary.Heard);
        Assert.InRange(diary.Heard.Count, Lines, Lines + 1);
    }

    [Fact(Explicit = true)]
    public void Closing_the_game_on_each_new_screen_leads_into_no_dead_end()
    {
        var diary = Begin("leaving");

        Play(new CuriousPlayer(this, diary) { KeepsLeaving = true }, diary);
    }

    /// <summary>Coins go to the wallet by themselves, and do not count.</summary>
    [Fact(Explicit = true)]
    public void A_hundred_rewards_at_most_wait_for_a_tap()
    {
        var diary = Begin("cards");
        try
        {
            new CuriousPlayer(this, diary).PlayFor(minutes: 60);
        }
        finally
        {
            output.WriteLine(diary.Close());
        }

        Assert.InRange(diary.Cards, 1, 100);
    }

    private Diary Begin(string picturePrefix)
    {
        Start(new HeadStart { WithTutorials = true, WithStory = true, Events = HeadStartEvents.All });
        return new Diary(this, picturePrefix);
    }

    private void Play(CuriousPlayer player, Diary diary)
    {
        try
        {
            player.PlayUntil(() => EventGame.IsInEvent, withinMinutes: player.KeepsLeaving ? 180 : 60);
            player.PlayFor(minutes: 12);
            player.LeaveTheEvent();
            player.PlayUntil(() => Simulation.ServerContent.currentStageIndex == 3, withinMinutes: 30);
            player.PlayFor(minutes: 1);
        }
        finally
        {
            output.WriteLine(diary.Close());
        }

        Assert.Empty(diary.Flaws);
        Assert.Empty(Features.Except(diary.Opened));
        Host.AssertNoWarnings();
    }
}
