using Engine.Drawing;

namespace Game.Ui;

/// <summary>
/// Plays one <see cref="CurveSequence"/> at a time on copies of its renderers' materials. When that ends or is stopped, they
/// have their own materials again. A renderer without a material is left alone.
/// </summary>
public class CurveAnimator : Component
{
    [Authored] public List<ManagedRenderer> managedRenderers = [];

    private CurveSequence? _sequence;
    private float _time;

    /// <summary>Called when a sequence has ended or is replaced, and at every <see cref="Stop"/>.</summary>
    public Action? OnSequencesStopped { get; set; }

    public bool IsPlaying => _sequence?.IsPlaying(_time) ?? false;

    /// <returns>Its duration.</returns>
    public float PlaySequence(CurveSequence? sequence)
    {
        if (sequence is null)
            return 0;

        if (_sequence is not null)
            Stop();

        ApplyInstancedMaterials();
        (_sequence, _time) = (sequence, 0);
        ApplySequenceToRenderers(sequence);
        return sequence.Duration;
    }

    public void Stop()
    {
        _sequence = null;
        ApplyOriginalMaterials();
        Guard.Raise(OnSequencesStopped, this);
    }

    /// <summary>Jumps to the end, which shows in the next frame.</summary>
    public void JumpToComplete() => _time = _sequence?.Duration ?? 0;

    public void AddManagedRenderer(IShaded renderer)
    {
        if (!IsManagingRenderer(renderer))
            managedRenderers.Add(new ManagedRenderer(renderer));
    }

    public bool IsManagingRenderer(IShaded renderer) => managedRenderers.Exists(managed => managed.targetRenderer == renderer);

    /// <summary>Lets go of the renderers. They keep the material that they show, so stop first.</summary>
    public void ClearManagedRenderers()
    {
        managedRenderers.ForEach(managed => managed.CleanUp());
        managedRenderers.Clear();
    }

    /// <summary>Shows or hides them: a group by its object, as it draws nothing itself.</summary>
    public void EnableRenderers(bool enabled)
    {
        foreach (var managed in managedRenderers)
        {
            if (managed.targetRenderer is MaterialGroup group)
                group.Owner.ActiveSelf = enabled;
            else if (managed.targetRenderer is Graphic graphic)
                graphic.Enabled = enabled;
        }
    }

    protected virtual void ApplyInstancedMaterials() => managedRenderers.ForEach(managed => managed.ApplyInstancedMaterial());

    protected virtual void ApplyOriginalMaterials() => managedRenderers.ForEach(managed => managed.ApplyOriginalMaterial());

    protected override void OnFrame()
    {
        if (_sequence is null)
            return;

        _time += Time.Delta;
        ApplySequenceToRenderers(_sequence);
        if (!IsPlaying)
            Stop();
    }

    protected override void OnDestroyed() => ClearManagedRenderers();

    private void ApplySequenceToRenderers(CurveSequence sequence)
    {
        foreach (var managed in managedRenderers)
        {
            if (managed is { OriginalMaterial: { } source, InstancedMaterial: { } target })
                sequence.PlaySequence(target, source, _time, managed.MapTargetID);
        }
    }
}
