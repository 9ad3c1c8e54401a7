using Engine.Assets;
using Engine.Authoring;
using Engine.Drawing;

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
    private const string Root = "root";

    private readonly Bone[] _parentsFirst;

    public Rig(Skeleton skeleton)
    {
        var slots = skeleton.Repertoires.SelectMany(repertoire => repertoire.Slots).ToArray();
        var nodes = skeleton.Picture.Svg?.Descendants().ToArray() ?? [];
        var named = skeleton.Animations.SelectMany(animation => animation.Parts)
            .Concat(skeleton.Fits.SelectMany(fit => fit.Parts))
            .Concat(nodes.Select(node => node.Data("parent")))
            .ToHashSet();
        var parts = nodes.Where(node => node.Data("parent") is not null || node.Id is not null && named.Contains(node.Id)
            || slots.Any(slot => slot.ChoiceOf(node.Id) is not null)).ToArray();

        Cutout = skeleton.Picture.Cut($"bones: {string.Join(' ', parts.Select(node => node.Id))}", parts.Contains, ..);
        Bones = [.. Cutout.Parts.Select(part => new Bone(part, part.Parent is null ? Root : part.Node!.Id ?? "", skeleton, slots))];
        foreach (var part in Cutout.Parts.Skip(1))
            Link(Bones[part.Index], part);
        _parentsFirst = [.. Bones.OrderBy(bone => bone.Lineage.Count())];

        if (nodes.Length > 0 && skeleton.Fits.SelectMany(fit => fit.Parts).FirstOrDefault(name => Find(name) is null) is { } unknown)
            throw new FormatException($"{skeleton.Picture} has no part \"{unknown}\".{Spelling.Suggest(unknown, nodes.Select(node => node.Id ?? ""))}");
        Reach = MeasureReach(skeleton);
    }

    public Cutout Cutout { get; }

    /// <summary>One for each part of the cutout, in their order.</summary>
    public Bone[] Bones { get; }

    /// <summary>What it covers in any of its key poses, in the picture's coordinates.</summary>
    public Rect Reach { get; }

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
        return covered ?? default;
    }

    private Bone? Find(string name) => Array.Find(Bones, bone => bone.Name == name);

    private void Link(Bone bone, CutoutPart part)
    {
        var name = part.Node!.Data("parent");
        var parent = name is null ? Bones[part.Parent!.Index] : Find(name) ?? throw new ContentException(part.Node.Source,
            $"\"{bone.Name}\" hangs on \"{name}\", but there is no such part.{Spelling.Suggest(name, Bones.Select(other => other.Name))}");
        bone.Parent = parent.Lineage.Contains(bone) ? throw new ContentException(part.Node.Source, $"\"{bone.Name}\" hangs on itself.") : parent;
    }

    private Rect MeasureReach(Skeleton skeleton) => skeleton.Animations
        .SelectMany(animation => animation.Times.Select(time => Pose(new KeyPose(animation, time))))
        .Aggregate(skeleton.Picture.Bounds, (all, covered) => all.Union(covered));

    private sealed record KeyPose(SkeletonAnimation Animation, float Time) : IPose
    {
        public PartPose PoseOf(string part) => Animation.PoseOf(part, Time);
    }
}
