using Game.IdleScreen;
using Game.Live;

namespace Play.Tests.Live;

public sealed class MorningTests : EventGame
{
    [Fact]
    public void The_welcome_back_comes_before_the_regatta_that_has_begun_overnight()
    {
        StartQualified(RegattaStart.AddHours(-1));
        Dismiss();
        Quit(awayFor: TimeSpan.FromHours(8));
        Start();

        var welcome = Await<ReentryPopupPanel>();
        Host.Run(3, 0.1);
        Assert.False(Panels.IsPanelOpen<EventEnterPanel>());

        Click(welcome.continueButton);
        Await<EventEnterPanel>();
    }
}
