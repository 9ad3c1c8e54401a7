using Engine.Drawing;

namespace Engine.Tweening;

/// <summary>Tweens of what is seen. Each has its component as its target.</summary>
public static class VisualTweens
{
    public static ValueTween<Color> TintTo(this Graphic graphic, Color color, float seconds) =>
        Tween.To(() => graphic.Color, now => graphic.Color = now, color, seconds).For(graphic);

    public static ValueTween<float> FadeTo(this Graphic graphic, float alpha, float seconds) =>
        Tween.To(() => graphic.Alpha, now => graphic.Alpha = now, alpha, seconds).For(graphic);

    public static ValueTween<float> FadeTo(this CanvasGroup group, float alpha, float seconds) =>
        Tween.To(() => group.Alpha, now => group.Alpha = now, alpha, seconds).For(group);
}
