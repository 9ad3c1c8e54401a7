/*
 * Applies delete trees to object graphs and checks what goes, what stays and who is told. Delete
 * sets up a new StreamFactoryService per call, registers the test itself as listener and runs the
 * tree through DeleteChildMost. OnDeleted gathers the announced objects in _announced, which the
 * tests compare with what is left in the graph. The last test calls JsonSerializable.Delete
 * directly to compare the behaviour without that service.
 */
using Game.Serialization;
using static Game.Tests.Serialization.Samples;

namespace Game.Tests.Serialization;

public sealed class DeleteStreamTests : TestGame, IDeleteListener
{
    private readonly List<object> _announced = [];

    void IDeleteListener.OnDeleted(object deletedObject)
    {
        // The pattern lets other types pass and demands of an Item exactly one AfterDelete call so
        // far, so both a late and a repeated deletion fail here.
        Assert.True(deletedObject is not Item { Deletions: not 1 }, "An object hears of its deletion before the listener.");
        _announced.Add(deletedObject);
    }

    private void Delete(ISerializable root, string json)
    {
        var streams = new StreamFactoryService();
        streams.AddGlobalDeleteListener(this);
        using var stream = streams.CreateDeleteStream(Tree(json));
        stream.DeleteChildMost(root);
    }

    [Theory]
    [InlineData("{}", "5", "9 12")]
    [InlineData("{'id':5}", "5", "9 12")]
    [InlineData("{'id':5,'v':1}", "", "9 12")]
    [InlineData("{'id':5,'parts':[{'id':9},{'id':12}]}", "9 12", "")]
    [InlineData("{'id':5,'parts':[{'id':9},{'id':12,'parts':[{'id':3}]}]}", "9 3", "12")]
    [InlineData("{'parts':[{'id':9,'partial':true},{'id':77},{},null,9]}", "", "9 12")]
    [InlineData("{'parts':{'id':9}}", "", "9 12")]
    public void Only_leaves_are_deleted(string json, string announced, string left)
    {
        // The graph is 5 with parts 9 and 12, and 3 inside 12. A record that names parts is only a
        // path: with 12 leading to 3, the tree deletes 9 and 3 but keeps 12. A further value such
        // as v, or a partial mark, spares the object.
        var root = new Item { Id = 5, Parts = Items(9, 12) };
        root.Parts[1].Parts = Items(3);
        Delete(root, json);

        Assert.Equal(announced, Describe(_announced));
        Assert.Equal(left, Describe(root.Parts));
    }

    [Fact]
    public void A_nested_object_that_is_deleted_leaves_its_field_empty()
    {
        Item? field = new() { Id = 1 };
        Delete(new Bound(s => s.Serialize("k", ref field)), "{'k':{}}");
        Assert.Null(field);
        Assert.Equal("1", Describe(_announced));
    }

    [Fact]
    public void Dictionaries_lose_what_the_tree_marks()
    {
        var numbers = new Dictionary<string, int> { ["a"] = 1, ["b"] = 2 };
        var items = Items(1, 2, 3).ToDictionary(item => $"i{item.Id}");
        // Item 2 gets a child so that its record can lead deeper: 4 is deleted while i2 itself
        // stays.
        items["i2"].Parts = Items(4);
        var lists = new Dictionary<string, List<Item>> { ["a"] = Items(5, 6) };
        var owner = new Bound(s =>
        {
            s.SerializeDictionary("numbers", ref numbers);
            s.SerializeDictionary("items", ref items);
            s.SerializeDictionary("lists", ref lists);
        });

        // A null removes the plain number a but leaves the object i3 alone, and the unknown key z
        // is ignored.
        Delete(owner, "{'numbers':{'a':null,'z':1},'items':{'i1':{},'i2':{'parts':[{'id':4}]},'i3':null}}");
        Delete(owner, "{'lists':{'a':[{'id':6}]}}");
        Assert.Equal("[b, 2] / i2 i3 / 5", $"{Describe(numbers)} / {Describe(items.Keys)} / {Describe(lists["a"])}");
        Assert.Equal("1 4 6", Describe(_announced));
        Assert.Throws<InvalidCastException>(() => Delete(owner, "{'items':{'i2':7}}"));
    }

    [Fact]
    public void An_element_of_an_intrusive_list_goes_back_to_its_pool()
    {
        LinkedList<PooledItem> list = [];
        var owner = new Bound(s => s.SerializeILL("k", ref list));
        JsonSerializable.Deserialize(owner, Tree("{'k':[{'id':1},{'id':2}]}"));
        Delete(owner, "{'k':[{'id':1}]}");

        Assert.Equal(2, Assert.Single(list).Id);
        // Spawn returning the announced instance proves that the deleted element went back to the
        // pool.
        Assert.Same(Assert.Single(_announced), PooledItem.Spawn());
    }

    [Fact]
    public void Without_the_service_only_children_are_deleted_and_no_earlier_listener_hears_of_it()
    {
        // This call registers the test as a listener on a service of its own and deletes nothing,
        // so anything announced later would mean that the registration had leaked.
        Delete(new Item(), "{'v':1}");
        var root = new Item { Parts = Items(1) };
        // An empty tree deletes the root when DeleteChildMost is used; here the root must survive
        // it.
        JsonSerializable.Delete(root, Tree("{}"));
        JsonSerializable.Delete(root, Tree("{'parts':[{'id':1}]}"));

        Assert.Equal(0, root.Deletions);
        Assert.Empty(root.Parts);
        Assert.Empty(_announced);
    }
}
