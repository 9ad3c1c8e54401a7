namespace Game.Ui;

public class FloatTweenData : AbstractTweenData<float>;

public sealed class ColorTweenData : AbstractTweenData<Color>;

public sealed class Vector2TweenData : AbstractTweenData<Vector2>;

/// <summary>True wherever its curve is above zero.</summary>
public class BooleanTweenData : AbstractTweenData<bool>
{
    public override bool Evaluate(float t) => curve.Evaluate(t) > 0;
}
