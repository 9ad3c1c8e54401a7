using Engine;
using Game.Framework;
using Game.Framework.Spew;

namespace Game.Tests.Framework;

public sealed class UtilityTests : TestGame
{
    [Fact]
    public void Events_reach_the_listeners_of_the_type_they_are_raised_as()
    {
        List<string> heard = [];
        GameEventManager.GameEventDelegate<Rang> onRang = _ => heard.Add("rang");
        GameEventManager.AddListener<GameEvent>(_ => heard.Add("any"));
        GameEventManager.AddListener(onRang);

        GameEventManager.Raise(new Rang());
        GameEventManager.Raise<GameEvent>(new Rang());
        GameEventManager.RemoveListener(onRang);
        GameEventManager.Raise(new Rang());

        Assert.Equal(["rang", "any"], heard);
        Assert.Throws<ArgumentException>(() => GameEventManager.Raise<Rang>(null!));
    }

    [Fact]
    public void Spew_is_filtered_unless_it_is_long()
    {
        Host.Logged.Clear();
        Logger.filter = "net";
        Logger.DoSpew("{0}msg sent", ["net"]);
        Logger.DoSpew("NetMsg sent");
        Logger.DoLongSpew(new string('a', 991));
        Logger.filter = "";

        Assert.Equal(["netmsg sent", "LongSpew:  : " + new string('a', 990), "a"], Host.Logged.Select(entry => entry.Message));
    }

#if !SPEW_ALL && !SPEW_CHAT
    [Fact]
    public void A_topic_that_is_off_does_not_even_evaluate_its_arguments()
    {
        var evaluated = false;
        ChatLogger.LogFormat("{0}", evaluated = true);
        Assert.False(evaluated);
    }
#endif

    [Fact]
    public void A_scene_can_keep_an_object_and_disable_what_is_not_for_the_desktop()
    {
        Mount("test", ("Scene.xml", """
            <object name="Kept">
              <DontDestroy/>
              <DisableComponentsOnPlatform>
                <disableComponents>
                  <item component="#Phone" platformToDisableOn="Standalone"/>
                  <item component="#Desk" platformToDisableOn="Android"/>
                  <item platformToDisableOn="Standalone"/>
                </disableComponents>
              </DisableComponentsOnPlatform>
              <object name="Phone"><CanvasGroup/></object>
              <object name="Desk"><CanvasGroup/></object>
            </object>
            """));
        Runtime.Scenes.Load("test/Scene");
        Host.Step();
        Runtime.Scenes.Load("Empty");
        Host.Step();

        Assert.Equal([false, true], Runtime.Scenes.FindRoot("Kept")!.Children.Select(child => child.Components[0].Enabled));
    }

    [Theory]
    [InlineData(20, 150)]
    [InlineData(96, 96)]
    [InlineData(1200, 150)]
    [InlineData(float.NaN, 150)]
    public void An_absurd_density_is_not_believed(float reported, float expected) =>
        Assert.Equal(expected, ScreenUtl.Plausible(reported));

    private sealed class Rang : GameEvent;
}
