using Engine.Animation;

namespace Game.Ui;

/// <summary>One named look: where each channel goes, and in what time. A channel is enabled by being given.</summary>
public sealed class UIAnimationStateData(string name, float length = 1, AnimationMotion motion = AnimationMotion.ONCE)
{
    /// <summary>The state's name with its prefix, if it has one: "automate.pressed".</summary>
    [Authored(Required = true)] public string stateName = name;

    [Authored] public float animationLength = length;
    [Authored] public AnimationMotion animationMotion = motion;

    /// <summary>Seconds from its end back to the default state; without them, as long as it took to get there.</summary>
    [Authored] public float? returnLength;

    /// <summary>The curve for all channels on the way back; if unset, they move evenly.</summary>
    [Authored] public Curve? returnCurve;

    private UIAnimationStateData() : this("") { }

    [Authored] public UIMaterialAnimation materialAnimation { get; init => (field = value).isEnabled = true; } = new();
    [Authored] public UISoundAnimation soundAnimation { get; init => (field = value).isEnabled = true; } = new();
    [Authored] public UIParticleAnimation particleAnimation { get; init => (field = value).isEnabled = true; } = new();
    [Authored] public Vector2TweenData positionTween { get; init => (field = value).isEnabled = true; } = new();

    /// <summary>The turn in degrees, against the clock.</summary>
    [Authored] public FloatTweenData rotationTween { get; init => (field = value).isEnabled = true; } = new();

    [Authored] public Vector2TweenData scaleTween { get; init => (field = value).isEnabled = true; } = new();
    [Authored] public ColorTweenData colorTween { get; init => (field = value).isEnabled = true; } = new();

    /// <summary>The alpha of the canvas group.</summary>
    [Authored] public FloatTweenData canvasTween { get; init => (field = value).isEnabled = true; } = new();
}
