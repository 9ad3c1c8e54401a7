using Engine;
using Engine.Tweening;
using Game.IdleScreen;

namespace Game.Ui;

/// <summary>Rocks and hops like the icon of an automated machine for as long as it runs.</summary>
public sealed class WiggleWhenEnabled : Component
{
    protected override void OnEnabled() => IdleCollectorUI.PlayBounce(Transform);

    protected override void OnDisabled() => Tween.StopAll(Transform);
}
