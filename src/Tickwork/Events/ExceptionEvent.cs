namespace Tickwork;

/// <summary>How the simulation reports a failure instead of throwing it.</summary>
public class ExceptionEvent : ErrorEvent, IExceptionEvent
{
    public override Type[] dispatchAs { get; } = [typeof(ExceptionEvent), typeof(ErrorEvent)];
    public override bool restart => true;
    public virtual Exception exception { get; set; } = null!;

    public override void OnReturnToPool()
    {
        base.OnReturnToPool();
        exception = null!;
    }
}
