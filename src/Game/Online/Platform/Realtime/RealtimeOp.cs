namespace Game.Online.Platform.Realtime;

public delegate void OnRealtimeOperationDelegate();

/// <summary>One step in the queue of the <see cref="RealtimeSubscriptionManager"/>.</summary>
/// <param name="channel">One name, or several joined by commas.</param>
/// <param name="onProcessCallback">Called when the step has been issued, which is before it is answered.</param>
public sealed record RealtimeOp(
    RealtimeOp.Kind operation, string? channel, OnRealtimeOperationDelegate? onProcessCallback = null)
{
    public RealtimeOp(
        Kind operation, string? channel, string presenceChannel, OnRealtimeOperationDelegate? onProcessCallback = null)
        : this(operation, channel, onProcessCallback) => this.presenceChannel = presenceChannel;

    public enum Kind
    {
        OpSubscribe = 0,
        OpUnsubscribe = 1,
        OpNone = 2,
    }

    /// <summary>Names joined by commas. They are carried along, and never sent to the service.</summary>
    public string presenceChannel { get; } = "";
}
