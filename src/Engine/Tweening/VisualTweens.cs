using Engine.Animation;
using Engine.Drawing;
using Engine.Typography;
using Engine.Widgets;

namespace Engine.Tweening;

/// <summary>Tweens of what is seen. Each has what it is called on as its target.</summary>
public static class VisualTweens
{
    public static ValueTween<Color> TintTo(this Graphic graphic, Color color, float seconds) =>
        Tween.To(() => graphic.Color, now => graphic.Color = now, color, seconds).For(graphic);

    public static ValueTween<float> FadeTo(this Graphic graphic, float alpha, float seconds) =>
        Tween.To(() => graphic.Alpha, now => graphic.Alpha = now, alpha, seconds).For(graphic);

    public static ValueTween<float> FadeTo(this CanvasGroup group, float alpha, float seconds) =>
        Tween.To(() => group.Alpha, now => group.Alpha = now, alpha, seconds).For(group);

    public static ValueTween<float> SlideTo(this Slider slider, float value, float seconds) =>
        Tween.To(() => slider.Value, now => slider.Value = now, value, seconds).For(slider);

    /// <summary>Character by character at an even pace. Tags take no time, and words do not jump between lines.</summary>
    public static Tween TypeOut(this Text text, string words, float seconds) => Tween.Between(0, 1f, seconds, part =>
    {
        text.Value = words;
        text.VisibleCharacters = part < 1 ? (int)(part * text.CharacterCount) : int.MaxValue;
    }).Eased(Ease.Linear).For(text);
}
