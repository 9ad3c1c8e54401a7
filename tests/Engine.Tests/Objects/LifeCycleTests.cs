using System.Collections;
using Engine.Widgets;

namespace Engine.Tests.Objects;

public sealed class LifeCycleTests : EngineTest
{
    private readonly List<string> _diary = [];

    [Fact]
    public void What_wakes_together_is_all_created_then_all_enabled_inside_the_call()
    {
        var root = SceneObject.Detached("a");
        root.Add(new Witness(_diary));
        Watch("b", root);
        Watch("off", root).Enabled = false;
        Watch("asleep", root).Owner.ActiveSelf = false;
        Assert.Equal("", Read());

        root.SetParent(null);
        Assert.Equal("a:created b:created off:created a:enabled b:enabled", Read());
        Host.RunFrames(2);
        Assert.Equal("a:first b:first a:frame b:frame a:late b:late a:frame b:frame a:late b:late", Read());

        root.DestroyNow();
        Assert.Equal("a:disabled b:disabled a:destroyed b:destroyed off:destroyed", Read());
    }

    [Fact]
    public void Routines_go_on_between_frame_and_late_frame_and_end_of_frame_comes_last()
    {
        Watch("a").StartRoutine(Steps());
        Host.Step();
        Assert.Equal("a:created a:enabled step a:first a:frame resumed a:late end", Read());

        IEnumerator Steps()
        {
            _diary.Add("step");
            yield return null;
            _diary.Add("resumed");
            yield return Wait.EndOfFrame;
            _diary.Add("end");
        }
    }

    [Theory]
    [InlineData("frame", "a:frame b:created b:enabled b:first a:late")]
    [InlineData("late", "a:frame a:late b:created b:enabled b:first")]
    public void A_newcomer_has_its_first_frame_before_it_is_drawn_and_no_late_frame_without_a_frame(string when, string expected)
    {
        var maker = Watch("a");
        Host.Step();
        Read();
        maker.Plans[when] = () => Watch("b");
        Host.Step();
        Assert.Equal(expected, Read());
    }

    [Fact]
    public void Callbacks_may_switch_and_destroy_each_other_in_mid_walk()
    {
        var (a, b, c) = (Watch("a"), Watch("b"), Watch("c"));
        Host.Step();
        Read();
        a.Plans["frame"] = () => (a.Enabled, b.Owner.ActiveSelf) = (false, false);
        b.Plans["disabled"] = () => b.Owner.ActiveSelf = true;
        c.Plans["frame"] = c.Owner.Destroy;
        Host.Step();
        Assert.Equal("a:frame a:disabled b:disabled b:enabled c:frame c:late c:disabled c:destroyed", Read());
        Assert.False(c.IsAlive());

        Host.Step();
        Assert.Equal("b:frame b:late", Read());
        b.Plans.Clear();
    }

    [Fact]
    public void An_object_that_switches_itself_off_while_it_is_created_is_never_enabled()
    {
        var shy = new Witness(_diary);
        shy.Plans["created"] = () => shy.Owner.ActiveSelf = false;
        new SceneObject("a").Add(shy);
        Host.Step();
        Assert.Equal("a:created", Read());
    }

    [Theory]
    [InlineData("created")]
    [InlineData("enabled")]
    [InlineData("first")]
    [InlineData("frame")]
    [InlineData("late")]
    [InlineData("disabled")]
    [InlineData("destroyed")]
    public void A_callback_that_throws_is_logged_with_its_path_and_everything_goes_on(string callback)
    {
        var root = SceneObject.Detached("Root");
        Watch("a", root).Plans[callback] = () => throw new InvalidOperationException("Oops");
        Watch("b", root);
        root.SetParent(null);
        Host.Step();
        root.DestroyNow();

        Assert.Equal(14, _diary.Count);
        Assert.Contains("/Root/a (Witness): System.InvalidOperationException: Oops", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void Pause_comes_once_and_quit_is_announced_before_anything_is_destroyed()
    {
        Watch("a").Enabled = false;
        Watch("b").Enabled = false;
        Read();
        Host.Restore();
        Host.Minimise();
        Host.Minimise();
        Host.Restore();
        Host.Dispose();
        Assert.Equal("a:paused b:paused a:resumed b:resumed a:quit b:quit a:destroyed b:destroyed", Read());
    }

    [Fact]
    public void A_scene_replaces_the_others_after_the_frame_and_kept_objects_stay()
    {
        AddFile("town.xml", """<scene><object name="Harbour"/><object name="Hill"/></scene>""");
        AddFile("panel.xml", """<object name="Panel"/>""");
        var (old, kept) = (new SceneObject("Old"), new SceneObject("Kept"));
        kept.KeepAcrossScenes();

        var load = Runtime.Scenes.Load("test/town");
        var added = Runtime.Scenes.LoadAdditive("test/panel");
        Assert.False(load.IsDone || old.IsDestroyed);
        Host.Step();
        _ = new SceneObject("New");

        Assert.Equal(["Kept", "Harbour", "Hill", "New", "Panel"], Runtime.Scenes.Roots.Select(root => root.Name));
        Runtime.Scenes.Unload(added.Scene!);
        Assert.Null(Runtime.Scenes.FindRoot("Panel"));

        var missing = Runtime.Scenes.Load("Nowhere");
        Host.Step();
        Assert.NotNull(missing.Error);
        Assert.NotNull(Runtime.Scenes.FindRoot("Hill"));
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void While_a_tree_is_destroyed_a_child_can_be_taken_to_safety_but_nothing_half_dead_gets_out()
    {
        var (list, shelf) = (Watch("list"), new SceneObject("Shelf"));
        var (cell, doomed) = (Watch("cell", list.Owner), Watch("doomed", list.Owner));
        SceneObject? latecomer = null;
        list.Plans["destroyed"] = () => cell.Owner.SetParent(shelf);
        doomed.Plans["destroyed"] = () =>
        {
            doomed.Owner.SetParent(shelf);
            latecomer = new SceneObject("Latecomer", list.Owner);
        };
        list.Owner.DestroyNow();

        Assert.Equal([cell.Owner], shelf.Children);
        Assert.True(cell.IsRunning && doomed.Owner.IsDestroyed && latecomer!.IsDestroyed);
        Assert.Throws<ObjectDisposedException>(() => new SceneObject("Orphan", list.Owner));
    }

    [Fact]
    public void A_widget_that_switches_itself_off_as_it_appears_hears_neither_enabled_nor_disabled()
    {
        new SceneObject("a").Add(new ShyWidget(_diary));
        Assert.Equal("", Read());
    }

    [Fact]
    public void What_is_made_while_the_engine_stops_is_destroyed_too()
    {
        var last = Watch("last");
        last.Owner.KeepAcrossScenes();
        last.Plans["destroyed"] = () => Watch("heir");
        Host.Dispose();
        Assert.EndsWith("heir:destroyed", Read());
    }

    [Fact]
    public void A_child_that_destroys_itself_on_a_resize_keeps_no_sibling_from_its_new_size()
    {
        var parent = new SceneObject("Parent");
        var (first, second) = (new SceneObject("First", parent), new SceneObject("Second", parent));
        first.Transform.Stretch();
        second.Transform.Stretch();
        first.Add<Brittle>();
        parent.Transform.Resize(new Vector2(50));
        Assert.Equal((true, new Vector2(50)), (first.IsDestroyed, second.Transform.Size));
    }

    private Witness Watch(string name, SceneObject? parent = null) => new SceneObject(name, parent).Add(new Witness(_diary));

    private string Read()
    {
        var text = string.Join(' ', _diary);
        _diary.Clear();
        return text;
    }

    private sealed class Brittle : Component
    {
        protected override void OnResized() => Owner.DestroyNow();
    }

    private sealed class ShyWidget(List<string> diary) : Selectable
    {
        protected override void ShowState(SelectionState state, bool instant) => Enabled = false;
        protected override void OnEnabled() => diary.Add("enabled");
        protected override void OnDisabled() => diary.Add("disabled");
    }
}
