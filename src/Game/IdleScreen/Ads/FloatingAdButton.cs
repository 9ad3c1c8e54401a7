using Engine.Drawing;
using Engine.Tweening;

namespace Game.IdleScreen;

/// <summary>
/// The banner that slides across a row while somebody with a present walks through its room. It takes the pointer only between
/// fading in and fading out, so that it never gets between a click and the row's buttons.
/// </summary>
public sealed class FloatingAdButton : Component
{
    private const float FadeShare = 0.1f;

    [Authored(Required = true)] public Graphic image = null!;

    /// <summary>What a tap does is up to the room.</summary>
    [Authored(Required = true)] public Button button = null!;

    /// <summary>Shows that there is something to tap, for as long as there is.</summary>
    [Authored] public SceneObject? marker;

    private float? _originalAlpha;
    private Tween? _moveTween;
    private Tween? _fadeTween;
    private FadeTweenState _fadeTweenState;

    public enum FadeTweenState { Init, FadeIn, Waiting, FadeOut, Completed }

    private float Width => Transform.Size.X;

    private float ParentWidth => Transform.Parent?.Size.X ?? 0;

    public void Show(float duration)
    {
        _originalAlpha ??= image.Alpha;
        Complete();
        image.Alpha = 0;
        SetTappable(false);
        Owner.ActiveSelf = true;
        _fadeTweenState = FadeTweenState.Init;
        _moveTween = Transform.MoveXTo(ParentWidth + Width, duration).WhenMoved(() => SetFade(duration)).WhenDone(Complete);
    }

    /// <summary>Takes the tap, which sends the visitor away at once.</summary>
    public void OnClick() => Complete();

    public void Complete()
    {
        Owner.ActiveSelf = false;
        StopTweens();
        Transform.Position = Transform.Position with { X = -Width };
    }

    protected override void OnDestroyed() => StopTweens();

    private void SetFade(float duration)
    {
        var x = Transform.Position.X;
        if (_fadeTweenState == FadeTweenState.Init && x >= Width / 2)
        {
            _fadeTweenState = FadeTweenState.Waiting;
            SetTappable(true);
            _fadeTween = image.FadeTo(_originalAlpha ?? 1, duration * FadeShare)
                .WhenDone(() => _fadeTweenState = FadeTweenState.FadeOut);
        }
        else if (_fadeTweenState == FadeTweenState.FadeOut && x >= ParentWidth)
        {
            _fadeTweenState = FadeTweenState.Completed;
            SetTappable(false);
            _fadeTween = image.FadeTo(0, duration * FadeShare);
        }
    }

    private void SetTappable(bool isTappable)
    {
        image.CatchesPointer = isTappable;
        marker?.ActiveSelf = isTappable;
    }

    private void StopTweens()
    {
        _moveTween?.Stop();
        _fadeTween?.Stop();
        _moveTween = _fadeTween = null;
    }
}
