using Engine;
using Engine.Hosting;
using Game.Shell;
using Game.Ui;

namespace Play.Tests.Shell;

/// <summary>As in the window, frames do not wait for the network here.</summary>
public sealed class SlowStartTests() : PlayedGame(new HeadlessOptions { WaitsForWork = false })
{
    [Fact]
    public void The_title_lives_on_while_the_backend_is_silent_and_a_dropped_line_can_be_retried()
    {
        using (var gateway = new Gateway(Server.PlatformAddress))
        {
            gateway.Plan("/game/user", Gateway.Silence);
            Session.UseBackend(Server.PlatformAddress, $"{gateway.Address}/game/", Server.ContentAddress);
            Session.Boot();
            WaitUntil(() => gateway.Calls("/game/user") is [_]);

            Host.Run(seconds: 2);
            Click($"Guild card no. {PlayerId}");
            Assert.Equal($"{PlayerId}", Host.Clipboard);
            Assert.Contains("Looking you up in the ledger…", Read(Runtime.Scenes.FindAll<StartupLoadingScreen>().Single()));
        }

        WaitUntil(() => Usable<ErrorPanel>() is not null);
        Assert.NotEmpty(TakeErrors());
        Session.UseBackend(Server.Address);
        Click("Okay");
        WaitUntil(() => Usable<LegalPopupPanel>() is not null);
    }
}
