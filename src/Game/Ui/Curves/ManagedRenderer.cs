using Engine.Drawing;

namespace Game.Ui;

/// <summary>A graphic or material group of a <see cref="CurveAnimator"/>, with its own material and the animated copy.</summary>
public sealed class ManagedRenderer(IShaded? renderer, int mapId = 0)
{
    [Authored] public int MapTargetID = mapId;
    [Authored(Required = true)] public IShaded? targetRenderer = renderer;

    private Material? _original, _instanced;

    private ManagedRenderer() : this(null) { }

    public Material? OriginalMaterial => _original ??= targetRenderer?.Material;

    public Material? InstancedMaterial
    {
        get
        {
            if (_instanced is null && OriginalMaterial is { } original)
            {
                _instanced = original.Copy();
                _instanced.Name += "_CurveAnimInstance";
            }
            return _instanced;
        }
    }

    public void ApplyInstancedMaterial()
    {
        if (InstancedMaterial is not { } copy)
            return;

        // It still has what the last sequence left in it, which the next one need not overwrite.
        copy.CopyPropertiesFrom(_original!);
        targetRenderer?.Material = copy;
    }

    public void ApplyOriginalMaterial() => targetRenderer?.Material = OriginalMaterial;

    public void CleanUp() => (_original, _instanced) = (null, null);
}
