using Engine;
using Engine.Authoring;
using Engine.Drawing;
using Game.Online.GameServer;
using Game.Online.GameServer.Tutorial;
using Game.Tutorial;

namespace Play.Tests.Tutorials;

/// <summary>What an object may bring along to be pointed at, and the ways to end a hint from outside.</summary>
public sealed class HighlightTests : ScriptedGame
{
    private const string Thing = "MainHUDPanel:Thing";

    /// <summary>Has each kind of highlight. Those that can lay a background behind it do.</summary>
    private const string ThingTemplate = """
        <object name="Thing" size="300 120">
          <Box color="paper"/>
          <Button/>
          <TutorialID tutorial_id="Thing"/>
          <object name="Frame" stretch="all"><CanvasGroup alpha="0"/><SimpleUIHighlight canvasGroup="#"/></object>
          <use template="kit/highlight-rings" name="Rings">
            <HighlightRings bgOverlayRect="#BehindRings"/>
            <object name="BehindRings" size="9" active="false"/>
          </use>
          <object name="Pointer" stretch="all" active="false">
            <HighlightArrow animator="#Tip" arrowTransform="#Tip" bgOverlayRect="#BehindArrow"/>
            <object name="Tip" anchor="top" size="0"><UIAnimator stateMachineData="states/arrow" rectTarget="#"/></object>
            <object name="BehindArrow" size="9" active="false"/>
          </object>
        </object>
        """;

    [Fact]
    public void Every_highlight_of_an_object_shows_with_its_background_and_goes_home_again()
    {
        StartWith(
            State("first", $"""<highlight ui_highlights="{Thing}" ui_triggers="{Thing}"/>""") + State("last"));
        Runtime.Assets.Mount("test", new TextSource(new Dictionary<string, string> { ["thing.xml"] = ThingTemplate }));
        var thing = Runtime.Assets.Load<Template>("test/thing").Instantiate(Display.Owner.Children[^1]);
        SceneObject Part(string name) => thing.Walk(includeInactive: true).Single(part => part.Name == name);
        var (frame, tip) = (Part("Frame").Get<CanvasGroup>()!, Part("Tip"));
        SceneObject[] backgrounds = [Part("BehindRings"), Part("BehindArrow")];

        Next();

        Look("highlights");
        Assert.Equal(1, frame.Alpha);
        Assert.All(backgrounds, back => Assert.True(back.IsActive && back.Parent == thing.Parent));
        Assert.All(backgrounds, back => Assert.True(back.SiblingIndex < thing.SiblingIndex));
        AssertSame(thing.Transform.WorldRect, backgrounds[1].Transform.WorldRect);
        Assert.Same(Mask.pieces, tip.Parent);

        Tap(Thing);

        Assert.Equal(0, frame.Alpha);
        Assert.All(backgrounds, back => Assert.False(back.ActiveSelf));
        Assert.Equal(["Rings", "Pointer"], backgrounds.Select(back => back.Parent!.Name));
        Assert.Equal("Pointer", tip.Parent!.Name);
    }

    [Fact]
    public void Code_can_use_a_trigger_for_the_player_and_an_answer_can_bring_events()
    {
        StartWith(
            State("first", $"""<tooltip ui_triggers="{BuyUnits}" body="Buy" body.de="Kauf"/>""")
            + """<state id="second" event="stage_began"/><state id="third" event="ready_to_ascend"/>""" + State("last"));
        Next();

        Tutorials.ForceFire(Target(Cog).Get<TutorialID>()!);
        Assert.True(Tutorials.HasCommands);
        Tutorials.ForceFire(Target(BuyUnits).Get<TutorialID>()!);
        Assert.False(Tutorials.HasCommands);

        string? before = null;
        var answered = TutorialStateMachineManager.AppendEvents(
            _ => before = Script.CurrentState!.Id, new() { ["event"] = "stage_began" }, new() { ["event"] = "ready_to_ascend" });
        answered(null!);
        Assert.Equal(("first", "third"), (before, Script.CurrentState!.Id));
    }
}
