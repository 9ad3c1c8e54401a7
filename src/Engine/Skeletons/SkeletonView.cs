using Engine.Authoring;
using Engine.Drawing;

namespace Engine.Skeletons;

/// <summary>
/// Shows a <see cref="Skeletons.Skeleton"/> and plays its animations. Its feet stand on the object's pivot, and its picture is
/// as high as the object's rectangle. Its colour tints it and its alpha fades it as a whole.
/// </summary>
public class SkeletonView : Graphic, IChecked
{
    /// <summary>The number of times for an animation that goes on until something is queued behind it.</summary>
    public const int Endless = int.MaxValue;

    /// <summary>The pixels to a unit of the picture up to which it is drawn finer than the screen shows it.</summary>
    private const float FinestDetail = 2;

    private readonly Performance _performance;
    private readonly Dictionary<string, string?> _shown = [];
    private int _turn;

    public SkeletonView() => _performance = new Performance(this);

    /// <summary>
    /// Another that knows the present animation goes on with it, in the same pose: that is how an outfit is changed.
    /// </summary>
    [Authored]
    public Skeleton? Skeleton
    {
        get;
        set
        {
            if (Change(ref field, value) && (Current is null || value?.Find(Current.Name) != Current))
                Restart();
        }
    }

    /// <summary>What it plays when left alone, in turn and over again. Without any, the skeleton's own rest.</summary>
    [Authored]
    public string[] Animations
    {
        get;
        set
        {
            if (Change(ref field, value))
                Restart();
        }
    } = [];

    /// <summary>Seconds that are skipped on the first frame, so that a crowd does not breathe in step.</summary>
    [Authored] public float HeadStart { get; set; }

    [Authored] public float Speed { get; set => field = value.Within(0, Time.HighestSpeed); } = 1;

    /// <summary>
    /// Seconds in which one animation goes over into the next. It holds for what is played or queued from now on.
    /// </summary>
    [Authored] public float Blend { get; set; } = 0.2f;

    /// <summary>Mirrored about its feet.</summary>
    [Authored] public bool Flip { get; set => Change(ref field, value); }

    /// <summary>Parts that are left out, with all that hangs on them.</summary>
    [Authored] public string[] Without { get; set => Change(ref field, value); } = [];

    /// <summary>Whether it is drawn. Unseen, it goes on playing.</summary>
    [Authored] public bool Visible { get; set => Change(ref field, value); } = true;

    /// <summary>Whether it keeps the last pose when the queue is over, instead of resting.</summary>
    public bool HoldsLastPose { get; set; }

    public SkeletonAnimation? Current => _performance.Animation;

    /// <summary>Seconds into <see cref="Current"/>.</summary>
    public float Position => _performance.Time;

    protected internal override Rect Bounds =>
        Skeleton?.Rig.Reach.Transformed(FromFile(Skeleton) * Matrix3x2.CreateScale(1, -1)) ?? default;

    /// <summary>
    /// Plays at once, in the place of all that is playing or queued. When the last in the queue is over, it rests.
    /// </summary>
    /// <param name="times">Without a number, as the animation says: once, or <see cref="Endless"/>.</param>
    /// <param name="delay">Seconds for which its first pose is held.</param>
    /// <param name="whenDone">Not called if it is cut short.</param>
    public void Play(string animation, int? times = null, float delay = 0, Action? whenDone = null)
    {
        if (CueOf(animation, times, delay, whenDone) is { } cue)
            _performance.Play(cue);
        InvalidateIfSeen();
    }

    /// <summary>Like <see cref="Play"/>, but after the others. An endless one gives way at the end of its round.</summary>
    public void Enqueue(string animation, int? times = null, float delay = 0, Action? whenDone = null)
    {
        if (CueOf(animation, times, delay, whenDone) is { } cue)
            _performance.Enqueue(cue);
    }

    /// <summary>
    /// Forgets what is playing and queued, and stands as it is drawn. What is played next begins without a blend.
    /// </summary>
    public void Clear()
    {
        _performance.Clear();
        Invalidate();
    }

    /// <summary>Starts over, at rest.</summary>
    public void Restart()
    {
        Clear();
        _turn = 0;
        Rest();
    }

    /// <summary>
    /// Chooses what a slot shows, whatever the animation says: <c>Show("mouth", "talk")</c>. Null hands it back.
    /// </summary>
    public void Show(string slot, string? choice)
    {
        _shown[slot] = choice;
        Invalidate();
    }

    /// <summary>Moves the animation on. A subclass that keeps its own pace calls this from its <see cref="OnFrame"/>.</summary>
    public void Advance(float seconds)
    {
        if (!_performance.IsMoving || seconds * Speed is not (> 0 and < float.PositiveInfinity))
            return;

        InvalidateIfSeen();
        _performance.Advance(seconds * Speed);
    }

    internal void Rest()
    {
        var name = Animations.Length > 0 ? Animations[_turn++ % Animations.Length] : Skeleton?.Rest;
        if (name is not null)
            Play(name, Animations.Length > 1 ? 1 : Endless);
    }

    void IChecked.Check()
    {
        var known = Skeleton?.Animations.Select(animation => animation.Name).ToArray();
        if (known is not null && Animations.Except(known).FirstOrDefault() is { } name)
            throw new FormatException($"{Skeleton} has no animation \"{name}\".{Spelling.Suggest(name, known)}");
    }

    protected override void OnFirstFrame() => _performance.Advance(HeadStart);

    protected override void OnFrame() => Advance(Time.Delta);

    protected internal override void Draw(Painter painter)
    {
        if (!Visible || Skeleton is not { Rig: var rig })
            return;

        var feet = Transform.Size * new Vector2(Transform.Pivot.X, 1 - Transform.Pivot.Y);
        var placement = FromFile(Skeleton) * Matrix3x2.CreateTranslation(feet);
        var covered = rig.Pose(_performance).Transformed(placement);

        // Faded one by one, the parts would show through each other.
        var (saves, groupAlpha) = (painter.Canvas.SaveCount, painter.Alpha);
        if (groupAlpha * Alpha < 1)
            painter.Canvas.SaveLayer(covered.ToSkia(), painter.Fill(Color.White.WithAlpha(Alpha)));
        painter.Alpha = 1;
        DrawParts(painter, rig, placement);
        painter.Alpha = groupAlpha;
        painter.Canvas.RestoreToCount(saves);
    }

    private void DrawParts(Painter painter, Rig rig, in Matrix3x2 placement)
    {
        // Parts creep by fractions of a pixel, and rasterised at their own size would go soft and sharp by turns.
        // Twice the pixels keep them steady, up to a size at which nobody sees the difference.
        var scale = Math.Abs(placement.M22);
        var detail = scale * Math.Clamp(FinestDetail / (scale * painter.PixelsPerUnit.Y), 1, 2);
        if (!rig.Cutout.Prepare(painter, painter.PixelsPerUnit * detail, toPixels: null))
            return;

        for (var index = 0; index < rig.Cutout.Layers.Count; index++)
        {
            var (picture, part) = rig.Cutout.Layers[index];
            var bone = rig.Bones[part.Index];
            if (IsShown(bone))
                painter.DrawSprite(picture, detail, bone.Matrix * placement, Color.WithAlpha(bone.Opacity));
        }
    }

    /// <summary>
    /// Leads from the picture's coordinates to the object's units, with the feet at the origin and y still down.
    /// </summary>
    private Matrix3x2 FromFile(Skeleton skeleton)
    {
        var scale = Transform.Size.Y / (skeleton.Height ?? skeleton.Picture.Size.Y);
        var facing = Flip == skeleton.Flipped ? 1 : -1;
        return Matrix3x2.CreateTranslation(-skeleton.Feet) * Matrix3x2.CreateScale(facing * scale, scale);
    }

    private bool IsShown(Bone bone)
    {
        if (Current?.Hides(bone.Name) == true || Without.Contains(bone.Name))
            return false;
        if (bone.Slot is { } slot && bone.Choice != ShownIn(slot))
            return false;
        return bone.Parent is null || IsShown(bone.Parent);
    }

    private string ShownIn(Slot slot) =>
        _shown.GetValueOrDefault(slot.Name) ?? Current?.ShownIn(slot.Name, Position) ?? slot.Choices[0];

    private Cue? CueOf(string name, int? times, float delay, Action? whenDone)
    {
        var asked = Skeleton?.Find(name);
        if ((asked ?? Skeleton?.Find(Skeleton.Rest)) is not { } animation)
            return null;

        // One that stands in for another must end, or whoever waits for it would wait for ever.
        times ??= asked is { Loops: true } ? Endless : 1;
        return new Cue(animation, Math.Max(1, times.Value), delay.Within(0), Blend, whenDone);
    }
}
