using Engine.Particles;

namespace Game.Audio;

public sealed class FXEventParticleEffect : FXEventEffect
{
    [Authored(Required = true)] public ParticleEmitter particleTemplate = null!;
    [Authored] public FXEventType stopType;
}

/// <summary>Answers events with pooled particles.</summary>
public sealed class FXParticleConfig : FXEventConfig
{
    public const string HidePoolName = "FXHidePool";

    [Authored] public FXEventParticleEffect[] effects = [];

    internal static HidePool Pool => ServiceManager.Resolve<HidePoolService>().GetHidePool(HidePoolName);

    public override void RegisterSource(RegisteredEventSource source) =>
        base.RegisterSource(new ParticleEventSource(source.eventRelay));

    public override void HandleEvent(FXEventType type, FXEventRelay? relay, Vector2? position = null)
    {
        if (relay is null)
            ComplainOfNoRelay();
        else if (GetSourceByRelay(relay) is not ParticleEventSource source)
            Log.Error($"Particle Event Source for {Name} is null");
        else
            Trigger(type, source, position);
    }

    private static SceneObject Spawn(FXEventParticleEffect effect, Transform actor, Vector2? position)
    {
        // Particles are drawn on a canvas, and the pool is on none. Those that stay behind go beside the actor.
        var place = effect.PlaceFor(position);
        var parent = place is null ? actor : actor.Parent ?? actor;
        var spawned = Pool.SpawnAttached(effect.particleTemplate.Owner, place ?? actor.WorldPosition, parent);
        spawned.Transform.Scale = effect.particleTemplate.Transform.Scale;
        return spawned;
    }

    private void Trigger(FXEventType type, ParticleEventSource source, Vector2? position)
    {
        foreach (var effect in effects)
        {
            if (!effect.IsForTeam(source.eventRelay.isLocal))
                continue;

            if (effect.Answers(type))
                source.AddParticle(effect, Spawn(effect, source.eventRelay.myTransform, position));
            else if ((type & effect.stopType) != 0)
                source.RemoveParticle(effect);
        }
    }
}
