/*
 * Checks both ways of saving an object, as compact text through JsonSaveStream and as a tree
 * through JsonSerializable.Serialize, and that either can be loaded again. Write produces the
 * text; Everything supplies an object with many kinds of field, and Bound covers the single
 * special cases. Text and tree differ on purpose in the tests: missing values, shared references
 * and some types are handled by only one of them or differently by each.
 */
using System.Text;
using Engine;
using Game.Serialization;
using static Game.Serialization.JsonSerializable;
using static Game.Tests.Serialization.Samples;

namespace Game.Tests.Serialization;

public sealed class SaveStreamTests : TestGame
{
    /// <summary>
    /// The stream is initialized with its root brackets before the object writes to it, and
    /// concluded before its text is taken. The text must be read before the using disposes of the
    /// stream. Double quotes become single ones to keep the expectations readable.
    /// </summary>
    private static string Write(ISerializable obj, JsonSaveStream.JsonType root = JsonSaveStream.JsonType.Object)
    {
        using var stream = JsonSaveStream.Spawn();
        stream.Init(root);
        obj.Serialize(stream);
        stream.Conclude();
        return stream.ToString().Replace('"', '\'');
    }

    /// <summary>
    /// Reals carry five decimals. A single enumeration is written by name, but the elements of an
    /// array and bit fields as numbers. A null list is written as null and an empty one as
    /// brackets, so the two stay distinct.
    /// </summary>
    [Fact]
    public void Every_kind_of_field_is_written_as_compact_text() => Assert.Equal(
        @"{'flag':true,'big':9223372036854775807,'real':-0.50000,'text':'a\'\u00e9\n/','builder':'b'," +
        "'time':'2031-02-03T04:05:06.0000000Z','rect':[1.00000,2.00000,3.00000,4.00000],'size':[5.00000,6.25000]," +
        "'color':[1.00000,0.50000,0.00000,1.00000],'day':'Friday','flags':3,'item':{'id':1,'v':0,'parts':null}," +
        "'items':[{'id':2,'v':0,'parts':[]}],'days':[1],'prices':{'x':2.50000},'raw':{'list':[1,null,'s']}}",
        Write(Everything.Filled()));

    [Fact]
    public void Written_text_loads_back()
    {
        var text = Write(Everything.Filled());
        var loaded = new Everything();
        Deserialize(loaded, Tree(text));
        // Both sides are compared as trees of the whole object, so a field that failed to load
        // shows up as a difference from its value in Filled.
        Assert.Equal(Json.Serialize(Serialize(Everything.Filled())), Json.Serialize(Serialize(loaded)));
    }

    [Fact]
    public void A_copy_is_equal_and_shares_only_raw_trees()
    {
        var original = Everything.Filled();
        var copy = original.Copy();

        // Comparing with a new instance first shows that copying did not alter the original; the
        // next line then compares the copy.
        Assert.Equal(Write(Everything.Filled()), Write(original));
        Assert.Equal(Write(original), Write(copy));
        Assert.NotSame(original.Items![0], copy.Items![0]);
        Assert.NotSame(original.Days, copy.Days);
        Assert.NotSame(original.Prices, copy.Prices);
        // The raw tree is shared, so a change made through one object is visible in the other.
        Assert.Same(original.Raw, copy.Raw);
    }

    [Fact]
    public void A_tree_shares_plain_lists_and_an_object_can_still_be_loaded_from_its_own_tree()
    {
        List<int> numbers = [1, 2];
        var owner = new Bound(s => s.SerializeList("k", ref numbers));
        var tree = Serialize(owner);
        Assert.Same(numbers, tree["k"]);

        // Source and target are the same list here. Emptying the field before reading the tree
        // would lose both numbers.
        Deserialize(owner, tree);
        Assert.Equal([1, 2], numbers);
    }

    [Fact]
    public void What_is_missing_is_left_out_of_a_tree_and_null_in_text()
    {
        // A missing object or list is absent from the tree, but a missing dictionary is stored as
        // null; the text writes null for all three. The timestamp has a value and still appears in
        // neither form.
        var (item, list, map) = (default(Item), default(List<int>), default(Dictionary<string, int>));
        var deadline = new Timestamp(5);
        var owner = new Bound(s =>
        {
            s.Serialize("item", ref item);
            s.SerializeList("list", ref list);
            s.SerializeDictionary("map", ref map);
            s.SerializeTimestamp("deadline", ref deadline);
        });

        Assert.Equal("""{"map":null}""", Json.Serialize(Serialize(owner)));
        Assert.Equal("{'item':null,'list':null,'map':null}", Write(owner));
    }

    /// <summary>
    /// 0.999999 rounds up and must carry into the whole part, and a tiny negative number must not
    /// become a negative zero. With JsonType.None no outer brackets surround the member. Quotes and
    /// backslashes are escaped in keys as well as in values.
    /// </summary>
    [Theory]
    [InlineData("k", 0.999999, "'k':1.00000")]
    [InlineData("k", -0.000001, "'k':0.00000")]
    [InlineData("k", 1e20, "'k':100000000000000000000.00000")]
    [InlineData("k", double.NaN, "'k':null")]
    [InlineData("k", (sbyte)-3, "'k':-3")]
    [InlineData("a\"b\\", ",", @"'a\'b\\':','")]
    public void Text_stays_readable_whatever_the_key_and_value(string key, object value, string expected) =>
        Assert.Equal(expected, Write(new Bound(s => s.SetValue(key, value)), JsonSaveStream.JsonType.None));

    [Theory]
    [InlineData(JsonSaveStream.JsonType.None, "")]
    [InlineData(JsonSaveStream.JsonType.Array, "[]")]
    [InlineData(JsonSaveStream.JsonType.Object, "{}")]
    public void An_object_without_fields_is_only_its_brackets(JsonSaveStream.JsonType root, string expected) =>
        Assert.Equal(expected, Write(new Bound(_ => { }), root));

    [Fact]
    public void Gradients_intrusive_lists_and_read_trees_go_through_a_tree_but_not_into_text()
    {
        var gradient = new Gradient { AlphaKeys = [new(0, 1), new(1, 0.5f)], ColorKeys = [new(0.25f, new Color(1, 0, 0.5f))] };
        var linked = new LinkedList<PooledItem>([new PooledItem { Id = 4 }]);
        IDictionary<string, object?> raw = new ArrayDict();
        // The bindings capture the variables and not their present values, so the same owners can
        // later load into whatever those variables then hold.
        Bound[] owners =
        [
            new(s => s.Serialize("k", ref gradient)),
            new(s => s.SerializeILL("k", ref linked)),
            new(s => s.Serialize("k", ref raw)),
        ];
        Assert.All(owners, owner => Assert.Throws<NotSupportedException>(() => Write(owner)));

        // The trees are taken before the variables are replaced by empty objects. Without that
        // replacement the comparisons below would look at the original gradient and list and pass
        // even if loading did nothing.
        var (saved, trees) = (gradient, Array.ConvertAll(owners, Serialize));
        (gradient, linked) = (new Gradient(), []);
        foreach (var (owner, tree) in owners.Zip(trees))
            Deserialize(owner, tree);

        Assert.Equal(saved.AlphaKeys, gradient.AlphaKeys);
        Assert.Equal(saved.ColorKeys, gradient.ColorKeys);
        Assert.Equal(4, Assert.Single(linked).Id);
    }

    /// <summary>
    /// Holds a field for each serializer call made below. The order of those calls is the key order
    /// that the expected text relies on, so a new field must be added in both places and in Filled.
    /// </summary>
    private sealed class Everything : ISerializable
    {
        private bool _flag;
        private ulong _big;
        private double _real;
        private string _text = "";
        private StringBuilder? _builder;
        private DateTime _time;
        private Rect _rect;
        private Vector2 _size;
        private Color _color;
        private DayOfWeek _day;
        private FileAccess _flags;
        private Item _item = new();

        public List<Item>? Items;
        public DayOfWeek[]? Days;
        public Dictionary<string, double>? Prices;
        public IDictionary<string, object?>? Raw;

        /// <summary>
        /// The ulong is held at long.MaxValue, the largest whole number that the reader returns as
        /// a long; a larger one would come back as a double. The time is UTC, which gives the
        /// written text its final Z.
        /// </summary>
        public static Everything Filled() => new()
        {
            _flag = true,
            _big = long.MaxValue,
            _real = -0.5,
            _text = "a\"é\n/",
            _builder = new StringBuilder("b"),
            _time = new DateTime(2031, 2, 3, 4, 5, 6, DateTimeKind.Utc),
            _rect = new Rect(1, 2, 3, 4),
            _size = new Vector2(5, 6.25f),
            _color = new Color(1, 0.5f, 0),
            _day = DayOfWeek.Friday,
            _flags = FileAccess.ReadWrite,
            _item = new Item { Id = 1 },
            Items = [new Item { Id = 2, Parts = [] }],
            Days = [DayOfWeek.Monday],
            Prices = new() { ["x"] = 2.5 },
            Raw = new Dictionary<string, object?> { ["list"] = new List<object?> { 1, null, "s" } },
        };

        public void Serialize(IStreamSerializer s)
        {
            s.Serialize("flag", ref _flag);
            s.Serialize("big", ref _big);
            s.Serialize("real", ref _real);
            s.Serialize("text", ref _text);
            s.Serialize("builder", ref _builder);
            s.Serialize("time", ref _time);
            s.Serialize("rect", ref _rect);
            s.Serialize("size", ref _size);
            s.Serialize("color", ref _color);
            s.SerializeEnum("day", ref _day);
            s.SerializeBitfield("flags", ref _flags);
            s.SerializeInline("item", ref _item);
            s.SerializeList("items", ref Items);
            s.SerializeArray("days", ref Days);
            s.SerializeDictionary("prices", ref Prices);
            s.Serialize("raw", ref Raw);
        }
    }
}
