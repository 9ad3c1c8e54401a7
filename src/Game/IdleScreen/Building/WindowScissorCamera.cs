/*
 * Keeps the listed people parented to the current room's people layer, or to its own object while
 * there is none, so their place in the tree sets when they are drawn. SetRoot and ClearRoot move
 * those already listed, and AddTransparent puts later ones on the same layer.
 */
using Engine.Drawing;

namespace Game.IdleScreen;

/// <summary>Orders what is in its object's <see cref="WorldWindow"/>. The order of drawing is that of the tree.</summary>
public sealed class WindowScissorCamera : Component, IAntFarmCamera
{
    private readonly List<SceneObject> _transparentRenderers = [];
    private SceneObject? _earlyOpaqueRenderer;
    private SceneObject? _peopleLayer;

    public void SetShown(bool shown) => Owner.GetOrAdd<WorldWindow>().Enabled = shown;

    public void SetRoot(SceneObject root) => MovePeopleTo(root.Get<GeneratorRoom>()?.people);

    public void ClearRoot() => MovePeopleTo(null);

    public void AddTransparent(SceneObject renderer)
    {
        _transparentRenderers.Add(renderer);
        renderer.SetParent(_peopleLayer ?? Owner);
    }

    public void RemoveTransparent(SceneObject renderer)
    {
        // An object that is not in the list keeps its parent.
        if (_transparentRenderers.Remove(renderer))
            renderer.SetParent(Owner);
    }

    public void SetEarlyOpaque(SceneObject? renderer)
    {
        if (renderer == _earlyOpaqueRenderer)
            return;

        _earlyOpaqueRenderer?.ActiveSelf = false;
        _earlyOpaqueRenderer = renderer;
        renderer?.SiblingIndex = 0;
        renderer?.ActiveSelf = true;
    }

    public void ClearTransparentRenderers()
    {
        // RemoveTransparent shortens the list, which a foreach over it would not survive.
        while (_transparentRenderers is [.., var last])
            RemoveTransparent(last);
    }

    private void MovePeopleTo(SceneObject? layer)
    {
        _peopleLayer = layer;
        foreach (var person in _transparentRenderers)
            person.SetParent(layer ?? Owner);
    }
}
