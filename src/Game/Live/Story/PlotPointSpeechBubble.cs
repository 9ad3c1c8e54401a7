using Game.Audio;
using Game.Ui;

namespace Game.Live;

/// <summary>A spoken line, with the name of its speaker and a tail that points at them.</summary>
public sealed class PlotPointSpeechBubble : Component
{
    private const float ClosedScale = 0.2f;

    /// <summary>The distance between the middle of a tail and the name beside it.</summary>
    private const float NameDistance = 84;

    /// <summary>How far from the bubble's middle a tail must be for the name to find room only on its inner side.</summary>
    private const float InnerSide = 200;

    /// <summary>The name of a speaker who is on the right or in the middle.</summary>
    [Authored(Required = true)] public SceneObject speakerLabelLeft = null!;

    [Authored(Required = true)] public Text speakerNameLeft = null!;
    [Authored(Required = true)] public SceneObject speakerLabelRight = null!;
    [Authored(Required = true)] public Text speakerNameRight = null!;
    [Authored(Required = true)] public Text dialog = null!;
    [Authored(Required = true)] public QZSequencer sequencer = null!;
    [Authored] public SoundFX? openSound;

    /// <summary>Every line makes it grow anew.</summary>
    [Authored] public bool explicitReset;

    [Authored] public Caret[] carets = [];

    /// <summary>The pen that writes the line letter by letter; if unset, the whole line is there at once.</summary>
    [Authored] public SpeechPen? pen;

    public void Set(string? speaker, string? text, CaretLocation locations)
    {
        var isNamed = !string.IsNullOrEmpty(speaker);
        speakerLabelRight.ActiveSelf = isNamed && locations.IsLeftSide();
        speakerLabelLeft.ActiveSelf = isNamed && !locations.IsLeftSide();
        speakerNameLeft.Value = speakerNameRight.Value = speaker ?? "";
        dialog.Value = text ?? "";
        foreach (var caret in carets)
            caret.marker?.ActiveSelf = (caret.location & locations) != 0;
        if (Array.Find(carets, caret => (caret.location & locations) != 0)?.marker is { } tail)
        {
            PutBeside(tail.Transform, speakerLabelLeft.Transform);
            PutBeside(tail.Transform, speakerLabelRight.Transform);
        }

        openSound?.PlayOnce();
        if (explicitReset)
            Transform.Scale = new Vector2(ClosedScale);
        var opening = sequencer.PlaySequence();
        if (Time.Scale == 0)
            opening.Finish();

        pen?.Write();
    }

    /// <summary>Lets the name grow from the tail towards where there is room, and never beyond the bubble's corners.</summary>
    private void PutBeside(Transform tail, Transform label)
    {
        var (x, corner) = (tail.Position.X, Transform.Rect.Width / 2 - NameDistance / 2);
        var growsRight = x < -InnerSide || x is >= 0 and <= InnerSide;
        label.Pivot = label.Pivot with { X = growsRight ? 0 : 1 };
        var beside = x + (growsRight ? NameDistance : -NameDistance);
        label.Position = label.Position with { X = Math.Clamp(beside, -corner, corner) };
    }

    /// <summary>One of its tails.</summary>
    [Authored]
    public sealed class Caret
    {
        public CaretLocation location;
        public SceneObject? marker;
    }
}
