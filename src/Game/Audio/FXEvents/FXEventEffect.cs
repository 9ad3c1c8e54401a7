namespace Game.Audio;

public enum EventTeamRequirement { MyTeam, OtherTeam, Either }

/// <summary>Whether an effect appears where the event says, if it says, or always on the actor.</summary>
public enum EventPositionConsideration { Default, RelayTransformOnly }

/// <summary>One line of a configuration: which events it answers, and whose.</summary>
[Authored]
public class FXEventEffect
{
    public FXEventType eventType;
    public EventTeamRequirement eventTeamRequirement;
    public EventPositionConsideration eventPositionConsideration;

    public virtual void ProcessEffect(Transform placement, bool isLocal) { }

    public virtual void ProcessEffect(Vector2 position, bool isLocal) { }

    internal bool Answers(FXEventType type) => (type & eventType) != 0;

    internal bool IsForTeam(bool isLocal) =>
        eventTeamRequirement != (isLocal ? EventTeamRequirement.OtherTeam : EventTeamRequirement.MyTeam);

    /// <summary>Where it appears by itself; null if it goes with the actor.</summary>
    internal Vector2? PlaceFor(Vector2? position) =>
        eventPositionConsideration == EventPositionConsideration.Default ? position : null;

    internal void Process(bool isLocal, Transform placement, Vector2? position)
    {
        if (PlaceFor(position) is { } place)
            ProcessEffect(place, isLocal);
        else
            ProcessEffect(placement, isLocal);
    }
}
