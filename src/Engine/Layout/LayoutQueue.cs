namespace Engine.Layout;

/// <summary>
/// The layouts that are out of date. Groups directly inside each other are laid out as one, from the outermost: all widths
/// first, then all heights.
/// </summary>
internal sealed class LayoutQueue
{
    // A layout that keeps undoing itself through callbacks goes on in the next frame, rather than hang this one.
    private const int MostRounds = 8;

    private readonly PriorityQueue<SceneObject, int> _byDepth = new();
    private readonly HashSet<SceneObject> _waiting = [];
    private readonly Dictionary<SceneObject, int> _rounds = [];
    private SceneObject? _current;

    public void Invalidate(SceneObject subject)
    {
        while (subject.IsInGroup())
            subject = subject.Parent!;

        var hasLayout = subject.Running<LayoutGroup>() is not null || subject.Running<Sizer>() is not null;
        if (hasLayout && subject != _current && _waiting.Add(subject))
            _byDepth.Enqueue(subject, DepthOf(subject));
    }

    public void Rebuild()
    {
        if (_current is not null || _waiting.Count == 0)
            return;

        while (_byDepth.TryDequeue(out var root, out _))
        {
            if ((_rounds[root] = _rounds.GetValueOrDefault(root) + 1) > MostRounds)
                continue;

            _waiting.Remove(root);
            if (root.IsInGroup())
                Invalidate(root);
            else
                LayOut(root);
        }
        foreach (var postponed in _waiting)
            _byDepth.Enqueue(postponed, DepthOf(postponed));
        _rounds.Clear();
    }

    private static int DepthOf(SceneObject subject) => subject.Parent is { } parent ? DepthOf(parent) + 1 : 0;

    private void LayOut(SceneObject root)
    {
        _current = root;
        try
        {
            LayOut(root, Axis.Horizontal);
            LayOut(root, Axis.Vertical);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, root);
        }
        _current = null;
    }

    private static void LayOut(SceneObject root, Axis axis)
    {
        root.Running<Sizer>()?.Apply(axis);
        root.Running<LayoutGroup>()?.LayOut(axis);
    }
}
