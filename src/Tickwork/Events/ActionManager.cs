namespace Tickwork;

/// <summary>
/// The queueing bus: whatever is queued during a delivery waits until that delivery has reached all its listeners.
/// An action that throws takes everything that waits behind it along.
/// </summary>
public class ActionManager(IEventPools eventPools) : EventBus(eventPools, instanceComparer: null)
{
    public sealed override event OnActionQueueEmpty? onActionQueueEmpty;

    public sealed override bool isActionQueueEmpty => eventQueue.Count == 0;

    /// <summary>The delivery under way stays at the head until it is over, which is what makes later ones wait.</summary>
    protected Queue<IEventInvoker> eventQueue { get; } = [];

    public override void Cleanup()
    {
        base.Cleanup();
        eventQueue.Clear();
    }

    public override void QueueAction<T>(T action, object? instance = null) => QueueEvent(action, instance);

    public override void QueueEvent<T>(T eventTrigger, object? instance = null)
    {
        eventQueue.Enqueue(new EventInvoker<T>(eventTrigger, instance));
        if (eventQueue.Count == 1)
            ProcessNext();
    }

    public override void DispatchEventImmediate<T>(T eventTrigger, object? instance = null) =>
        FireEvent(new EventInvoker<T>(eventTrigger, instance));

    protected virtual void ProcessNext()
    {
        while (eventQueue.TryPeek(out var head))
        {
            if (head.eventObject is IAction action && Run(action) is { } failure)
            {
                eventQueue.Clear();
                this.Report(this, failure);
                return;
            }

            try
            {
                FireEvent(head);
            }
            catch (Exception listenerFailure)
            {
                ReportListenerFailure(listenerFailure);
            }

            // A listener may have cleaned the bus up, and the queue is empty then.
            eventQueue.TryDequeue(out _);
            eventPools.ReturnEventToPool(head.eventObject);
        }
        onActionQueueEmpty?.Invoke();
    }

    protected virtual void FireEvent(IEventInvoker invoker)
    {
        invoker.Fire(globalDelegates);
        invoker.Fire(instancedDelegates);
    }

    private void ReportListenerFailure(Exception failure)
    {
        try
        {
            this.Report(this, failure);
        }
        catch
        {
            // Not even errors can be heard. The caller gets this one, and the bus must not stay blocked behind it.
            eventQueue.Clear();
            throw;
        }
    }
}
