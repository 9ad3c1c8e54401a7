using Engine;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Tweening;
using Engine.Typography;
using Game.Idle;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>The sign that flips open on a row for two seconds, to say that it pays more or runs faster.</summary>
public sealed class AntfarmIdleBonusUI : Component
{
    public const float AnimationLength = 2;

    private static readonly Vector2 Flat = new(1, 0.001f);

    [Authored(Required = true)] private Image _icon = null!;
    [Authored(Required = true)] private Text _amountTxt = null!;
    [Authored] private Picture? _timeSprite;
    [Authored] private Picture? _coinSprite;

    /// <summary>Plays for a bonus that outlasts the stage.</summary>
    [Authored] private QZSequencer? _labelSequence;

    public void DoCoinBonus(double bonusAmount, bool isPermanent) =>
        DoAnimation(bonusAmount, isPermanent, _coinSprite, IdleCurrencyMaterialSource.GetMaterial());

    public void DoTimeBonus(double bonusAmount, bool isPermanent) => DoAnimation(bonusAmount, isPermanent, _timeSprite, null);

    private void DoAnimation(double bonusAmount, bool isPermanent, Picture? iconSprite, Material? material)
    {
        (_icon.Picture, _icon.Material) = (iconSprite, material);
        _amountTxt.Value = Util.ToIdleRatioString(bonusAmount);

        Tween.StopAll(this);
        Transform.Scale = Flat;
        Owner.ActiveSelf = true;
        new Sequence().For(this)
            .Then(Transform.ScaleTo(new Vector2(1, 1.04f), 0.3f))
            .Then(Transform.ScaleTo(1, 0.083f))
            .Rest(1.25f)
            .Then(Transform.ScaleTo(new Vector2(1, 1.08f), 0.083f))
            .Then(Transform.ScaleTo(Flat, 0.3f))
            .Call(() => Owner.ActiveSelf = false);

        if (isPermanent)
            _labelSequence?.PlaySequence();
    }
}
