using Engine.Authoring;
using Engine.Drawing;

namespace Engine.Skeletons;

/// <summary>
/// A character in one outfit: a vector picture whose groups are its parts, the animations that it knows, and how it wears them.
/// A <see cref="SkeletonView"/> shows it.
/// </summary>
public sealed class Skeleton : DataAsset
{
    private readonly OrderedDictionary<string, SkeletonAnimation> _animations = [];

    /// <summary>
    /// A part is a group with "data-pivot". It hangs on the part that "data-parent" names, or on the one it stands in.
    /// </summary>
    [Authored(Required = true)] public Picture Picture { get; init; } = null!;

    /// <summary>The point of the picture that it stands on; the part "root" turns about it.</summary>
    [Authored(Required = true)] public Vector2 Feet { get; init; }

    /// <summary>How many units of the picture make the height of a view's rectangle. Without one, all of them.</summary>
    [Authored] public float? Height { get; init; }

    /// <summary>The files with the animations. Of two animations with one name, the later file's is played.</summary>
    [Authored] public Repertoire[] Repertoires { get; init; } = [];

    [Authored] public PartFit[] Fits { get; init; } = [];

    /// <summary>The animation that plays when there is no other, and in the place of any that it does not know.</summary>
    [Authored] public string Rest { get; init; } = "Idle";

    /// <summary>Whether the character faces the other way than it is drawn; a view's own flip turns it back.</summary>
    [Authored] public bool Flipped { get; init; }

    [Authored] public Bust? Bust { get; init; }

    // Where and how it is staged is the business of those who show it: the engine only keeps these.
    [Authored] public float uiOffset { get; init; }
    [Authored] public float idleOffset { get; init; }
    [Authored] public float worldOffset { get; init; }
    [Authored] public float worldScale { get; init; } = 1;
    [Authored] public bool preferHologram { get; init; }

    /// <summary>All animations, in the order of their files.</summary>
    public IReadOnlyList<SkeletonAnimation> Animations => _animations.Values;

    /// <summary>The character's head in a disc; without a bust, all of it.</summary>
    public Picture Portrait => field ??= Bust?.CutFrom(Picture) ?? Picture;

    /// <summary>The character's head and shoulders without the disc; without a bust, all of it.</summary>
    public Picture Cutout => field ??= Bust?.CutOutOf(Picture) ?? Picture;

    internal Rig Rig { get; private set; } = null!;

    public SkeletonAnimation? Find(string animation) => _animations.TryGetValue(animation, out var found) ? found : null;

    protected internal override void OnUnloaded()
    {
        Portrait.Release();
        Cutout.Release();
    }

    protected override void OnLoaded()
    {
        if (Height <= 0)
            throw new FormatException("Expected a height above 0.");

        foreach (var animation in Repertoires.SelectMany(repertoire => repertoire.Animations))
            _animations[animation.Name] = animation;
        Rig = new Rig(this);
    }
}
