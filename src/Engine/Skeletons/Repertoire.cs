/*
 * Reads a file of animations entry by entry, from top to bottom, into two lists that skeletons
 * then draw on. Read hands each child of the root to Define under Problems.Try, and calls
 * ThrowIfAny before it returns the result. Order matters: an animation's rows are checked against
 * the slots read so far, so a slot has to stand above the animations that show it.
 */
using System.Xml.Linq;
using Engine.Assets;
using Engine.Authoring;

namespace Engine.Skeletons;

/// <summary>A file of animations, with the slots that they swap. Any number of skeletons share one.</summary>
public sealed class Repertoire : Asset, IFileAsset<Repertoire>
{
    private readonly List<Slot> _slots = [];
    private readonly List<SkeletonAnimation> _animations = [];

    public static string[] Extensions { get; } = [".xml"];

    public IReadOnlyList<Slot> Slots => _slots;

    public IReadOnlyList<SkeletonAnimation> Animations => _animations;

    public static Repertoire Read(AssetFile file)
    {
        var (repertoire, problems) = (new Repertoire(), new Problems());
        foreach (var entry in file.ReadXml().Elements())
            problems.Try(entry, () => repertoire.Define(entry, problems));
        problems.ThrowIfAny();
        return repertoire;
    }

    private void Define(XElement entry, Problems problems)
    {
        switch (entry.Name.LocalName)
        {
            case "slot":
                _slots.Add(new Slot(
                    entry.Required("name"), Values.Words(entry.Required("groups")), Values.Words(entry.Required("choices"))));
                break;
            // Only names within this file are compared; between files, Skeleton lets the later one
            // win.
            case "animation" when _animations.Exists(other => other.Name == entry.Required("name")):
                throw new FormatException($"\"{entry.Required("name")}\" is defined twice.");
            case "animation":
                _animations.Add(new SkeletonAnimation(entry, _slots, problems));
                break;
            default:
                throw new FormatException($"Expected <slot> or <animation>, not <{entry.Name}>.");
        }
    }
}
