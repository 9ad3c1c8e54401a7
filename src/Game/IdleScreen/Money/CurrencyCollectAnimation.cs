using Engine.Animation;
using Engine.Particles;
using Engine.Tweening;

namespace Game.IdleScreen;

/// <summary>Flies collected money from where it was made to the idle screen's counter.</summary>
public sealed class CurrencyCollectAnimation : SceneLoadedServiceResolver<CurrencyCollectAnimation>
{
    private const float FlightSeconds = 0.75f;

    [Authored(Required = true)] public Transform targetTransform = null!;
    [Authored(Required = true)] public SceneObject particleTemplate = null!;

    public void AnimateFrom(Transform startPosition) => PerformAnimation(startPosition, particleTemplate, targetTransform);

    /// <summary>A target with a <see cref="ClipPlayer"/> greets the arrival with its first clip.</summary>
    public static void PerformAnimation(Transform startPosition, SceneObject particleTemplate, Transform targetTransform)
    {
        var pool = ServiceManager.Resolve<DisablePool>();

        // Beside the target, it is drawn on the same canvas and at the same scale.
        var flight = pool.SpawnOnParent(particleTemplate, targetTransform.Parent ?? targetTransform);
        flight.Transform.WorldPosition = startPosition.WorldPosition;
        var particles = flight.Get<ParticleEmitter>();
        particles?.Play();

        flight.Transform.MoveInWorldTo(targetTransform.WorldPosition, FlightSeconds).WhenDone(() =>
        {
            particles?.Stop();
            pool.Recycle(flight);
            targetTransform.Owner.Get<ClipPlayer>()?.Play();
        });
    }
}
