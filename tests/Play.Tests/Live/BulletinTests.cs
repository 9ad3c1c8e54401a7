using Engine.Hosting;
using Game.Currency;
using Game.Framework;
using Game.Live;
using Game.Online.Platform;
using Game.Shell;
using Game.Ui;

namespace Play.Tests.Live;

public sealed class BulletinTests : EventGame
{
    private static GameAnnouncementService Notices => ServiceManager.Resolve<GameAnnouncementService>();

    [Fact]
    public void Each_channel_shows_its_view_and_reading_moves_no_row()
    {
        var board = OpenBoard();
        var details = board.bulletinDetails;
        var order = Titles(board);
        Look("bulletins");
        Assert.Equal("5/5", board.readUnreadCountText.Value);

        (string Title, bool HasGift, bool IsPromotion)[] views =
        [
            ("Lost property", true, false), ("We apologise for the door", true, false), ("Planned maintenance", false, false),
            ("Welcome to the guild", true, false), ("Lantern Regatta", false, true),
        ];
        foreach (var view in views)
        {
            Select(board, view.Title);
            Look($"bulletin-{view.Title.Split(' ')[0]}");
            Assert.Equal(
                view, (details.itemTitleText.Value, details.claimRewardButton.IsRunning, details.eventPromoImage.IsRunning));
        }

        Assert.Equal(order, Titles(board));
        Assert.Equal("3/5", board.readUnreadCountText.Value);
        Click(details.bulletinEventPromoButton!);
        Join();
        Assert.True(IsInEvent);
    }

    [Fact]
    public void Gifts_are_paid_once_and_must_be_collected_before_the_board_is_cleared()
    {
        var board = OpenBoard();
        Click(board.deleteAllButton);
        Assert.Contains("Not so fast", Read(Await<ConfirmationPopupPanel>()));
        Click("Back");
        Host.Run(0.5);

        Select(board, "Lost property");
        Click(board.bulletinDetails.claimRewardButton);
        Assert.Equal(["1 Button"], ReadRewards());
        Click(board.collectAllButton);
        Assert.Equal(["7 Sunstones", "50 Brass"], ReadRewards());
        Assert.False(board.collectAllButton.Interactable);

        Click(board.deleteAllButton);
        Click(Await<ConfirmationPopupPanel>().normalConfirm.confirmBtn);
        Host.Run(0.5);
        Assert.Equal(("0/0", "Nothing to report"), (board.readUnreadCountText.Value, board.bulletinDetails.itemTitleText.Value));
        Assert.False(Display.settingsNotification!.IsRunning);
    }

    [Fact]
    public void Without_the_realtime_channel_a_claim_unlocks_in_time_and_the_gift_still_arrives()
    {
        var board = OpenBoard();
        var realtime = ServiceManager.Resolve<PlatformService>().RealtimeSubscriptionManager;
        realtime.UnsubscribeAll();
        Host.Run(2, 0.1);

        Select(board, "Welcome to the guild");
        Click(board.bulletinDetails.claimRewardButton);
        Assert.Contains(Read(Await<ErrorPanel>()), line => line.Contains("courier"));
        Assert.False(Panels.IsAnyUILocked);

        // The late gift comes with the next one, and is not taken for it.
        Host.Tap(Key.Escape);
        Host.Run(0.5);
        Select(board, "Lost property");
        Click(board.bulletinDetails.claimRewardButton);
        realtime.SubscribeToProvider();
        Assert.Equal(["1 Button"], ReadRewards());
        Assert.Equal(5, Balance(CurrencySymbols.Hard));
    }

    private static string[] Titles(BulletinPanel board) =>
    [
        .. Enumerable.Range(0, Notices.Announcements!.Count)
            .Select(row => board.itemList.GetCell(row)!.Get<BulletinItem>()!.View.title),
    ];

    private void Select(BulletinPanel board, string title)
    {
        Click(board.Owner.GetAllInChildren<BulletinItem>().Single(row => row.View.title == title));
        Host.Run(0.5);
    }

    private BulletinPanel OpenBoard()
    {
        StartQualified(RegattaStart.AddHours(1));
        DismissUntil<EventEnterPanel>();
        Dismiss();
        Assert.True(Display.settingsNotification!.IsRunning);
        Click(Display.gamesettingsButton);
        Click(Await<GameSettingsMenu>().bulletinButton);
        var board = Await<BulletinPanel>();
        Host.Run(0.5);
        return board;
    }
}
