using Engine.Animation;
using Engine.Particles;
using Engine.Tweening;
using Game.Audio;
using Game.Online.Platform;

namespace Game.IdleScreen;

/// <summary>Flies the light of a claimed goal to the sign, where it lights the next pip.</summary>
public sealed class GoalCollectAnimation : SceneLoadedServiceResolver<GoalCollectAnimation>
{
    private const float FlightSeconds = 0.5f;
    private const float ShrinkAfter = 0.39f;
    private const float ShrinkSeconds = 0.1f;
    private const float LandingScale = 0.25f;

    [Authored(Required = true)] public OperationInfo operationInfo = null!;
    [Authored(Required = true)] public SceneObject indicatorTemplate = null!;

    /// <summary>Moved to both ends of the flight in turn, and played there.</summary>
    [Authored] private ParticleEmitter? _takeOff = null, _landing = null;

    [Authored] private SoundFX? _landingSound = null;

    /// <returns>A waiter: it runs what it is handed when the marker has landed, or at once if it has.</returns>
    public Action<Action> AnimateFrom(SceneObject start)
    {
        var pool = ServiceManager.Resolve<DisablePool>();
        var marker = pool.SpawnOnParent(indicatorTemplate, Transform);
        var (from, to) = (start.Transform.WorldPosition, operationInfo.GetLatestPosition());
        var landed = new Promise<Unit>();

        marker.Transform.Scale = Vector2.One;
        marker.Transform.WorldPosition = from;
        marker.Transform.ScaleTo(LandingScale, ShrinkSeconds).Eased(Ease.InCubic).After(ShrinkAfter);
        Sparkle(_takeOff, from);
        Tween.Between(0, 1f, FlightSeconds, part => marker.Transform.WorldPosition = Swoop(from, to, part))
            .Eased(Ease.InOutSine).For(this).WhenDone(() =>
            {
                pool.Recycle(marker);
                Sparkle(_landing, to);
                _landingSound?.PlayOnce();
                operationInfo.IncrementGoalsCompleted();
                landed.CompleteSuccess(PromiseBase.Unit);
            });
        return next => landed.Then(_ => next());
    }

    /// <summary>Up past the goals, then sideways into the sign. That leads round a tutorial's hint, which would cover it.</summary>
    private static Vector2 Swoop(Vector2 from, Vector2 to, float part)
    {
        var corner = new Vector2(from.X, to.Y);
        return Vector2.Lerp(Vector2.Lerp(from, corner, part), Vector2.Lerp(corner, to, part), part);
    }

    private static void Sparkle(ParticleEmitter? sparks, Vector2 position)
    {
        sparks?.Transform.WorldPosition = position;
        sparks?.Play();
    }
}
