using Engine.Drawing;

namespace Engine.Skeletons;

/// <summary>One part of a <see cref="Rig"/>: it turns about its own pivot first, then follows its parent.</summary>
internal sealed class Bone
{
    private const string Root = "root";

    private readonly PartFit _fit;
    private readonly Vector2 _pivot;

    // A part inside a turned group moves along that group's axes.
    private readonly Matrix3x2 _toFile = Matrix3x2.Identity;
    private readonly Matrix3x2 _fromFile = Matrix3x2.Identity;

    private float _totalDegrees;

    public Bone(CutoutPart part, Skeleton skeleton, Slot[] slots)
    {
        Name = part.Parent is null ? Root : part.Node!.Id ?? "";
        Slot = Array.Find(slots, slot => slot.ChoiceOf(Name) is not null);
        Choice = Slot?.ChoiceOf(Name);
        Opacity = Slot is null ? part.Opacity : 1;
        _fit = skeleton.Fits.LastOrDefault(fit => fit.Parts.Contains(Name)) ?? new PartFit();
        _pivot = skeleton.Feet;
        if (part is not { Parent: not null, Node: { } node })
            return;

        _toFile = node.ToFile;
        Matrix3x2.Invert(_toFile, out _fromFile);
        _pivot = Vector2.Transform(node.DataPoint("pivot") ?? node.BoundsInFile.Center, _fromFile);
    }

    public string Name { get; }

    public Bone? Parent { get; set; }

    /// <summary>The slot of which it is one of the drawings, if it is.</summary>
    public Slot? Slot { get; }

    public string? Choice { get; }

    public float Opacity { get; }

    /// <summary>The movement from where it is drawn to where it was last posed.</summary>
    public Matrix3x2 Matrix { get; private set; }

    /// <summary>Itself, and all that it hangs on.</summary>
    public IEnumerable<Bone> Lineage => (Parent?.Lineage ?? []).Prepend(this);

    /// <summary>The parent has to be posed first.</summary>
    public void Take(PartPose pose)
    {
        var carried = Parent?._totalDegrees ?? 0;
        pose = _fit.Dangles ? new PartPose(-carried, Vector2.Zero) : PartPose.Lerp(PartPose.AsDrawn, pose, _fit.Share);
        _totalDegrees = carried + pose.Degrees;
        Matrix = _fromFile * pose.About(_pivot) * _toFile * (Parent?.Matrix ?? Matrix3x2.Identity);
    }
}
