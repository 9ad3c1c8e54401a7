using Engine.Animation;
using Engine.Drawing;
using Engine.Tweening;

namespace Game.Ui;

public enum QZTweenStepType { AfterPrevious, WithPrevious }

public enum QZAnimationType
{
    None, Move, LocalMove, Rotate, LocalRotate, Scale, Color, Fade, Text,
    PunchPosition, PunchRotation, PunchScale, ShakePosition, ShakeRotation, ShakeScale,
    UIWidthHeight = 21,
}

/// <summary>Which of an object's components a colour or a fade is meant for, where it has several.</summary>
public enum QZTargetType { Unset, CanvasGroup = 2, Image = 3, Text = 10 }

/// <summary>One step of a <see cref="QZSequencer"/>.</summary>
[Authored]
public sealed class QZTweenPrototype
{
    public bool isActive = true;

    /// <summary>What a punch or shake of rotation or scale moves; without one, the target.</summary>
    public SceneObject? targetObj;

    /// <summary>The object that moves; if unset, the sequencer's own.</summary>
    public SceneObject? target;

    /// <summary>Unset means its graphic; for a fade, its canvas group before that.</summary>
    public QZTargetType targetType;

    public QZAnimationType animationType;
    public QZTweenStepType stepType;

    /// <summary>The delay in seconds. Only moving, turning and scaling heed it, the ease and <see cref="relativeValue"/>.</summary>
    public float delay;

    public float duration = 1;
    public Ease easeType = Ease.Linear;
    public bool relativeValue;
    public float endValueFloat;
    public string endValueString = "";

    /// <summary>A position or a scale in X and Y, a rotation in Z. For a punch or a shake, its strength.</summary>
    public Vector3 endValueV3;

    public Color endValueColor = Color.White;

    /// <returns>Null if the step does nothing, or its target has nothing that it could move.</returns>
    public Tween? MakeTween(SceneObject owner)
    {
        var subject = target ?? owner;
        var (place, swung) = (subject.Transform, (targetObj ?? subject).Transform);
        var (vector, degrees) = (new Vector2(endValueV3.X, endValueV3.Y), endValueV3.Z);
        var share = relativeValue ? 1 : 0;
        return animationType switch
        {
            QZAnimationType.None => null,
            QZAnimationType.Move => Timed(place.MoveInWorldTo(vector + share * place.WorldPosition, duration)),
            QZAnimationType.LocalMove => Timed(place.MoveLocalTo(vector + share * place.LocalPosition, duration)),
            QZAnimationType.Rotate when !relativeValue => Timed(place.RotateTo(degrees - WorldRotation(place.Parent), duration)),
            QZAnimationType.Rotate or QZAnimationType.LocalRotate =>
                Timed(place.RotateTo(degrees + share * place.Rotation, duration)),
            QZAnimationType.Scale => Timed(place.ScaleTo(vector + share * place.Scale, duration)),
            QZAnimationType.Color => GraphicOf(subject)?.TintTo(endValueColor, duration),
            QZAnimationType.Fade =>
                GroupOf(subject)?.FadeTo(endValueFloat, duration) ?? GraphicOf(subject)?.FadeTo(endValueFloat, duration),
            QZAnimationType.Text => subject.Get<Text>()?.TypeOut(endValueString, duration),
            QZAnimationType.PunchPosition => place.WobblePosition(vector, Wobble.Punch(duration)),
            QZAnimationType.PunchRotation => swung.WobbleRotation(degrees, Wobble.Punch(duration)),
            QZAnimationType.PunchScale => swung.WobbleScale(vector, Wobble.Punch(duration)),
            QZAnimationType.ShakePosition => place.WobblePosition(vector, Wobble.Shake(duration)),
            QZAnimationType.ShakeRotation => swung.WobbleRotation(degrees, Wobble.Shake(duration)),
            QZAnimationType.ShakeScale => swung.WobbleScale(vector, Wobble.Shake(duration)),
            QZAnimationType.UIWidthHeight => place.ResizeTo(new Vector2(endValueFloat), duration),
            _ => Unknown(owner),
        };
    }

    private static float WorldRotation(Transform? place) => place is null ? 0 : place.Rotation + WorldRotation(place.Parent);

    private static Tween? Unknown(SceneObject owner)
    {
        Log.Error("QZSequencer: AnimationType has not been implemented yet", owner);
        return null;
    }

    private Tween Timed(Tween tween) => tween.Eased(easeType).After(delay);

    private CanvasGroup? GroupOf(SceneObject subject) =>
        targetType is QZTargetType.Unset or QZTargetType.CanvasGroup ? subject.Get<CanvasGroup>() : null;

    private Graphic? GraphicOf(SceneObject subject) => targetType switch
    {
        QZTargetType.Unset => subject.Get<Graphic>(),
        QZTargetType.Image => subject.Get<Image>(),
        QZTargetType.Text => subject.Get<Text>(),
        _ => null,
    };
}
