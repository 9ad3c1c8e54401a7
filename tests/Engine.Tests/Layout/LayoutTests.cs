using Engine.Authoring;
using Engine.Layout;

namespace Engine.Tests.Layout;

public sealed class LayoutTests : EngineTest
{
    private const string Two = """<object size="100 20"/><object size="50 40"/>""";

    private const string Five = "<object/><object/><object/><object/><object/>";

    [Theory]
    [InlineData("""<HorizontalGroup spacing="10" padding="5 6"/>""" + Two, "5 6 100 20; 115 6 50 40")]
    [InlineData("""<HorizontalGroup spacing="10" align="center"/>""" + Two, "120 90 100 20; 230 80 50 40")]
    [InlineData("""<VerticalGroup align="bottom-right"/>""" + Two, "300 140 100 20; 350 160 50 40")]
    [InlineData("""<VerticalGroup widths="fill" padding="10"/>""" + Two, "10 10 380 20; 10 30 380 40")]
    [InlineData("""<HorizontalGroup widths="fill" heights="fill" spacing="20"/>""" + Two, "0 0 190 200; 210 0 190 200")]
    [InlineData("""
        <HorizontalGroup/><object size="100 20"/>
        <object height="20"><LayoutElement flexibleWidth="1"/></object>
        <object height="20"><LayoutElement preferredWidth="60" flexibleWidth="2"/></object>
        """, "0 0 100 20; 100 0 80 20; 180 0 220 20")]
    [InlineData("""
        <HorizontalGroup/><object size="100 20"/>
        <object height="20"><LayoutElement minWidth="100" preferredWidth="300"/></object>
        <object height="20"><LayoutElement preferredWidth="200"/></object>
        """, "0 0 100 20; 100 0 200 20; 300 0 100 20")]
    [InlineData("""
        <VerticalGroup/><object rect="7 8 9 10"><LayoutElement ignore="true"/></object>
        <object size="1" active="false"/><object size="30"/>
        """, "7 8 9 10; 0 0 30 30")]
    [InlineData("""<GridGroup cellSize="120 50" spacing="20 10" align="top"/>""" + Five,
        "0 0 120 50; 140 0 120 50; 280 0 120 50; 70 60 120 50; 210 60 120 50")]
    [InlineData("""<GridGroup cellSize="10" columns="2"/>""" + Five,
        "0 0 10 10; 10 0 10 10; 0 10 10 10; 10 10 10 10; 0 20 10 10")]
    [InlineData("""<VerticalGroup widths="fill"/><object><AspectRatio ratio="4"/></object>""", "0 0 400 100")]
    [InlineData("""<VerticalGroup widths="preferred"/><object height="9"><Image picture="kit/shapes#shield"/></object>""",
        "0 0 72 9")]
    [InlineData("""<object><AspectRatio mode="fit-in-parent"/></object>""", "100 0 200 200")]
    [InlineData("""<object><AspectRatio mode="cover-parent"/></object>""", "0 -100 400 400")]
    public void Children_are_placed(string inside, string expected)
    {
        var group = Show($"""<object rect="0 0 400 200">{inside}</object>""").Children[0];

        var rects = group.Children.Where(child => child.IsActive).Select(child => child.Transform.WorldRect);

        Assert.Equal(expected, string.Join("; ", rects.Select(AsAuthored)));

        string AsAuthored(Rect rect) =>
            FormattableString.Invariant($"{rect.X:0} {Host.ScreenSize.Y - rect.Max.Y:0} {rect.Width:0} {rect.Height:0}");
    }

    [Fact]
    public void A_height_follows_the_width_through_nested_groups_within_one_frame()
    {
        var outer = ShowNested();
        Assert.Equal(new Vector2(220, 70), outer.Transform.Size);

        outer.Transform.Resize(Axis.Horizontal, 120);
        Host.Step();

        Assert.Equal(new Vector2(120, 120), outer.Transform.Size);
    }

    [Fact]
    public void Every_kind_of_change_reaches_the_outermost_group()
    {
        var outer = ShowNested();
        var extra = new SceneObject("Extra", outer.Find("Inner"));

        After(() => extra.Transform.Resize(new Vector2(30)), 100);
        After(() => extra.ActiveSelf = false, 70);
        After(() => extra.ActiveSelf = true, 100);
        After(() => extra.Add(new LayoutElement { PreferredHeight = 5 }), 75);
        After(() => extra.Get<LayoutElement>()!.Ignore = true, 70);
        After(() => extra.Get<LayoutElement>()!.Ignore = false, 75);
        After(extra.Destroy, 70);
        After(() => outer.GetInChildren<Words>()!.Area = 20000, 120);

        void After(Action change, float height)
        {
            change();
            Host.Step();
            Assert.Equal(height, outer.Transform.Size.Y);
        }
    }

    [Fact]
    public void Many_changes_cost_one_layout_and_none_costs_none()
    {
        var words = ShowNested().GetInChildren<Words>()!;
        var once = MeasuresOf(() => words.Area = 5000);

        Assert.Equal(once, MeasuresOf(() => (words.Area, words.Area, words.Area) = (1000, 2000, 3000)));
        Assert.Equal(0, MeasuresOf(() => { }));

        int MeasuresOf(Action change)
        {
            words.Measures = 0;
            change();
            Host.RunFrames(3);
            return words.Measures;
        }
    }

    [Fact]
    public void A_layout_can_be_had_at_once()
    {
        var outer = ShowNested();
        outer.GetInChildren<Words>()!.Area = 20000;

        outer.RebuildLayoutNow();

        Assert.Equal(120, outer.Transform.Size.Y);
    }

    private SceneObject ShowNested() => Show("""
        <object width="220">
          <VerticalGroup widths="fill" heights="preferred" padding="10"/><ContentSize vertical="true"/>
          <object name="Inner"><VerticalGroup widths="fill" heights="preferred"/><object><Words area="10000"/></object></object>
        </object>
        """).Children[0];

    /// <summary>Like a text that wraps: the narrower, the higher.</summary>
    private sealed class Words : LayoutComponent, ILayoutContent
    {
        [Authored] public float Area { get; set => Change(ref field, value); }

        public int Measures { get; set; }

        public Extent Measure(Axis axis)
        {
            Measures++;
            return axis == Axis.Horizontal ? new Extent(0, 1000) : Extent.Exactly(Area / Transform.Size.X);
        }
    }
}
