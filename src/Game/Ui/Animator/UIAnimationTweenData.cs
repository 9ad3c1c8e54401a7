using Engine.Animation;
using Engine.Drawing;
using Engine.Particles;

namespace Game.Ui;

/// <summary>
/// The running channels of one animator, and its clock. A channel that the new state leaves alone glides back to rest.
/// </summary>
public sealed class UIAnimationTweenData(IEnumerable<UIAnimationStateData> states)
{
    private readonly Vector2TweenData _position = new(), _scale = new();
    private readonly FloatTweenData _rotation = new(), _canvas = new();
    private readonly ColorTweenData _color = new();
    private readonly UIParticleAnimation _particles = new();
    private readonly UISoundAnimation _sounds = new();
    private readonly UIMaterialAnimation _material = UIMaterialAnimation.Merged(states);
    private UIAnimationStateData? _state;
    private bool _isBackwards;

    public static Curve BACKOFF_CURVE => Curve.Linear;

    public float PlaybackTime { get; private set; }

    public float PlaybackDuration { get; private set; }

    /// <summary>The place in the tween, from 0 to 1.</summary>
    public float PlaybackPosition => PlaybackDuration > 0 ? PlaybackTime / PlaybackDuration : 1;

    public bool PlaysOnce => _state is null or { animationMotion: AnimationMotion.ONCE };

    /// <param name="nextState">Null for the default state.</param>
    public void PrepareTweenDataForNewState(UIAnimationStateData? nextState, UIAnimationStartData startData)
    {
        var t = PlaybackPosition;
        var backoff = (nextState is null ? _state?.returnCurve : null) ?? BACKOFF_CURVE;
        _position.UpdateTo(nextState?.positionTween, startData.startPos, backoff, t);
        _rotation.UpdateTo(nextState?.rotationTween, startData.startRotation, backoff, t);
        _scale.UpdateTo(nextState?.scaleTween, startData.startScale, backoff, t);
        _color.UpdateTo(nextState?.colorTween, startData.startColor, backoff, t);
        _canvas.UpdateTo(nextState?.canvasTween, startData.startCanvasGroupAlpha, backoff, t);
        _material.PrepareTweenDataForNewState(nextState, startData.materialSwapper, backoff);
        _sounds.UpdateTo(nextState?.soundAnimation, BACKOFF_CURVE);

        // An effect has no way back: running this channel out would start the effect again in a state that has none.
        _particles.isEnabled = false;
        _particles.UpdateTo(nextState?.particleAnimation, false, backoff, t);

        PlaybackDuration = nextState?.animationLength ?? (_state?.returnLength ?? PlaybackDuration) * t;
        PlaybackTime = 0;
        _state = nextState;
        _isBackwards = false;
    }

    public void SetPlaybackPosition(float position) => PlaybackTime = Math.Clamp(position, 0, 1) * PlaybackDuration;

    /// <returns>Whether a state that plays once has finished.</returns>
    public bool EvaluateForward(float elapsedTime, out bool completedCycle)
    {
        var time = PlaybackTime + (_isBackwards ? -elapsedTime : elapsedTime);
        completedCycle = time > PlaybackDuration;
        if (completedCycle && !PlaysOnce && PlaybackDuration > 0)
        {
            _isBackwards = _state!.animationMotion == AnimationMotion.PING_PONG;
            time = _isBackwards ? 2 * PlaybackDuration - time : time % PlaybackDuration;
        }
        else if (time < 0)
        {
            time = -time;
            _isBackwards = false;
        }

        // A frame may be longer than a whole swing.
        PlaybackTime = Math.Max(0, Math.Min(time, PlaybackDuration));
        return completedCycle && PlaysOnce;
    }

    /// <param name="material">The animator's own copy.</param>
    public void Apply(Transform? rect, Graphic? graphic, Material? material, ParticleEmitter? effect, CanvasGroup? group)
    {
        var t = PlaybackPosition;
        if (_position.isEnabled)
            rect?.Position = _position.Evaluate(t);
        if (_scale.isEnabled)
            rect?.Scale = _scale.Evaluate(t);
        if (_rotation.isEnabled)
            rect?.Rotation = _rotation.Evaluate(t);
        if (_color.isEnabled)
            graphic?.Color = _color.Evaluate(t);
        if (material is not null)
            _material.ApplyAnimation(material, t);
        _particles.ApplyAnimation(effect, t);
        _sounds.ApplyAnimation(t, _isBackwards);
        if (_canvas.isEnabled)
            group?.Alpha = _canvas.Evaluate(t);
    }

    /// <summary>Ends the channels that were only on their way back to rest, or they would go that way in every cycle.</summary>
    public void DisableReversingChannels(UIAnimationStateData state)
    {
        _position.isEnabled = state.positionTween.isEnabled;
        _rotation.isEnabled = state.rotationTween.isEnabled;
        _scale.isEnabled = state.scaleTween.isEnabled;
        _color.isEnabled = state.colorTween.isEnabled;
        _canvas.isEnabled = state.canvasTween.isEnabled;
        _material.DisableReversingChannels(state.materialAnimation);
        _sounds.DisableReversingChannels();
    }
}
