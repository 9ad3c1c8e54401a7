using Engine.Hosting;
using Game.Social;

namespace Play.Tests.Outside;

/// <summary>As in the window, frames do not wait for the network here.</summary>
public sealed class SlowSharingTests() : OutsideGame(new HeadlessOptions { WaitsForWork = false })
{
    [Fact]
    public void A_post_without_an_answer_leaves_a_notice_after_ten_seconds_and_counts_when_the_answer_comes()
    {
        using var line = new HeldLine(Server.PlatformAddress, "twitter/status");
        Session.UseBackend(Server.PlatformAddress, $"{line.Address}/game/", Server.ContentAddress);
        StartIn("glasshouse");
        TwitterService.Authorized = true;
        var isAccepted = false;
        SocialShareRewardConfirmPopup.OpenWith("The lamp is lit.", null, null, () => isAccepted = true);
        var popup = Await<SocialShareRewardConfirmPopup>();

        Click(popup.confirmButton);
        Host.Run(seconds: 9.5);
        Assert.Equal((true, true), (popup.IsOpen, popup.spinner.IsRunning));
        var notice = Await<SocialShareRewardPendingPopup>();
        Host.Run(seconds: 1);
        Look("share-pending");
        Assert.False(popup.IsOpen || isAccepted || Panels.IsAnyUILocked);

        Click(notice.confirmButton);
        SocialShareRewardConfirmPopup.OpenWith("Another moment.", null, null, null);
        Host.Run(seconds: 1);
        line.Release();
        WaitUntil(() => isAccepted);
        Assert.True(popup.IsOpen);
    }

    /// <summary>Answers the requests with that word in their address only once it is told to.</summary>
    private sealed class HeldLine(string backend, string word) : Gateway(backend)
    {
        private readonly TaskCompletionSource _release = new();

        public void Release() => _release.SetResult();

        protected override async Task<(int Status, string Body)> AnswerAsync(Call call)
        {
            if (!call.Url.Contains(word))
                return await PassOnAsync(call);

            await _release.Task;
            return (200, "{}");
        }
    }
}
