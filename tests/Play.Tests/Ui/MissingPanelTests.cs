using Game.Bundles;
using Game.Framework;
using Game.IdleScreen;
using Game.Live;
using Game.Online.Platform.Announcements;
using Game.Rewards;
using Game.Social;
using Game.Ui;
using Play.Tests.Live;

namespace Play.Tests.Ui;

/// <summary>Panels whose bundles cannot be loaded. The game goes on as if the player had closed them.</summary>
public sealed class MissingPanelTests : EventGame
{
    private static readonly Dictionary<string, Action<Action>> Openers = new()
    {
        ["stage intro"] = next => OperationIntroPanel.DoOpen(Simulation.ServerContent, next),
        ["stage played again"] = OperationRerunPopup.OpenWith,
        ["stage completed"] = next => OperationRebootLegacyPanel.OpenWith(null, next),
        ["ascension"] = next => AscensionPopupPanel.OpenWith(isConfirmed =>
        {
            Assert.False(isConfirmed);
            next();
        }),
        ["event thresholds"] = next => EventThresholdPanel.OpenWith(next, onEventEnd: false),
        ["final ranks"] = next => EventLeaderboardPanel.OpenWith("regatta", LeaderboardMode.AsIs, next),
        ["all ranks"] = next => FullEventLeaderboardPanel.OpenWith("regatta", next),
        ["event message"] = next => EventPopupPanel.Build().OnClose(next).Open(),
        ["announcement"] = next => AnnouncementPanel.OpenWith(new AnnouncementView(), next),
        ["question"] = next => ConfirmationPopupPanel.Build().OnCancel(next).Open(),
        ["unlocked"] = next => RewardUnlockPanel.OpenWith([], next),
        ["review"] = next => ReviewPromptPanel.OpenWith(reason: null, next),
        ["reward pending"] = next => SocialShareRewardPendingPopup.OpenWith("", "", onConfirm: null, next),
    };

    [Fact]
    public void What_was_to_follow_a_panel_that_cannot_be_loaded_follows_once()
    {
        StartQualified(RegattaStart.AddHours(1));
        Dismiss();
        ServiceManager.Resolve<AssetBundleManager>().baseDownloadUrl = "file:///nowhere/";
        foreach (var (name, open) in Openers)
        {
            var followed = 0;
            open(() => followed++);
            Host.Run(seconds: 1, step: 0.1);

            Assert.Equal((name, 1, false), (name, followed, Panels.IsAnyUILocked));
            Assert.Contains("cannot be loaded", string.Join('\n', TakeErrors()));
            Await<ErrorPanel>().Close();
        }
    }
}
