namespace Game.IdleScreen;

/// <summary>The flight of a <see cref="CurrencyCollectAnimation"/>, for a screen with a counter of its own.</summary>
public sealed class LocalCurrencyCollectAnimation : Component
{
    [Authored(Required = true)] public Transform targetTransform = null!;
    [Authored(Required = true)] public SceneObject particleTemplate = null!;

    public void AnimateFrom(Transform startPosition) =>
        CurrencyCollectAnimation.PerformAnimation(startPosition, particleTemplate, targetTransform);
}
