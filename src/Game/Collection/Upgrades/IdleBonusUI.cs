using Engine.Animation;
using Engine.Drawing;
using Game.Idle;
using Game.IdleScreen;
using Game.Ui;

namespace Game.Collection;

/// <summary>Flips open to announce one new bonus, with a coin for payout or a clock for speed.</summary>
public sealed class IdleBonusUI : Component
{
    /// <summary>Plays for a bonus that outlasts the stage.</summary>
    [Authored] public QZSequencer? labelSequence;

    [Authored(Required = true)] public ClipPlayer flipAnimation = null!;
    [Authored(Required = true)] public Image icon = null!;
    [Authored] public Picture? timeSprite, coinSprite;
    [Authored(Required = true)] public Text amountTxt = null!;

    /// <summary>How many seconds one flip takes.</summary>
    public float AnimationLength => flipAnimation.Length;

    public void DoCoinBonus(double bonusAmount, bool isPermanent) =>
        DoAnimation(bonusAmount, isPermanent, coinSprite, IdleCurrencyMaterialSource.GetMaterial());

    public void DoTimeBonus(double bonusAmount, bool isPermanent) => DoAnimation(bonusAmount, isPermanent, timeSprite, null);

    private void DoAnimation(double amount, bool isPermanent, Picture? picture, Material? material)
    {
        (icon.Picture, icon.Material) = (picture, material);
        amountTxt.Value = Util.ToIdleBonusString(amount);
        flipAnimation.Play();
        if (isPermanent)
            labelSequence?.PlaySequence();
    }
}
