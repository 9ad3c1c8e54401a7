using Engine.Authoring;
using Engine.Drawing.Svg;

namespace Engine.Drawing;

/// <summary>
/// Shows a vector picture whose groups move: those that the file marks with "data-motion", and those named in
/// <see cref="Parts"/>. All that lies between them is flattened into as few rasters as can be.
/// </summary>
public sealed class LayeredImage : Graphic
{
    private const float SecondsToRest = 0.8f;

    private Cutout? _cutout;
    private Joint[] _joints = [];
    private (bool Works, bool Glows) _has;
    private double _seconds;
    private double _workSeconds;
    private float _vigour;

    [Authored] public Picture? Picture { get; set => Recut(ref field, value); }

    [Authored] public PictureFit Fit { get; set => Change(ref field, value); }

    /// <summary>
    /// The id of the first of the file's top groups that is shown. With two images, other things can stand between layers.
    /// </summary>
    [Authored] public string? From { get; set => Recut(ref field, Checked(value, [value], Picture?.Svg?.Children)); }

    /// <summary>The id of the last top group that is shown.</summary>
    [Authored] public string? To { get; set => Recut(ref field, Checked(value, [value], Picture?.Svg?.Children)); }

    [Authored]
    public PicturePart[] Parts
    {
        get;
        set => Recut(ref field, Checked(value, value.SelectMany(part => part.Ids), Picture?.Svg?.Descendants()));
    } = [];

    /// <summary>How fast it all moves; at 0 it freezes.</summary>
    [Authored] public float Speed { get; set; } = 1;

    /// <summary>
    /// Whether it comes to rest: wheels run out and the rest settles where it is drawn, while lights go on glowing.
    /// </summary>
    [Authored] public bool IsResting { get; set; }

    /// <summary>The area of the rearmost layer, if that does not move: the back wall of a room.</summary>
    internal override Rect OpaqueArea
    {
        get
        {
            if (Picture is null || _cutout?.Layers is not [{ Part.Parent: null, Picture.Rasters.OpaqueArea: var opaque }, ..]
                || opaque.IsEmpty || HandleOf(Picture.Svg?.Id) is not null)
                return default;

            var rect = Transform.Rect;
            var placement = Picture.Bounds.MapTo(new Rect(Vector2.Zero, rect.Size).Place(Picture.Size, Fit));
            return opaque.Transformed(placement * new Matrix3x2(1, 0, 0, -1, rect.X, rect.Max.Y)).Intersect(rect);
        }
    }

    /// <summary>
    /// The handle of a group. One that was not among the <see cref="Parts"/> is added, and the picture cut anew.
    /// </summary>
    /// <exception cref="FormatException">The picture has no such group.</exception>
    public PicturePart Part(string id)
    {
        if (HandleOf(id) is { } known)
            return known;

        Parts = [.. Parts, new PicturePart { Ids = [id] }];
        return Parts[^1];
    }

    protected override void OnFirstFrame()
    {
        _vigour = IsResting ? 0 : 1;
        EnsureCut();
    }

    protected override void OnFrame()
    {
        var step = Time.Delta * Speed;
        if (step != 0 && (_has.Glows || _has.Works && _vigour > 0))
            InvalidateIfSeen();

        _vigour = Math.Clamp(_vigour + (IsResting ? -Time.Delta : Time.Delta) / SecondsToRest, 0, 1);
        _seconds += step;
        _workSeconds += step * _vigour;
    }

    protected internal override void Draw(Painter painter)
    {
        if (Picture is null || EnsureCut() is not { } cutout)
            return;

        foreach (var joint in _joints)
            joint.Update(joint.Movement.Kind == Motion.Spin ? _workSeconds : _seconds, _vigour);

        var area = painter.Area.ToRect().Place(Picture.Size, Fit);
        var placement = painter.SnapToPixels(Picture.Bounds.MapTo(area));
        var toPixels = placement * painter.Matrix;
        if (!cutout.Prepare(painter, toPixels.Stretch(), toPixels))
            return;

        var saves = painter.Canvas.Save();
        painter.Canvas.ClipRect(area.Intersect(painter.Area.ToRect()).ToSkia());
        for (var index = 0; index < cutout.Layers.Count; index++)
        {
            var (layer, part) = cutout.Layers[index];
            var joint = _joints[part.Index];
            painter.Canvas.Save();
            joint.Clip(painter, placement);
            painter.DrawPicture(layer, joint.Pose * placement, Color.WithAlpha(Alpha * joint.Opacity),
                snap: joint.Pose.IsIdentity);
            painter.Canvas.Restore();
        }
        painter.Canvas.RestoreToCount(saves);
    }

    private Cutout? EnsureCut() => _cutout ??= Picture is null ? null : Cut(Picture);

    private Cutout Cut(Picture picture)
    {
        string[] named = [.. Parts.SelectMany(part => part.Ids).Order(StringComparer.Ordinal)];
        var cutout = picture.Cut($"{From}..{To}: {string.Join(' ', named)}", IsPart, ShownGroups());

        _joints = new Joint[cutout.Parts.Count];
        foreach (var part in cutout.Parts)
            _joints[part.Index] =
                new Joint(part, part.Parent is { } parent ? _joints[parent.Index] : null, HandleOf(part.Node?.Id));
        foreach (var handle in Parts)
            handle.Image = this;
        _has = (_joints.Any(joint => joint.Movement.Kind is not (Motion.None or Motion.Glow)),
            _joints.Any(joint => joint.Movement.Kind == Motion.Glow));
        return cutout;

        bool IsPart(SvgNode node) => node.Data("motion") is not null || named.Contains(node.Id);
    }

    private Range ShownGroups()
    {
        var ids = Picture?.Svg?.Children.Select(group => group.Id ?? "").ToList() ?? [];
        var first = From is null ? 0 : Math.Max(0, ids.IndexOf(From));
        var last = To is null ? -1 : ids.IndexOf(To, first);
        return first..(last < 0 ? ^0 : last + 1);
    }

    private PicturePart? HandleOf(string? id)
    {
        foreach (var part in Parts)
        {
            if (Array.IndexOf(part.Ids, id) >= 0)
                return part;
        }
        return null;
    }

    /// <summary>Thrown from a setter, the error comes with the file and line of the content that is wrong.</summary>
    private T Checked<T>(T value, IEnumerable<string?> ids, IEnumerable<SvgNode>? groups)
    {
        var known = groups?.Select(group => group.Id).OfType<string>().ToArray();
        return known is not null && ids.OfType<string>().Except(known).FirstOrDefault() is { } unknown
            ? throw new FormatException($"Expected a group of {Picture}, not \"{unknown}\".{Spelling.Suggest(unknown, known)}")
            : value;
    }

    private void Recut<T>(ref T stored, T value)
    {
        if (Change(ref stored, value))
            _cutout = null;
    }
}
