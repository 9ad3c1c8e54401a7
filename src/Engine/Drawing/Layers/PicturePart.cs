using Engine.Authoring;

namespace Engine.Drawing;

/// <summary>
/// Takes hold of groups of a <see cref="LayeredImage"/> by their ids. They move in step; what is not said about their motion
/// stays as the file has it.
/// </summary>
public sealed class PicturePart
{
    [Authored(Required = true)] public string[] Ids { get; init; } = [];

    [Authored] public Motion? Motion { get; init; }

    [Authored] public float? Amount { get; init; }

    /// <summary>The length of a round in seconds.</summary>
    [Authored] public float? Period { get; init; }

    /// <summary>How much of a period it is ahead.</summary>
    [Authored] public float? Phase { get; init; }

    /// <summary>The pivot in the file's coordinates. If unset, each group's "data-pivot", or else its middle.</summary>
    [Authored] public Vector2? Pivot { get; init; }

    /// <summary>Takes the place of the opacity that the file gives the group.</summary>
    [Authored] public float? Opacity { get; set => Change(ref field, value); }

    /// <summary>The offset in the picture's units, y up.</summary>
    [Authored] public Vector2 Offset { get; set => Change(ref field, value); }

    /// <summary>The turn in degrees, against the clock.</summary>
    [Authored] public float Rotation { get; set => Change(ref field, value); }

    [Authored] public Vector2 Scale { get; set => Change(ref field, value); } = Vector2.One;

    internal LayeredImage? Image { get; set; }

    private void Change<T>(ref T stored, T value)
    {
        if (EqualityComparer<T>.Default.Equals(stored, value))
            return;

        stored = value;
        Image?.Invalidate();
    }
}
