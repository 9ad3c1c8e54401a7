/*
 * A live inspector made of two clickable lists, one for the tree of objects and one for the
 * selected object. Four times a second OnFrame rewrites both from the current state, and each
 * rewrite also replaces the click actions. Clicks change only the sets, the selection or the
 * inspected objects themselves. They reset the timer through Updating, so the next frame redraws.
 */
using System.Globalization;
using System.Reflection;

namespace Game.DevConsole;

/// <summary>Shows the tree of scene objects, and the components and public fields of the one that is selected.</summary>
public sealed class HierarchyDebugger : Component
{
    private const float SecondsBetweenUpdates = 0.25f;
    private const int LongestValue = 160;
    private const string Indent = "      ";

    [Authored(Required = true)] public LinkList hierarchy = null!, properties = null!;

    /// <summary>
    /// The two sets have opposite defaults: an object starts closed until it is added here, a
    /// component starts open until it is added to the set below.
    /// </summary>
    private readonly HashSet<SceneObject> _expanded = [];
    private readonly HashSet<Component> _collapsed = [];
    private List<SceneObject> _sceneRoots = [];
    private SceneObject? _selected;
    private double _nextUpdate;

    protected override void OnFrame()
    {
        // Uses real time, so the display keeps updating when game time is slowed or stopped.
        if (Time.RealSinceStart < _nextUpdate)
            return;

        _nextUpdate = Time.RealSinceStart + SecondsBetweenUpdates;
        // Destroyed roots must go before the tree is written. The list is read anew only when it
        // is empty or Refresh is clicked, so a root added meanwhile does not appear by itself.
        _sceneRoots.RemoveAll(root => root.IsDestroyed);
        if (_sceneRoots is [])
            Refresh();
        hierarchy.Show(WriteHierarchy);
        properties.Show(WriteProperties);
    }

    private static void Flip<T>(HashSet<T> set, T item)
    {
        // Remove returns false if the item was absent, and only then is it added.
        if (!set.Remove(item))
            set.Add(item);
    }

    private static string Check(bool isOn) => isOn ? "[x] " : "[  ] ";

    /// <summary>Public fields, and the properties that content can set.</summary>
    private static IEnumerable<(string Name, object? Value)> MembersOf(Component component)
    {
        const BindingFlags visible = BindingFlags.Public | BindingFlags.Instance;
        var type = component.GetType();
        // The sequence is lazy: fields and getters are read while WriteComponent loops over it, so
        // a collapsed component has none of them read.
        return type.GetFields(visible).Select(field => (field.Name, field.GetValue(component))).Concat(
            type.GetProperties(visible)
                .Where(property => property.CanRead && property.IsDefined(typeof(AuthoredAttribute)))
                .Select(property => (property.Name, property.GetValue(component))));
    }

    /// <summary>
    /// Leaves out inactive roots and the object that carries this display.
    /// </summary>
    private void Refresh() => _sceneRoots = [.. Runtime.Scenes.Roots.Where(root => root.IsActive && root != Owner)];

    /// <summary>Makes a click show its result in the next frame.</summary>
    private Action Updating(Action change) => change + (() => _nextUpdate = 0);

    private void WriteHierarchy(LinkList list)
    {
        list.Link("Refresh", Updating(Refresh)).Write("\n");
        foreach (var root in _sceneRoots)
            WriteFolder(list, root, indent: "");
    }

    /// <summary>
    /// Calls itself for the children of an expanded object, six spaces deeper each time: a root has
    /// 0, its child 6, a grandchild 12. Objects without children get blanks in place of the link.
    /// </summary>
    private void WriteFolder(LinkList list, SceneObject folder, string indent)
    {
        var isExpanded = _expanded.Contains(folder);
        list.Write(indent);
        if (folder.Children.Count == 0)
            list.Write(Indent);
        else
            list.Link(isExpanded ? "  -   " : "  +  ", Updating(() => Flip(_expanded, folder)));

        // The selection colour wins over the inactive one.
        var color = folder == _selected ? "tide.2" : folder.IsActive ? "paperBright" : "dusk.2";
        list.Link(folder.Name, Updating(() => _selected = folder), color).Write("\n");
        foreach (var child in isExpanded ? folder.Children : [])
            WriteFolder(list, child, indent + Indent);
    }

    private void WriteProperties(LinkList list)
    {
        // Nothing is selected at first, and a selected object may be destroyed later. Both leave
        // the list empty. The click actions below capture this local, so they act on the object
        // that was shown.
        if (_selected is not { IsDestroyed: false } selected)
            return;

        list.Write("PROPERTIES\n", "glim.1")
            .Link(Check(selected.ActiveSelf) + selected.Name, Updating(() => selected.ActiveSelf = !selected.ActiveSelf))
            .Write($"\nLayer: {selected.Layer}\n");
        // Loops over a copy, so a change to the components during the loop cannot disturb it.
        foreach (var component in selected.Components.ToArray())
            WriteComponent(list, component);
    }

    private void WriteComponent(LinkList list, Component component)
    {
        var isCollapsed = _collapsed.Contains(component);
        list.Link(isCollapsed ? "  +  " : "  -   ", Updating(() => Flip(_collapsed, component)))
            .Link(Check(component.Enabled), Updating(() => component.Enabled = !component.Enabled))
            .Write(component.GetType().Name + "\n", "paperBright");
        foreach (var (name, value) in isCollapsed ? [] : MembersOf(component))
        {
            // Line breaks become spaces to keep one member on one line. The text is then cut to
            // 160 characters, with Math.Min keeping the range valid for shorter ones.
            var words = value is null ? "null" : Convert.ToString(value, CultureInfo.InvariantCulture)!.ReplaceLineEndings(" ");
            list.Write($"{Indent}{Indent}{name}:  ", "dusk.2").Write(words[..Math.Min(words.Length, LongestValue)] + "\n");
        }
    }
}
