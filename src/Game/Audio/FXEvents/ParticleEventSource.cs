using Engine.Particles;

namespace Game.Audio;

/// <summary>The live particles of one relay: at most one for each effect.</summary>
public sealed class ParticleEventSource(FXEventRelay relay) : RegisteredEventSource(relay)
{
    private readonly List<EventParticle> _eventParticles = [];

    public IReadOnlyList<EventParticle> eventParticles => _eventParticles;

    /// <summary>Starts it, in place of the effect's last one.</summary>
    public void AddParticle(FXEventParticleEffect effect, SceneObject spawned)
    {
        RemoveParticle(effect);
        var particle = spawned.Get<ParticleEmitter>()!;
        particle.Play();
        _eventParticles.Add(new EventParticle(effect, particle));
    }

    /// <summary>Returns the effect's particles to the pool, and all that have finished.</summary>
    public void RemoveParticle(FXEventParticleEffect? effect)
    {
        for (var index = _eventParticles.Count - 1; index >= 0; index--)
        {
            var (owner, particle) = _eventParticles[index];
            if (owner != effect && particle.IsAlive() && IsPlaying(particle))
                continue;

            _eventParticles.RemoveAt(index);
            if (particle.IsAlive())
                Recycle(particle);
        }
    }

    private static bool IsPlaying(ParticleEmitter particle) =>
        particle.Owner.GetAllInChildren<ParticleEmitter>().Any(part => part.IsPlaying);

    private static void Recycle(ParticleEmitter particle)
    {
        particle.Clear();
        if (ServiceManager.Exists<HidePoolService>())
            FXParticleConfig.Pool.Recycle(particle.Owner);
    }

    public readonly record struct EventParticle(FXEventParticleEffect effect, ParticleEmitter spawnedParticle);
}
