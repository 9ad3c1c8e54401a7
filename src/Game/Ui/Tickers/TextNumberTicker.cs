using System.Text;
using Engine.Animation;
using Engine.Tweening;

namespace Game.Ui;

/// <summary>
/// Lets the number on a label count to its new value. Counting allocates nothing, if the label has the style "running".
/// </summary>
public abstract class TextNumberTicker<T>(Text textControl) where T : struct
{
    public enum AnimationType { Instant, Animate, None }

    private readonly StringBuilder _words = new();
    private T _startingValue, _endValue;
    private ValueTween<float>? _count;

    /// <summary>What was written last.</summary>
    public T DisplayedValue { get; private set; }

    /// <summary>A small change is written at once, and one too small to see not at all.</summary>
    public void AnimateTo(T value, float duration)
    {
        KillTween();
        switch (AnimationFor(DisplayedValue, value))
        {
            case AnimationType.Instant:
                SetInternal(value);
                break;
            case AnimationType.Animate:
                (_startingValue, _endValue) = (DisplayedValue, value);
                // Most of the way at once: a number that trails behind disagrees with the buttons beside it.
                _count ??= Tween.Between(0, 1f, duration, UpdateValue).Eased(Ease.OutExpo).For(textControl).For(this);
                _count.Retarget(1, duration);
                break;
        }
    }

    /// <summary>Shows the value at once, unless the change is too small to see.</summary>
    public void SetTo(T value)
    {
        KillTween();
        if (AnimationFor(value, DisplayedValue) != AnimationType.None)
            SetInternal(value);
    }

    public void SetInternal(T value)
    {
        ValueToString(DisplayedValue = value, _words.Clear());
        textControl.Set(_words);
    }

    /// <summary>The number stays where the count has got to.</summary>
    public void KillTween() => _count?.Stop();

    protected abstract T LerpValue(T start, T end, float percent);

    protected abstract void ValueToString(T value, StringBuilder words);

    protected abstract AnimationType AnimationFor(T start, T end);

    private void UpdateValue(float progress) =>
        SetInternal(progress < 1 ? LerpValue(_startingValue, _endValue, progress) : _endValue);
}
