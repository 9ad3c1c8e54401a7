namespace Game.Audio;

public sealed class FXEventSoundEffect : FXEventEffect
{
    [Authored] public SoundFX? soundFX;

    /// <summary>The events that stop the sound, when they come from the opposite team to the one that it is for.</summary>
    [Authored] public FXEventType stopType;

    public override void ProcessEffect(Transform placement, bool isLocal)
    {
        if (IsForTeam(isLocal))
            soundFX?.PlayAttached(placement);
    }

    public override void ProcessEffect(Vector2 position, bool isLocal)
    {
        if (IsForTeam(isLocal))
            soundFX?.PlayOnce(position);
    }
}

/// <summary>Lets through one event of its relay in every <paramref name="floodRate"/> seconds, of whatever type.</summary>
public sealed class SoundEventSource(FXEventRelay relay, float floodRate) : RegisteredEventSource(relay)
{
    private double _lastTimeStamp;

    public override bool EventValid(FXEventType type)
    {
        if (Time.SinceStart < _lastTimeStamp + floodRate)
            return false;

        _lastTimeStamp = Time.SinceStart;
        return true;
    }
}

/// <summary>Answers events with sounds.</summary>
public sealed class FXSoundConfig : FXEventConfig
{
    [Authored] public float floodRate = 0.4f;
    [Authored] public FXEventSoundEffect[] effects = [];

    public override void RegisterSource(RegisteredEventSource source) =>
        base.RegisterSource(new SoundEventSource(source.eventRelay, floodRate));

    public override void HandleEvent(FXEventType type, FXEventRelay? relay, Vector2? position = null)
    {
        if (relay is not null && GetSourceByRelay(relay)?.EventValid(type) == true)
            EventTriggered(type, relay.isLocal, effects, relay.myTransform, position);
    }

    public override void EventTriggered(
        FXEventType type, bool isLocal, FXEventEffect[] effects, Transform placement, Vector2? position = null)
    {
        foreach (var effect in effects)
        {
            if (effect.Answers(type))
                effect.Process(isLocal, placement, position);
            else if (effect is FXEventSoundEffect sound && (type & sound.stopType) != 0 && sound.IsForTeam(!isLocal))
                sound.soundFX?.Stop();
        }
    }
}
