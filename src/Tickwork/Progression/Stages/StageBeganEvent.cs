namespace Tickwork;

/// <summary>A stage's generators run and its goals are active.</summary>
public class StageBeganEvent : StageEvent
{
    public override Type[] dispatchAs { get; } = [typeof(StageBeganEvent)];

    /// <summary>False when the player comes back to a stage under way.</summary>
    public bool wasNew { get; set; }

    public override void OnReturnToPool()
    {
        base.OnReturnToPool();
        wasNew = false;
    }
}
