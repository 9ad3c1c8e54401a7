using Engine;
using Engine.Widgets;
using Game.Ui;

namespace Game.Tests.Shell;

public sealed class AutoTapButtonTests : TestGame
{
    [Fact]
    public void A_button_taps_itself_once_for_each_countdown_that_is_not_stopped()
    {
        var taps = 0;
        var owner = new SceneObject("Proceed");
        new SceneObject("Button", owner).Add(new Button { Interactable = false }).Clicked.Add(() => taps++);
        var countdown = owner.Add<AutoTapButton>();

        Host.Run(seconds: 4.9);
        Assert.Equal(0, taps);
        Host.Run(seconds: 20);
        Assert.Equal(1, taps);

        countdown.ResetDelay(0);
        Host.Step();
        countdown.ResetDelay();
        countdown.StopAutoProceed();
        Host.Run(seconds: 20);
        Assert.Equal(2, taps);
    }
}
