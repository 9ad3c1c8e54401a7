/*
 * Checks the helpers for numbers, lists, random picks, clock texts, scene objects and bit grids,
 * mainly at their edges: rounding, equal items, zero weights, cells outside a grid. The random
 * ones are judged over many draws. Two small types at the end serve as a weighted item and as a
 * component that records when it was set up.
 */
using System.Globalization;
using System.Text;
using Engine;
using Game.Framework;

namespace Game.Tests.Framework;

public sealed class ExtensionTests : TestGame
{
    /// <summary>
    /// With places, halves round away from zero and carry: 0.125 gives 0.13, and 1.999996 gives
    /// 2.00000. With none, the fraction is cut off, so -2.9 gives -2. A result of zero loses its
    /// minus sign, and 1e20 lies beyond the range of long.
    /// </summary>
    [Theory]
    [InlineData(1.05, 2, "1.05")]
    [InlineData(0.125, 2, "0.13")]
    [InlineData(-0.25, 2, "-0.25")]
    [InlineData(-0.001, 2, "0.00")]
    [InlineData(1.999996, 5, "2.00000")]
    [InlineData(-2.9, 0, "-2")]
    [InlineData(-0.9, 0, "0")]
    [InlineData(1e20, 1, "100000000000000000000.0")]
    [InlineData(0.5, 17, "0.50000000000000000")]
    public void Numbers_are_appended_with_a_fixed_count_of_places(double value, uint places, string expected)
    {
        CultureInfo.CurrentCulture = new CultureInfo("sv-SE");
        // long.MinValue has no positive counterpart in long, so negating it before writing the
        // digits would overflow.
        var text = new StringBuilder().Concat(value, places).Append(' ').Concat(long.MinValue);
        Assert.Equal($"{expected} -9223372036854775808", text.ToString());
    }

    /// <summary>
    /// A 5 or 1 equals the last or first item and is added again; the 3 in the middle is dropped.
    /// </summary>
    [Theory]
    [InlineData(5, "1 3 5 5")]
    [InlineData(1, "1 1 3 5")]
    [InlineData(3, "1 3 5")]
    [InlineData(4, "1 3 4 5")]
    public void A_sorted_list_takes_an_equal_only_at_its_ends(int item, string expected)
    {
        List<int> list = [1, 3, 5];
        list.AddSorted(item);
        Assert.Equal(expected, string.Join(' ', list));
        Assert.Equal((true, false), (list.RemoveSorted(3), list.RemoveSorted(3)));
    }

    [Fact]
    public void The_jukebox_plays_whole_rounds_and_nothing_twice_in_a_row()
    {
        // This list carries the rest of the current round from call to call, so the caller has to
        // keep it.
        List<int> coming = [];
        var played = Enumerable.Range(0, 300).Select(_ => coming.Jukebox([1, 2, 3])).ToArray();

        Assert.All(played.Chunk(3), round => Assert.Equal([1, 2, 3], round.Order()));
        Assert.DoesNotContain(played.Zip(played[1..]), pair => pair.First == pair.Second);
        // Three items have 3! = 6 orders, and in 100 rounds each is practically certain to turn
        // up.
        Assert.Equal(6, played.Chunk(3).DistinctBy(round => string.Concat(round)).Count());
    }

    [Fact]
    public void Weighted_picks_follow_the_weights()
    {
        Weighted[] items = [new(0), new(1), new(3)];
        var picks = Enumerable.Range(0, 4000).Select(_ => items.SelectRandomWeighted()!.Weight).ToArray();

        Assert.DoesNotContain(0u, picks);
        // Weight 1 of a total of 4 should win about 1000 of 4000 picks.
        Assert.InRange(picks.Count(weight => weight == 1), 900, 1100);
        // If all weights of several items are zero, nothing is picked, but a single item is
        // returned whatever its weight.
        Assert.Equal((null, items[0]), (new[] { items[0], items[0] }.SelectRandomWeighted(), items[..1].SelectRandomWeighted()));
    }

    [Theory]
    [InlineData(59, "00:59")]
    [InlineData(3600, "60:00")]
    [InlineData(3661, "01:01:01")]
    public void Seconds_read_as_a_clock(int seconds, string expected) => Assert.Equal(expected, TimeUtil.SecsToString(seconds));

    [Fact]
    public void A_component_can_be_set_up_before_it_is_created()
    {
        var owner = new SceneObject("Owner");
        Assert.Equal(7, owner.AddComponent<Witness>(witness => witness.Value = 7).ValueWhenCreated);
        Assert.Throws<FormatException>(() => owner.AddComponent<Witness>(_ => throw new FormatException()));
        // A set-up that throws must not leave the owner inactive.
        Assert.True(owner.IsActive);
    }

    [Fact]
    public void The_tree_is_searched_depth_first_and_cleared_now_or_later()
    {
        var root = new SceneObject("x");
        var first = new SceneObject("first", root) { ActiveSelf = false };
        var (deep, shallow) = (new SceneObject("x", first), new SceneObject("x", root));
        Assert.Equal([first, deep, shallow], root.GetChildrenRecursive());
        // The root bears the name too but is not a candidate, and the match below the inactive
        // child comes before the shallower one.
        Assert.Same(deep.Transform, root.Transform.FindChildRecursive("x"));

        first.Transform.ClearChildren();
        root.Transform.DestroyAllChildren();
        // ClearChildren has removed the deep object at once, while DestroyAllChildren takes effect
        // only with the next step.
        Assert.Equal([first, shallow], root.GetChildrenRecursive());
        Host.Step();
        Assert.Empty(root.Children);
    }

    [Fact]
    public void Cells_beyond_the_edge_of_a_grid_are_never_what_is_looked_for()
    {
        var (grid, around) = (new BitGrid(11, 3), new BitGrid.Neighbors());
        // Cell (9, 2) is bit 2 * 11 + 9 = 31, the last of the first 32. The 33 cells are rounded
        // up to a length of 64.
        grid.SetBit(9, 2, true);
        Assert.Equal((64, true, false), (grid.Length, grid.GetBit(31), grid.GetBit(32)));

        grid.GetNeightbors(10, 2, around, val: true);
        Assert.Equal((true, false, (-1, 0)), (around.west, around.east, around.GetRandom(true)));
        // Cells outside the grid read as the opposite of val: east and south count as set here, as
        // clear above. North lies inside and is really clear.
        grid.GetNeightbors(10, 2, around, val: false);
        Assert.True(around.east && around.south && !around.north);
        Assert.Equal((0, 0), new BitGrid.Neighbors().GetRandom(true));
    }

    private sealed record Weighted(uint Weight) : ExtensionMethods.IWeightedListItem;

    private sealed class Witness : Component
    {
        public int Value { get; set; }

        public int ValueWhenCreated { get; private set; }

        protected override void OnCreated() => ValueWhenCreated = Value;
    }
}
