using Engine.Drawing;
using Engine.Tweening;
using Game.IdleScreen;
using Game.Rewards;
using Tickwork;

namespace Game.Collection;

/// <summary>A banner that slides in to announce the bonuses that a new level has raised. It can be tapped.</summary>
public sealed class BonusNotificationPopup : Component
{
    private const float SlideSeconds = 0.5f;

    [Authored(Required = true)] public Button button = null!;
    [Authored(Required = true)] public CanvasGroup group = null!, bonusGroup = null!;
    [Authored(Required = true)] public DisplayableResourceDisplay resourceDisplay = null!;
    [Authored(Required = true)] public IdleBonusUI bonusWidget = null!;

    private Action? _onClick;

    /// <summary>Shows nothing if the level has raised no bonus. A banner that is still showing makes way.</summary>
    public void Show(IModifier modifier, Action<IModifier>? onClick)
    {
        var index = modifier.modifierDataIndex;
        var raised = modifier.modifierDataCollection.modifierDatas
            .Where(line => index == 0 || line.GetAmount(index) > line.GetAmount(index - 1))
            .ToList();
        if (raised is [])
            return;

        Tween.StopAll(this);
        _onClick = () => onClick?.Invoke(modifier);
        Owner.ActiveSelf = true;
        bonusGroup.Alpha = 0;
        resourceDisplay.Set(ModifierDisplayUtil.FindFirstTarget(modifier), "");

        var timeline = new Sequence().For(this).Then(SlideTo(1)).With(group.FadeTo(1, SlideSeconds)).Rest(SlideSeconds);
        foreach (var line in raised)
        {
            var amount = line.GetAmount(index);
            if (line.modifierCategoryId == ModifierDisplayUtil.GeneratorSpeedCategory)
                timeline.Call(() => bonusWidget.DoTimeBonus(amount, isPermanent: true)).Rest(bonusWidget.AnimationLength);
            else if (line.modifierCategoryId == ModifierDisplayUtil.GeneratorPayoutCategory)
                timeline.Call(() => bonusWidget.DoCoinBonus(amount, isPermanent: true)).Rest(bonusWidget.AnimationLength);
        }

        timeline.Then(SlideTo(0)).With(group.FadeTo(0, SlideSeconds)).Call(() => Owner.ActiveSelf = false);
    }

    protected override void OnCreated() => button.Clicked.Add(() => _onClick?.Invoke());

    private Tween SlideTo(float pivot) =>
        Tween.To(() => Transform.Pivot.X, x => Transform.Pivot = Transform.Pivot with { X = x }, pivot, SlideSeconds);
}
