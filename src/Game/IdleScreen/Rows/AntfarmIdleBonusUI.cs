using Engine.Drawing;
using Engine.Tweening;
using Game.Idle;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>The sign that flips open on a row for two seconds, to say that it pays more or runs faster.</summary>
public sealed class AntfarmIdleBonusUI : Component
{
    public const float AnimationLength = 2;

    /// <summary>The length of the fade. The fold takes longer, and at its flattest would cross out the words behind.</summary>
    private const float FadeSeconds = 0.15f;

    private static readonly Vector2 Flat = new(1, 0.001f);

    [Authored(Required = true)] public Image icon = null!;
    [Authored(Required = true)] public CanvasGroup group = null!;
    [Authored(Required = true)] public Text amountTxt = null!;
    [Authored] public Picture? timeSprite;
    [Authored] public Picture? coinSprite;

    /// <summary>Plays for a bonus that outlasts the stage.</summary>
    [Authored] public QZSequencer? labelSequence;

    public void DoCoinBonus(double bonusAmount, bool isPermanent) =>
        DoAnimation(bonusAmount, isPermanent, coinSprite, IdleCurrencyMaterialSource.GetMaterial());

    public void DoTimeBonus(double bonusAmount, bool isPermanent) => DoAnimation(bonusAmount, isPermanent, timeSprite, null);

    private void DoAnimation(double bonusAmount, bool isPermanent, Picture? iconSprite, Material? material)
    {
        (icon.Picture, icon.Material) = (iconSprite, material);
        amountTxt.Value = Util.ToIdleRatioString(bonusAmount);

        Tween.StopAll(this);
        Transform.Scale = Flat;
        group.Alpha = 0;
        Owner.ActiveSelf = true;
        new Sequence().For(this)
            .Then(Transform.ScaleTo(new Vector2(1, 1.04f), 0.3f))
            .With(group.FadeTo(1, FadeSeconds))
            .Then(Transform.ScaleTo(1, 0.083f))
            .Rest(1.25f)
            .Then(Transform.ScaleTo(new Vector2(1, 1.08f), 0.083f))
            .Then(Transform.ScaleTo(Flat, 0.3f))
            .With(group.FadeTo(0, FadeSeconds))
            .Call(() => Owner.ActiveSelf = false);

        if (isPermanent)
            labelSequence?.PlaySequence();
    }
}
