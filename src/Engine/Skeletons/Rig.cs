using Engine.Assets;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Drawing.Svg;

namespace Engine.Skeletons;

/// <summary>What says how each part stands at this moment.</summary>
internal interface IPose
{
    PartPose PoseOf(string part);
}

/// <summary>
/// A skeleton's picture, cut into layers, and the bones that carry them. Groups that no animation moves stay flattened into what
/// they stand in. All views of a skeleton share its rig, and so its rasters.
/// </summary>
internal sealed class Rig
{
    private readonly Bone[] _parentsFirst;

    public Rig(Skeleton skeleton)
    {
        var slots = skeleton.Repertoires.SelectMany(repertoire => repertoire.Slots).ToArray();
        var parts = FindParts(skeleton, slots);
        Cutout = skeleton.Picture.Cut($"bones: {string.Join(' ', parts.Select(node => node.Id))}", parts.Contains, ..);
        Bones = [.. Cutout.Parts.Select(part => new Bone(part, skeleton, slots))];
        foreach (var part in Cutout.Parts.Skip(1))
            Link(Bones[part.Index], part);

        _parentsFirst = [.. Bones.OrderBy(bone => bone.Lineage.Count())];
        MeasureReach(skeleton);
    }

    public Cutout Cutout { get; }

    /// <summary>One for each part of the cutout, in their order.</summary>
    public Bone[] Bones { get; }

    /// <summary>
    /// What it covers in any of its key poses, and in any pose between them that it has had, in the picture's coordinates.
    /// </summary>
    public Rect Reach { get; private set; }

    /// <summary>Works out the matrix of every bone. They hold until the next view is posed.</summary>
    /// <returns>What it covers then.</returns>
    public Rect Pose(IPose pose)
    {
        foreach (var bone in _parentsFirst)
            bone.Take(pose.PoseOf(bone.Name));

        Rect? covered = null;
        for (var index = 0; index < Cutout.Layers.Count; index++)
        {
            var (picture, part) = Cutout.Layers[index];
            var layer = picture.Bounds.Transformed(Bones[part.Index].Matrix);
            covered = covered?.Union(layer) ?? layer;
        }
        Reach = covered?.Union(Reach) ?? Reach;
        return covered ?? default;
    }

    private static SvgNode[] FindParts(Skeleton skeleton, Slot[] slots)
    {
        if (skeleton.Picture.Svg?.Descendants().ToArray() is not { } nodes)
            return [];

        // An animation may name parts that this skeleton lacks. A fit is made for it, and may not.
        var ids = nodes.Select(node => node.Id).OfType<string>().ToArray();
        var fitted = skeleton.Fits.SelectMany(fit => fit.Parts).ToArray();
        if (fitted.Except(ids).FirstOrDefault() is { } unknown)
            throw new FormatException($"{skeleton.Picture} has no part \"{unknown}\".{Spelling.Suggest(unknown, ids)}");

        HashSet<string> named =
        [
            .. fitted,
            .. skeleton.Animations.SelectMany(animation => animation.Parts),
            .. nodes.Select(node => node.Data("parent")).OfType<string>(),
            .. ids.Where(id => slots.Any(slot => slot.ChoiceOf(id) is not null)),
        ];
        return Array.FindAll(nodes, node => node.Data("parent") is not null || node.Id is { } id && named.Contains(id));
    }

    private void Link(Bone bone, CutoutPart part)
    {
        var (name, source) = (part.Node!.Data("parent"), part.Node.Source);
        var parent = name is null ? Bones[part.Parent!.Index] : Array.Find(Bones, other => other.Name == name);
        if (parent is null)
        {
            var hint = Spelling.Suggest(name!, Bones.Select(other => other.Name));
            throw new ContentException(source, $"\"{bone.Name}\" hangs on \"{name}\", but there is no such part.{hint}");
        }
        if (parent.Lineage.Contains(bone))
            throw new ContentException(source, $"\"{bone.Name}\" hangs on itself.");

        bone.Parent = parent;
    }

    private void MeasureReach(Skeleton skeleton)
    {
        Reach = skeleton.Picture.Bounds;
        foreach (var animation in skeleton.Animations)
        {
            foreach (var time in animation.Times)
                Pose(new KeyPose(animation, time));
        }
    }

    private sealed record KeyPose(SkeletonAnimation Animation, float Time) : IPose
    {
        public PartPose PoseOf(string part) => Animation.PoseOf(part, Time);
    }
}
