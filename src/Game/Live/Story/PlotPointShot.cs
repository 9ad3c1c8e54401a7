using Engine.Skeletons;
using Game.Collection;

namespace Game.Live;

/// <summary>How a shot shows its text. Text with the style <see cref="None"/> is shown as a caption.</summary>
public enum TextStyle { None, Caption, SpeechBubble }

public enum SpeechBubblePosition { MiddleLeft, MiddleCenter, MiddleRight, Bottom }

/// <summary>What follows an animation: its last pose, the same again, or "Idle".</summary>
public enum AnimationEndBehavior { Clamp, Loop, GoToIdle }

/// <summary>One step of a <see cref="PlotPointScript"/>: a camera angle, a line, and what each character does.</summary>
public sealed class PlotPointShot : LocatedRecord
{
    /// <summary>The camera angle; if unset, the camera stays where it is.</summary>
    [Authored] public string cameraAngle = "";

    [Authored] public string speaker = "";
    [Authored] public string text = "";
    [Authored] public TextStyle textStyle;
    [Authored] public SpeechBubblePosition speechBubblePosition = SpeechBubblePosition.Bottom;
    [Authored] public CaretLocation speechBubbleCaret;
    [Authored] public HologramAnimationType stageHologramAnimation;

    /// <summary>A character that is not listed waits in the wings during this shot.</summary>
    [Authored] public PlotPointBlocking[] blocking = [];
}

/// <summary>Where one character stands during a shot, where it walks to, and what it plays.</summary>
public sealed class PlotPointBlocking : LocatedRecord
{
    private const string KeepAnimation = "NONE";

    [Authored] public Skeleton? actor;
    [Authored(Required = true)] public string mark = "";
    [Authored] public string endMark = "";

    /// <summary>Seconds that the walk to <see cref="endMark"/> takes.</summary>
    [Authored] public float moveTime;

    /// <summary>Empty or "NONE" keeps the one that is playing.</summary>
    [Authored] public string animation = "";

    [Authored] public AnimationEndBehavior animationEndBehavior = AnimationEndBehavior.GoToIdle;

    /// <summary>Shows the character as a constant hologram, unless <see cref="curveAnimation"/> names an effect.</summary>
    [Authored] public bool hologram;

    [Authored] public HologramAnimationType curveAnimation;

    public bool HasAnimation => animation is not ("" or KeepAnimation);
}
