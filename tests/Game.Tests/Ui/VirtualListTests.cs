/*
 * Tests lists that keep views just for the items in sight and reuse them while scrolling. The test
 * class is itself the source of items and of templates: the list calls back into it, which records
 * the filled indices and can interfere in the middle of a fill. Each test starts from a list that
 * has already shown its first items, with the record cleared, so that what is recorded afterwards
 * comes from the test's own steps.
 */
using Engine;
using Engine.Authoring;
using Game.Ui;

namespace Game.Tests.Ui;

/// <summary>Lists of 300 × 300 with cells of 100, which lie 10 apart.</summary>
public sealed class VirtualListTests : TestGame, IListSource, ITemplateSource
{
    private const string Vertical = """VirtualVerticalList cellSize="100" """;
    private const string Horizontal = """VirtualHorizontalList cellSize="100" """;
    private const string Grid = """VirtualGridList axis="vertical" limit="2" """;

    private readonly List<int> _filled = [];
    private SceneObject? _secondTemplate;
    /// <summary>
    /// Runs inside SetItem, so a test can change the list while it is being filled.
    /// </summary>
    private Action<int>? _onFilled;

    public int Count { get; private set; } = 50;

    /// <summary>
    /// A cell and its gap take 110, so scrolling by 220 passes two rows, and the 300 in sight reach
    /// rows 2, 3 and 4: start 2, end 5, the end being exclusive. A buffer adds a row on either
    /// side, and two columns double both numbers.
    /// </summary>
    [Theory]
    [InlineData(Vertical, 0, 220, 2, 5)]
    [InlineData(Vertical + """buffer="1" """, 0, 220, 1, 6)]
    [InlineData(Horizontal, -220, 0, 2, 5)]
    [InlineData(Grid, 0, 220, 4, 10)]
    public void Scrolling_fills_only_what_comes_into_sight(string kind, float x, float y, int start, int end)
    {
        var list = Show(kind);
        var seen = list.EndIndex;
        list.scrollView.Content.Position = new Vector2(x, y);
        Host.Step();

        Assert.Equal((start, end), (list.StartIndex, list.EndIndex));
        // Items 0 to 2 were filled before the scroll, so a vertical list may fill 3 and 4 but not
        // 2 again.
        Assert.Equal(Enumerable.Range(seen, end - seen), _filled);
        Assert.Equal(end - start, list.scrollView.Content.Owner.Children.Count);
        Assert.Null(list.GetCell(start - 1));
    }

    /// <summary>
    /// The first and last items cannot reach the middle: a cell's centre is 50 from the edge and
    /// the view's is 150, which leaves 100. Item 21 of the grid is in the second column, from 110
    /// to 210, whose centre 160 is 10 right of the middle.
    /// </summary>
    [Theory]
    [InlineData(Vertical, 20, 0, 0)]
    [InlineData(Vertical, 0, 0, 100)]
    [InlineData(Vertical, 49, 0, -100)]
    [InlineData(Horizontal, 20, 0, 0)]
    [InlineData(Horizontal, 49, 100, 0)]
    [InlineData(Grid, 21, 10, 0)]
    public void An_item_is_centred_as_far_as_the_ends_allow_with_the_views_there_are(string kind, int index, float x, float y)
    {
        var list = Show(kind);
        var first = list.GetCell(0)!;
        list.SetSourceAndCenterOn(this, index);

        Assert.Equal(new Vector2(x, y), list.Transform.ToLocal(list.GetCell(index)!.Transform.WorldRect.Center));
        Assert.True(first.IsActive);
    }

    [Fact]
    public void A_list_follows_its_templates_its_count_and_its_size()
    {
        var list = Show(Vertical);
        _secondTemplate = SceneObject.Detached("Special");
        list.Invalidate();
        Assert.Equal(("Tile", "Special"), (list.GetCell(0)!.Name, list.GetCell(1)!.Name));

        // Rows begin at 0, 110 and so on up to 550, so six of them touch a height of 600.
        list.Transform.Resize(Axis.Vertical, 600);
        Host.Step();
        Assert.Equal(6, list.EndIndex);

        // Scrolled to the far end first, so that emptying the list must also bring its range back
        // to 0.
        list.SetSourceAndCenterOn(this, 49);
        Count = 0;
        list.Invalidate();
        Assert.Equal((0, 0), (list.StartIndex, list.EndIndex));
        Assert.Empty(list.scrollView.Content.Owner.Children);
    }

    [Fact]
    public void A_row_may_be_destroyed_or_shorten_the_list_while_it_is_filled()
    {
        var list = Show(Vertical);
        list.GetCell(1)!.DestroyNow();
        list.Invalidate();
        Assert.True(list.GetCell(1)!.IsActive);

        // The destroyed view scrolls out of sight here, where the list would otherwise take it for
        // reuse.
        list.GetCell(2)!.DestroyNow();
        list.scrollView.Content.Position = new Vector2(0, 2000);
        Host.Step();

        list.SetSourceAndCenterOn(this, 0);
        _onFilled = index =>
        {
            // Invalidate fills item 1 again from within its own fill; the check of Count ends that
            // recursion.
            if (index != 1 || Count == 2)
                return;

            Count = 2;
            list.Invalidate();
        };
        _filled.Clear();
        list.Invalidate();

        Assert.Equal((0, 2), (list.StartIndex, list.EndIndex));
        Assert.All(_filled, index => Assert.InRange(index, 0, 1));
    }

    void IListSource.SetItem(SceneObject view, int index)
    {
        _filled.Add(index);
        _onFilled?.Invoke(index);
    }

    /// <summary>
    /// Null makes the list fall back on its own tile template.
    /// </summary>
    SceneObject? ITemplateSource.TemplateAt(int index) => index == 1 ? _secondTemplate : null;

    private AbstractVirtualList Show(string kind)
    {
        Mount("test", ("list.xml", $"""
            <object name="List" size="300">
              <ScrollView content="#Content" horizontal="true"/>
              <{kind} spacing="10" scrollView="#" tileTemplate="#Tile"/>
              <object name="Content" anchor="top-left" size="300"/>
              <object name="Tile" active="false"/>
            </object>
            """));
        var list = Runtime.Assets.Load<Template>("test/list").Instantiate().Get<AbstractVirtualList>()!;
        list.SetSource(this);
        Host.Step();
        _filled.Clear();
        return list;
    }
}
