using Game.Audio;
using Game.Ui;

namespace Game.Live;

/// <summary>A spoken line, with the name of its speaker and a tail that points at them.</summary>
public sealed class PlotPointSpeechBubble : Component
{
    private const float ClosedScale = 0.2f;

    /// <summary>The name stands to the left of a speaker who is on the right.</summary>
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

    /// <summary>Without one, the whole line is there at once.</summary>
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

        openSound?.PlayOnce();
        if (explicitReset)
            Transform.Scale = new Vector2(ClosedScale);
        var opening = sequencer.PlaySequence();
        if (Time.Scale == 0)
            opening.Finish();

        pen?.Write();
    }

    /// <summary>One of its tails.</summary>
    [Authored]
    public sealed class Caret
    {
        public CaretLocation location;
        public SceneObject? marker;
    }
}
