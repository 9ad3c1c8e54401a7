/*
 * Tests ClipPlayer with clips written as XML. PlayerOf builds an object with the player and a
 * child named Dot; the tests then advance the host by known steps and compare the driven
 * properties with values worked out from the keys. They cover tracks, blends, events, clips from
 * files, errors in tracks, and allocation.
 */
using Engine.Animation;
using Engine.Assets;
using Engine.Drawing;

namespace Engine.Tests.Animation;

public sealed class ClipTests : EngineTest
{
    /// <summary>
    /// Lasts one second and drives a number, a colour and a truth value, so one step shows how each
    /// kind changes between keys.
    /// </summary>
    private const string Rise = """
        <clip name="rise"><tracks>
          <track object="Dot" property="Position.Y" keys="0: 0; 1: 100"/>
          <track object="Dot" property="Box.Color" keys="0: black; 1: white"/>
          <track object="Dot" property="Active" keys="0: true; 1: false"/>
        </tracks></clip>
        """;

    /// <summary>
    /// The events stand in reverse order of time, so they are heard in the right order only if the
    /// player goes by their times. The track names no object and so drives the player's own.
    /// </summary>
    private const string Tick = """
        <clip name="tick" loop="true" length="0.1">
          <tracks><track property="Scale" keys="0: 1; 0.1: 2 3"/></tracks>
          <events><event time="0.1" name="b"/><event time="0" name="a"/></events>
        </clip>
        """;

    [Fact]
    public void A_clip_drives_its_properties_and_ends_once()
    {
        var player = PlayerOf(Rise, """autoplay="true" """);
        var (dot, finished) = (player.Owner.Find("Dot")!, 0);
        player.Finished += _ => finished++;

        // A quarter of the way gives 25 of 100 and a grey of 0.25. X stays 7 because only Y has a
        // track, and Active keeps its first key, as a truth value has nothing in between.
        Host.Step(0.25);
        Assert.Equal(new Vector2(7, 25), dot.Transform.Position);
        Assert.Equal(new Color(0.25f, 0.25f, 0.25f), dot.Get<Box>()!.Color);
        Assert.True(dot.ActiveSelf);

        // Runs well past the end, where the last keys must hold and Finished must not be raised
        // again.
        Host.Run(2, step: 0.2);
        Assert.Equal((100, false, false, 1), (dot.Transform.Position.Y, dot.ActiveSelf, player.IsPlaying, finished));

        // Rewinding brings back the values of the first keys, with Dot active again, but does not
        // start the clip.
        player.Rewind();
        Assert.Equal((0, true, false), (dot.Transform.Position.Y, dot.ActiveSelf, player.IsPlaying));
    }

    [Fact]
    public void A_blend_starts_from_the_present_values()
    {
        var player = PlayerOf(
            Rise + """<clip name="rest"><tracks><track object="Dot" property="Position.Y" keys="-40"/></tracks></clip>""");
        var dot = player.Owner.Find("Dot")!.Transform;
        // Puts Y at 60 without playing. Half of the blend then leads to 60 + (-40 - 60) * 0.5 =
        // 10, and its end to -40.
        player.Sample(0.6f);

        player.Play("rest", blend: 0.5f, Ease.Linear);
        Assert.Equal(60, dot.Position.Y, 1e-3f);
        Host.Step(0.25);
        Assert.Equal(10, dot.Position.Y, 1e-3f);
        Host.Step(0.25);
        Assert.Equal((-40, false), (dot.Position.Y, player.IsPlaying));
    }

    /// <summary>
    /// A step of 0.25 over a clip of 0.1 passes a at 0, b and a at 0.1, and b and a at 0.2. A limit
    /// of 99 is never reached, while 2 stops the clip within the step, and the remaining events
    /// must not follow.
    /// </summary>
    [Theory]
    [InlineData(99, "ababa")]
    [InlineData(2, "ab")]
    public void A_long_step_raises_every_event_in_order_until_a_handler_stops_the_clip(int stopAfter, string expected)
    {
        var (player, heard) = (PlayerOf(Tick), "");
        player.EventReached += moment =>
        {
            // Each name is one letter, so the length of the text is the number of events heard.
            if ((heard += moment.Name).Length == stopAfter)
                player.Stop();
        };

        player.Play();
        Host.Step(0.25);

        Assert.Equal(expected, heard);
    }

    [Fact]
    public void A_clip_may_be_a_file()
    {
        // The clip has no name of its own and is played under that of its file. A quarter of a
        // second gives 20 of the 80 degrees.
        AddFile("clips/turn.xml", """<Clip><tracks><track property="Rotation" keys="0: 0; 1: 80"/></tracks></Clip>""");
        var player = Build("""<object><ClipPlayer clips="test/clips/turn"/></object>""").Get<ClipPlayer>()!;

        player.Play("turn");
        Host.Step(0.25);

        Assert.Equal(20, player.Transform.Rotation);
    }

    [Theory]
    [InlineData("Dit", "Scale", "1", "Did you mean \"Dot\"?")]
    [InlineData("Dot", "Scael", "1", "not \"Scael\"")]
    [InlineData("Dot", "Box.Colour", "ink", "Did you mean \"Color\"?")]
    [InlineData("Dot", "CanvasGroup.Alpha", "1", "one of its components")]
    [InlineData("Dot", "Position.Z", "1", "no number \"Z\"")]
    [InlineData("Dot", "Box.Color", "0: 5", "Expected a colour")]
    public void A_wrong_track_is_an_error_of_the_file(string path, string property, string keys, string expected)
    {
        var clip = $"""<clip><tracks><track object="{path}" property="{property}" keys="{keys}"/></tracks></clip>""";

        var error = Assert.Single(Assert.Throws<ContentException>(() => PlayerOf(clip)).Errors);

        // PlayerOf puts the clips on the first line of its XML, so that is the line the error must
        // name.
        Assert.Equal(("built.xml", 1), (error.File, error.Line));
        Assert.Contains(expected, error.Message);
    }

    [Fact]
    public void Playing_and_blending_allocate_nothing()
    {
        var player = PlayerOf(Rise + Tick);
        // A first round outside the measurement takes the allocations that occur only once, so
        // that the second must have none.
        PlayBoth();

        Assert.Equal(0, Allocations.Of(PlayBoth));

        void PlayBoth()
        {
            player.Play("rise", blend: 0.1f);
            Host.RunFrames(20);
            player.Play("tick", blend: 0.1f);
            Host.RunFrames(20);
        }
    }

    /// <summary>
    /// Dot starts with an x of 7, which lets a test see that a track for Y leaves X alone.
    /// </summary>
    private ClipPlayer PlayerOf(string clips, string attributes = "") => Build($"""
        <object><ClipPlayer {attributes}><clips>{clips}</clips></ClipPlayer>
          <object name="Dot" x="7"><Box/></object>
        </object>
        """).Get<ClipPlayer>()!;
}
