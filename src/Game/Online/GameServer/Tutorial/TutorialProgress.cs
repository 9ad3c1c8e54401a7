using Game.Online.Resources;
using Game.Serialization;

namespace Game.Online.GameServer.Tutorial;

/// <summary>The state in which one of the player's tutorials goes on after a restart.</summary>
[RootObjectStore.Register("tutorial_progress", EditorWindowExposure.Multi)]
public sealed class TutorialProgress : RootObject, IResourceCallback
{
    public long archetype_id;

    /// <summary>The id of a state, "completed" or "reset".</summary>
    public string? state;

    public TutorialStateMachine? Archetype { get; private set; }

    public void OnResourceFetched(Resource? resource) => Archetype = resource as TutorialStateMachine;

    public override string ToString() => FormattableString.Invariant($"Id: {id},  T: {Archetype?.Symbol}, S: {state}");

    protected override void SerializeFields(IStreamSerializer s)
    {
        s.Serialize("archetype_id", ref archetype_id);
        s.Serialize("state", ref state);

        // The definition may stand further down in the same reply, which saves the request for it.
        if (s.isLoading)
            EventBuffer.ScheduleAfterDeserialize(EnsureArchetype);
    }

    private void EnsureArchetype()
    {
        if (Archetype is null)
            ResourceCache.Current.FetchById(archetype_id, this);
    }
}
