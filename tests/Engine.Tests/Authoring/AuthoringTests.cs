/*
 * Checks how XML becomes objects, components and assets, and how faults in it are reported. Tests
 * write small files with AddFile, which are then loaded under names that begin with "test/", and
 * look at the resulting objects or at the errors. The private component, tray and asset classes at
 * the end exist to be filled from that XML, so their member names, types and attributes are part
 * of what the texts and expected messages rely on. Renaming a member there means changing the XML
 * too.
 */
using Engine.Assets;
using Engine.Authoring;
using Engine.Drawing;

namespace Engine.Tests.Authoring;

public sealed class AuthoringTests : EngineTest
{
    [Fact]
    public void An_instance_has_every_kind_of_value_and_its_references_lead_to_its_own_objects()
    {
        AddFile("recipe.xml", """<Recipe minutes="12"/>""");
        AddFile("spark.xml", """<object name="Spark"><Box/></object>""");
        // One value of each kind, in the forms that need resolving: "#Door/Low" is a path from a
        // named object, "margin 4" becomes 24 at the sides and 4 above and below, and "-lip.card"
        // becomes -6. An item tag makes the list's declared element type, while a DeepTray tag
        // picks a derived one.
        AddFile("oven.xml", """
            <object name="Oven">
              <Oven door="#Door" shelves="#Door/Low #High" spark="test/spark" recipe="TEST/Recipe" glow="glim.1/0.5"
                  padding="margin 4" side="vertical">
                <trays><item holder="#High" loaves="1 2"/><DeepTray depth="-lip.card"/></trays>
              </Oven>
              <object name="Door"><Box/><object name="Low"/></object>
              <object name="High"/>
            </object>
            """);
        var original = Runtime.Assets.Load<Template>("test/oven").Instantiate().Get<Oven>()!;
        var copy = original.Instantiate();
        // Written only after the copy is made: the copy must still hold 1 and 2, so the two cannot
        // share an array.
        original.Trays[0].Loaves[0] = 9;

        // References inside the tree must be redirected to the copy's own objects. A Box, a
        // SceneObject and a Transform are all written as "#name", and the type of the member
        // decides which of them is taken from the object.
        Assert.Same(copy.Owner.Find("Door"), copy.Door!.Owner);
        Assert.Equal([copy.Owner.Find("Door/Low")!, copy.Owner.Find("High")!], copy.Shelves);
        Assert.Same(copy.Owner.Find("High")!.Transform, copy.Trays[0].Holder);
        Assert.Equal([1, 2], copy.Trays[0].Loaves);
        Assert.Equal(-6, Assert.IsType<DeepTray>(copy.Trays[1]).Depth);
        Assert.Equal(("#FFB53380", new Edges(24, 4, 24, 4), Axis.Vertical), (copy.Glow.ToString(), copy.Padding, copy.Side));
        // An asset, unlike an object of the tree, is shared by original and copy. It is also found
        // although the file spells its name "TEST/Recipe".
        Assert.Same(original.Recipe, copy.Recipe);
        Assert.Equal(12, copy.Recipe!.Minutes);
        // A reference to another template leads to that template's own Box and puts no instance
        // into a scene.
        Assert.Null(copy.Spark!.Owner.Scene);
    }

    [Fact]
    public void The_user_of_a_template_sets_its_parameters_changes_its_parts_and_adds_to_it()
    {
        AddFile("badge.xml", """
            <object name="Badge" size="44">
              <param name="tone" default="ember"/>
              <Box color="${tone}.0" radius="22"/>
              <object name="Dot" size="8"><Box color="${tone}.2"/></object>
            </object>
            """);
        // Box exists on the template's root already, so the tag changes it and keeps its colour;
        // Oven does not, so it is added. The root is addressed by its new name, News, and the with
        // tag reaches into the child that the template made.
        var badge = Build("""
            <use template="test/badge" name="News" tone="moss" width="60">
              <Box radius="8"/>
              <Oven door="#News/Dot"/>
              <with object="Dot" y="2"><Box radius="4"/></with>
              <object name="Spark"/>
            </use>
            """);

        var dot = badge.Find("Dot")!;
        // Width alone is overridden, so the size is 60 by the template's 44. The two children are
        // the template's Dot and the added Spark.
        Assert.Equal(("News", new Vector2(60, 44), 2), (badge.Name, badge.Transform.Size, badge.Children.Count));
        // The parameter is put into the text before the colour is read: with the tone moss,
        // "${tone}.0" is read as "moss.0" and "${tone}.2" as "moss.2".
        Assert.Equal(("#3E6B3A", 8), (badge.Get<Box>()!.Color.ToString(), badge.Get<Box>()!.Radius));
        Assert.Equal(("#B4D682", 4, new Vector2(0, 2)),
            (dot.Get<Box>()!.Color.ToString(), dot.Get<Box>()!.Radius, dot.Transform.Position));
        Assert.Same(dot, badge.Get<Oven>()!.Door!.Owner);
    }

    /// <summary>
    /// Each first text becomes the second line of wrong.xml, inside an object called Root; the
    /// second is a part of the message. The case with test/frame matters for nesting: its tone is
    /// handed on to test/pane as glow, yet the error must name tone, the attribute that the user
    /// wrote.
    /// </summary>
    [Theory]
    [InlineData("<Ovem/>", "Expected a kind of Component, but there is none called \"Ovem\". Did you mean \"Oven\"?")]
    [InlineData("<Oven glov='ink'/>", "Oven has no field \"glov\". Did you mean \"glow\"?")]
    [InlineData("<Oven glow='papr'/>", "glow: Expected a colour, not \"papr\". Did you mean \"paper\"?")]
    [InlineData("<Oven padding='1 2 3'/>", "padding: Expected 1 or 2 or 4 numbers, not \"1 2 3\".")]
    [InlineData("<Oven side='up'/>", "side: Expected one of Horizontal, Vertical, not \"up\".")]
    [InlineData("<Oven door='#Dor'/><object name='Door'/>", "none is called \"Dor\". Did you mean \"Door\"?")]
    [InlineData("<Oven door='#Door'/><object name='Door'/>", "Expected an object with a Box, but \"Door\" has none.")]
    [InlineData("<Oven shelves='#A'/><object name='A'/><object name='A'/>", "\"#A\" may be /Root/A or /Root/A")]
    [InlineData("<Oven recipe='test/none'/>", "Expected the name of a Recipe, but there is none called \"test/none\".")]
    [InlineData("<Oven><trays><DeepTray/></trays></Oven>", "DeepTray needs \"depth\".")]
    [InlineData("<Oven><trays><item loaves='1.5'/></trays></Oven>", "Expected a whole number, not \"1.5\".")]
    [InlineData("<Oven style='fancy'/>", "The theme has no style \"fancy\".")]
    [InlineData("<Oven glow='${tone}'/>", "This file has no parameter \"tone\".")]
    [InlineData("<object anchor='middle'/>", "Expected two numbers or one of top-left")]
    [InlineData("<object sise='4'/>", "<object> has no attribute \"sise\". Did you mean \"size\"?")]
    [InlineData("<use template='test/wrong'/>", "\"test/wrong\" uses itself.")]
    [InlineData("<use template='test/frame' tone='papr'/>", "tone: Expected a colour, not \"papr\". Did you mean \"paper\"?")]
    [InlineData("<use template='test/pane' food='test/none'/>", "Expected the name of a Recipe")]
    [InlineData("<with object='Lid'/>", "\"Root\" has no child \"Lid\".")]
    [InlineData("<Oven></oven>", "does not match the end tag")]
    public void What_is_wrong_is_told_with_file_line_and_what_was_expected(string line, string expected)
    {
        AddFile("pane.xml", """
            <object>
              <param name="glow" default="ink"/>
              <param name="food" default="none"/>
              <Oven glow="${glow}" recipe="${food}"/>
            </object>
            """);
        AddFile("frame.xml", """<object><param name="tone" default="ink"/><use template="test/pane" glow="${tone}"/></object>""");
        AddFile("wrong.xml", $"<object name='Root'>\n{line}\n</object>");
        // Single also demands that one mistake gives one error, without others that merely follow
        // from it.
        var error =
            Assert.Single(Assert.Throws<ContentException>(() => Runtime.Assets.Load<Template>("test/wrong").Root).Errors);
        Assert.Equal(("wrong.xml", 2), (error.File, error.Line));
        Assert.Contains(expected, error.Message);
    }

    [Fact]
    public void The_check_lists_every_fault_of_every_file_including_those_that_a_placeholder_would_hide()
    {
        // Clears away the other sources, so that the findings come from the two files below alone.
        Runtime.Assets.UnmountAll();
        AddFile("a.xml", "<object size='x'>\n<Image picture='test/absent'/>\n<Nope/></object>");
        AddFile("b.xml", "<Recipe minutes='soon'/>");
        // A finding starts with "file(line):", so the part before the first colon is its place.
        // Sorting makes the test independent of the order in which files are checked.
        var places = ContentCheck.Run().Select(finding => finding.Split(':')[0]).Order();
        Assert.Equal(["a.xml(1)", "a.xml(2)", "a.xml(3)", "b.xml(1)"], places);
        TakeErrors();
    }

    [Fact]
    public void An_asset_is_one_instance_until_its_source_is_unmounted_and_a_name_is_never_a_path()
    {
        AddFile("recipe.xml", "<Recipe/>");
        var recipe = Runtime.Assets.Load<Recipe>("test/recipe");
        // Names are compared without regard to case, and a second load returns the first instance.
        Assert.Same(recipe, Runtime.Assets.Load<Recipe>("Test/Recipe"));
        Runtime.Assets.Unmount("test");
        Assert.True(recipe.IsUnloaded);
        Assert.Null(Runtime.Assets.Find<Recipe>("test/recipe"));
        // Steps up through folders must not find anything, not even where such a file might exist.
        Assert.False(Runtime.Assets.Exists<TextAsset>("../../global"));
    }

    private sealed class Oven : Component
    {
        /// <summary>
        /// A private field can be authored as well: the attribute door fills _door, without the
        /// underscore.
        /// </summary>
        [Authored] private Box? _door = null;

        public Box? Door => _door;
        [Authored] public SceneObject[] Shelves { get; set; } = [];
        [Authored] public List<Tray> Trays { get; set; } = [];
        [Authored] public Box? Spark { get; set; }
        [Authored] public Recipe? Recipe { get; set; }
        [Authored] public Color Glow { get; set; }
        [Authored] public Edges Padding { get; set; }
        [Authored] public Axis Side { get; set; }
    }

    /// <summary>
    /// Authored on the class covers its public properties, so Holder and Loaves are set from XML
    /// without attributes of their own.
    /// </summary>
    [Authored]
    private class Tray
    {
        public Transform? Holder { get; set; }
        public int[] Loaves { get; set; } = [];
    }

    private sealed class DeepTray : Tray
    {
        /// <summary>
        /// Required makes a missing depth an error instead of leaving it at 0; the case "DeepTray
        /// needs" relies on it.
        /// </summary>
        [Authored(Required = true)] public float Depth { get; set; }
    }

    private sealed class Recipe : DataAsset
    {
        [Authored] public int Minutes { get; set; }

        public bool IsUnloaded { get; private set; }

        /// <summary>
        /// Records the call that unmounting makes, since the test has no other sign that the asset
        /// was let go.
        /// </summary>
        protected internal override void OnUnloaded() => IsUnloaded = true;
    }
}
