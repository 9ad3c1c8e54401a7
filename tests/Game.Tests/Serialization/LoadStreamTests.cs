/*
 * Checks how a load stream moves JSON values into fields: conversion, objects updated in place,
 * the three list modes, pools, factories and enumerations. Most tests call Load, which runs a
 * binding callback over a parsed tree, and then look at the variables that the callback captured.
 * Starting values such as 99 or "before" show whether a field was written at all. TakeErrors
 * supplies the logged messages where bad data is reported and not thrown.
 */
using Game.Serialization;
using static Game.Tests.Serialization.Samples;

namespace Game.Tests.Serialization;

public sealed class LoadStreamTests : TestGame
{
    /// <summary>
    /// Halves round to the even neighbour, so 2.5 gives 2 and 3.5 gives 4. A null counts as loaded
    /// and writes 0, while a missing key, a list or an object returns false and leaves 99 in place.
    /// </summary>
    [Theory]
    [InlineData("{'k':2.5}", true, 2)]
    [InlineData("{'k':3.5}", true, 4)]
    [InlineData("{'k':true}", true, 1)]
    [InlineData("{'k':'-12'}", true, -12)]
    [InlineData("{'k':null}", true, 0)]
    [InlineData("{'other':1}", false, 99)]
    [InlineData("{'k':[1]}", false, 99)]
    [InlineData("{'k':{}}", false, 99)]
    public void A_number_is_converted_or_left_alone(string json, bool loaded, int expected)
    {
        var field = 99;
        Load(json, s => Assert.Equal(loaded, s.Serialize("k", ref field)));
        Assert.Equal(expected, field);
    }

    [Theory]
    [InlineData("7", "7")]
    [InlineData("true", "True")]
    [InlineData("0.30000000000000004", "0.3")]
    [InlineData("null", null)]
    [InlineData("[]", "before")]
    public void A_value_is_taken_as_text(string node, string? expected)
    {
        var field = "before";
        Load($"{{'k':{node}}}", s => s.Serialize("k", ref field));
        Assert.Equal(expected, field);
    }

    [Fact]
    public void A_value_that_cannot_be_converted_stops_the_load_and_leaves_the_stream_where_it_was()
    {
        var (item, single) = (new Item(), 0f);
        // All three calls share one stream. After a failure inside huge, the stream must be back
        // at the outer object, or word and single would not be found and nothing would be thrown
        // for them.
        Load("{'huge':{'v':3000000000},'word':{'v':'many'},'single':1e39}", s =>
        {
            Assert.Throws<OverflowException>(() => s.SerializeInline("huge", ref item));
            Assert.Throws<FormatException>(() => s.SerializeInline("word", ref item));
            Assert.Throws<OverflowException>(() => s.Serialize("single", ref single));
        });
    }

    /// <summary>
    /// Too many numbers, or an element that is not a number, leave both components at 7; the vector
    /// is never half written.
    /// </summary>
    [Theory]
    [InlineData("[1,2.5]", 1, 2.5f)]
    [InlineData("[1,2,3]", 7, 7)]
    [InlineData("[1,[]]", 7, 7)]
    public void A_vector_needs_exactly_its_numbers(string node, float x, float y)
    {
        var field = new Vector2(7);
        Load($"{{'k':{node}}}", s => s.Serialize("k", ref field));
        Assert.Equal(new Vector2(x, y), field);
    }

    [Fact]
    public void A_nested_object_is_created_updated_in_place_or_cleared()
    {
        // The loads build on one another, so their order matters. A partial record creates nothing
        // while the field is null, a full one creates the item, the next changes only v on that
        // same instance, a number is reported and ignored, and null clears the field.
        Item? field = null;
        void Bind(IStreamSerializer s) => s.Serialize("k", ref field);

        Load("{'k':{'id':1,'partial':true}}", Bind);
        Assert.Null(field);
        Load("{'k':{'id':1}}", Bind);
        var created = field;
        Load("{'k':{'v':5}}", Bind);
        Load("{'k':3}", Bind);
        Assert.Same(created, field);
        Assert.Equal("1=5", field!.ToString());
        Assert.Equal(["Could not match data (k) to field: Item != Int64"], TakeErrors());
        Load("{'k':null}", Bind);
        Assert.Null(field);
    }

    /// <summary>
    /// The columns after the JSON are the resulting list, the old instances still in it, and the
    /// old items that were told of their deletion. For the soft replacement by 4, 5, 1 and 1 with
    /// v=8, item 4 is new, the bare 5 is skipped, and both records for 1 reach one old instance,
    /// giving 4 1=8 while 2 and 3 are deleted. Plain replacement drops the old items without
    /// telling them.
    /// </summary>
    [Theory]
    [InlineData(ListMode.kMerge, "[{'id':2,'v':9},{'id':4},null]", "1 2=9 3 4", "1 2=9 3", "")]
    [InlineData(ListMode.kMerge, "[{'id':7,'partial':true}]", "1 2 3", "1 2 3", "")]
    [InlineData(ListMode.kMerge, "[]", "1 2 3", "1 2 3", "")]
    [InlineData(ListMode.kReplace, "[{'id':2}]", "2", "", "")]
    [InlineData(ListMode.kReplace, "[]", "", "", "")]
    [InlineData(ListMode.kSoftReplace, "[{'id':3},{'id':1},{'id':4}]", "3 1 4", "3 1", "2")]
    [InlineData(ListMode.kSoftReplace, "[{'id':4},5,{'id':1},{'id':1,'v':8}]", "4 1=8", "1=8", "2 3")]
    [InlineData(ListMode.kSoftReplace, "[]", "", "", "1 2 3")]
    public void The_mode_decides_what_becomes_of_a_list(ListMode mode, string node, string after, string kept, string deleted)
    {
        var list = Items(1, 2, 3);
        var before = list.ToArray();
        Load($"{{'k':{node}}}", s => s.SerializeList("k", ref list), mode);

        Assert.Equal(after, Describe(list));
        // Item does not define equality, so Intersect compares instances: a new item with an old
        // id is not counted as kept.
        Assert.Equal(kept, Describe(list.Intersect(before)));
        Assert.Equal(deleted, Describe(before.Where(item => item.Deletions == 1)));
    }

    [Fact]
    public void A_list_of_plain_values_is_always_rebuilt_from_what_fits()
    {
        List<int> numbers = [9];
        List<DayOfWeek>? days = null;
        // Even in merge mode the old 9 is gone. 2.5 becomes 2, true becomes 1, and x is left out
        // with a logged error, while the elements after it still load.
        Load("{'n':[1,2.5,'x',true],'d':[1,'Friday']}", s =>
        {
            s.SerializeList("n", ref numbers);
            s.SerializeList("d", ref days);
        }, ListMode.kMerge);

        Assert.Equal([1, 2, 1], numbers);
        Assert.Equal([DayOfWeek.Monday, DayOfWeek.Friday], days);
        Assert.Equal(["List derserialization error, type Int32 != type String"], TakeErrors());
    }

    [Fact]
    public void An_array_is_reused_while_its_length_fits()
    {
        float[] field = [0, 0];
        var original = field;
        void Bind(IStreamSerializer s) => s.SerializeArray("k", ref field);

        // Two numbers fit the existing array, which is filled in place. Three need a new one,
        // where null turns into 0.
        Load("{'k':[1,2]}", Bind);
        Assert.Same(original, field);
        Load("{'k':[3,null,5]}", Bind);
        Assert.Throws<InvalidCastException>(() => Load("{'k':['x']}", Bind));

        // The failed load must leave the field as the previous one made it, although its list had
        // another length.
        Assert.Equal([3, 0, 5], field);
        Assert.Equal("LoadStream: Failed To load element in array", TakeErrors()[^1]);
    }

    /// <summary>
    /// Merging updates the item under a and keeps its id, giving 1=5, while replacing builds a new
    /// item whose id is 0. A null entry adds no key. A value that is no object leaves the
    /// dictionary alone when merging but sets it to null in a soft replacement.
    /// </summary>
    [Theory]
    [InlineData(ListMode.kMerge, "{'a':{'v':5},'c':{'id':3},'d':null}", "[a, 1=5] [b, 2] [c, 3]")]
    [InlineData(ListMode.kReplace, "{'a':{'v':5}}", "[a, 0=5]")]
    [InlineData(ListMode.kMerge, "7", "[a, 1] [b, 2]")]
    [InlineData(ListMode.kSoftReplace, "7", "null")]
    public void The_mode_decides_what_becomes_of_a_dictionary(ListMode mode, string node, string after)
    {
        var field = new Dictionary<string, Item> { ["a"] = new() { Id = 1 }, ["b"] = new() { Id = 2 } };
        Load($"{{'k':{node}}}", s => s.SerializeDictionary("k", ref field), mode);
        Assert.Equal(after, Describe(field));
    }

    [Fact]
    public void A_merge_overwrites_the_entries_it_can_convert_and_refuses_the_others()
    {
        var anything = new Dictionary<string, object> { ["a"] = "old" };
        var lists = new Dictionary<string, List<Item>> { ["a"] = Items(1) };
        var texts = new Dictionary<string, string> { ["a"] = "old" };
        // The key k is read twice with different value types: a long fits a dictionary of objects
        // but is refused by one of strings. The list under a is merged in its turn, so 1 stays and
        // 2 is added.
        Load("{'k':{'a':5},'lists':{'a':[{'id':2}]}}", s =>
        {
            s.SerializeDictionary("k", ref anything);
            s.SerializeDictionary("lists", ref lists);
            Assert.Throws<ArgumentException>(() => s.SerializeDictionary("k", ref texts));
        }, ListMode.kMerge);

        Assert.Equal(5L, anything["a"]);
        Assert.Equal("1 2", Describe(lists["a"]));
    }

    [Fact]
    public void An_intrusive_list_merges_by_id_and_reloads_from_its_pool()
    {
        LinkedList<PooledItem> list = [];
        void Bind(IStreamSerializer s) => s.SerializeILL("k", ref list);

        Load("{'k':[{'id':1},7]}", Bind);
        // Item 1 keeps its place although the data names it last; only 2 is appended.
        Load("{'k':[{'id':2},{'id':1}]}", Bind, ListMode.kMerge);
        Assert.Equal([1, 2], list.Select(item => item.Id));

        // The set holds the two instances. After a reload with other ids it must still match,
        // which shows that the old items were recycled and not replaced by new ones.
        var before = list.ToHashSet();
        Load("{'k':[{'id':3},{'id':4}]}", Bind);
        Assert.Equal([3, 4], list.Select(item => item.Id));
        Assert.True(before.SetEquals(list));
    }

    [Fact]
    public void The_first_willing_factory_decides_and_no_factory_outlives_its_stream()
    {
        var streams = new StreamFactoryService();
        // This factory throws when asked to create, so the test fails if a factory is used for a
        // type that its CanCreate refuses.
        streams.AddGlobalISerializableFactory(new Factory(typeof(PooledItem), _ => throw new InvalidOperationException()));
        // For record 2 this factory returns null, and that answer is final: the third factory is
        // not asked and the record is dropped. Record 1 is created although it is marked partial.
        streams.AddGlobalISerializableFactory(new Factory(typeof(Item), id => id == 1 ? new SpecialItem() : null));
        streams.AddGlobalISerializableFactory(new Factory(typeof(Item), _ => new Item()));

        List<Item> list = [];
        using (var stream = streams.CreateLoadStream(Tree("{'k':[{'id':1,'partial':true},{'id':2}]}"), ListMode.kReplace))
            stream.SerializeList("k", ref list);
        Assert.Equal(1, Assert.IsType<SpecialItem>(Assert.Single(list)).Id);

        // Load does not use the service above, so a plain Item here shows that its factories are
        // no longer in effect.
        Load("{'k':[{'id':1}]}", s => s.SerializeList("k", ref list));
        Assert.IsType<Item>(Assert.Single(list));
    }

    [Fact]
    public void A_type_without_an_empty_constructor_is_reported()
    {
        // Bound can only be constructed with a binding, so the stream cannot create one for the
        // empty record; the list stays empty.
        List<Bound> list = [];
        Load("{'k':[{}]}", s => s.SerializeList("k", ref list));
        Assert.Empty(list);
        Assert.Equal(["Derserialization error, type Bound has no empty constructor."], TakeErrors());
    }

    /// <summary>
    /// Names match in any letter case. The field starts as Monday and not as the default Sunday, so
    /// the null and unknown-name cases show that it was left untouched.
    /// </summary>
    [Theory]
    [InlineData("'friday'", DayOfWeek.Friday, null)]
    [InlineData("2", DayOfWeek.Tuesday, null)]
    [InlineData("null", DayOfWeek.Monday, null)]
    [InlineData("'Caturday'", DayOfWeek.Monday, "Could not parse enum : day Caturday")]
    public void An_enumeration_loads_by_name_or_number(string node, DayOfWeek expected, string? error)
    {
        var day = DayOfWeek.Monday;
        Load($"{{'day':{node}}}", s => s.SerializeEnum("day", ref day));
        Assert.Equal(expected, day);
        // Only the first line of the message is compared; SingleOrDefault also fails the test if
        // more than one error was logged.
        Assert.Equal(error, TakeErrors().SingleOrDefault()?.Split('\n')[0]);
    }

    /// <summary>
    /// A number or text is converted to a bool first; null and text that cannot be converted count
    /// as not partial.
    /// </summary>
    [Theory]
    [InlineData("{}", false)]
    [InlineData("{'partial':false}", false)]
    [InlineData("{'partial':null}", false)]
    [InlineData("{'partial':'perhaps'}", false)]
    [InlineData("{'partial':1}", true)]
    [InlineData("{'partial':'True'}", true)]
    public void A_record_is_partial_when_it_says_so(string json, bool expected) =>
        Assert.Equal(expected, JsonSerializable.IsPartial(Tree(json)));

    private sealed class SpecialItem : Item;

    /// <summary>
    /// Serves one exact type. Its records need a whole-number id, because TryCreate unboxes the
    /// value as the long that the reader produces.
    /// </summary>
    private sealed class Factory(Type made, Func<long, ISerializable?> create) : ISerializableFactory
    {
        public bool CanCreate(Type type) => type == made;

        public ISerializable? TryCreate(Type type, IDictionary<string, object?> dict) => create((long)dict["id"]!);
    }
}
