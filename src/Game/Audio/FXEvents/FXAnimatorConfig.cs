/*
 * Plays animation clips on an actor in answer to its events. RegisterSource stores an
 * AnimatorEventSource for each relay, which holds the actor's player. HandleEvent looks that
 * source up again and has Trigger play the clips of the effects that match the event and the team.
 */
using Engine.Animation;

namespace Game.Audio;

public sealed class FXEventAnimatorEffect : FXEventEffect
{
    /// <summary>The name of the clip. An actor that has none of that name does not move.</summary>
    [Authored] public string animatorTriggerName = "";
}

public sealed class AnimatorEventSource(FXEventRelay relay) : RegisteredEventSource(relay)
{
    /// <summary>
    /// Looked up once, when the source is made; null if the actor has no player, and Trigger then
    /// plays nothing.
    /// </summary>
    public ClipPlayer? animator { get; } = relay.Owner.GetInChildren<ClipPlayer>(includeInactive: true);
}

/// <summary>Answers events with clips of the actor's own player.</summary>
public sealed class FXAnimatorConfig : FXEventConfig
{
    [Authored] public FXEventAnimatorEffect[] effects = [];

    /// <summary>
    /// Replaces the plain source it is given, because HandleEvent accepts only an
    /// AnimatorEventSource.
    /// </summary>
    public override void RegisterSource(RegisteredEventSource source) =>
        base.RegisterSource(new AnimatorEventSource(source.eventRelay));

    public override void HandleEvent(FXEventType type, FXEventRelay? relay, Vector2? position = null)
    {
        if (relay is null)
            ComplainOfNoRelay();
        else if (GetSourceByRelay(relay) is not AnimatorEventSource source)
            Log.Error($"FX Event Animator triggered, but source {relay.Owner.Name} is null!");
        else
            Trigger(type, relay.isLocal, source.animator);
    }

    private void Trigger(FXEventType type, bool isLocal, ClipPlayer? animator)
    {
        foreach (var effect in effects)
        {
            // Several effects may match, and their clips are then started in array order on the
            // same player.
            if (effect.Answers(type) && effect.IsForTeam(isLocal) && animator?.Find(effect.animatorTriggerName) is { } clip)
                animator.Play(clip);
        }
    }
}
