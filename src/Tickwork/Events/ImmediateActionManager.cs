namespace Tickwork;

/// <summary>
/// The bus without a queue: everything runs and is delivered inside the call that sends it, nested where need be.
/// An action's exception becomes an <see cref="ExceptionEvent"/>; a listener's goes to the sender.
/// </summary>
public sealed class ImmediateActionManager(IEventPools eventPools) : EventBus(eventPools, ReferenceEqualityComparer.Instance)
{
    public override event OnActionQueueEmpty? onActionQueueEmpty
    {
        add { }
        remove { }
    }

    public override bool isActionQueueEmpty => true;

    public override void QueueAction<T>(T action, object? instance = null)
    {
        if (Run(action) is { } failure)
            this.Report(this, failure);
        else
            DispatchEventImmediate(action, instance);
    }

    public override void QueueEvent<T>(T eventTrigger, object? instance = null) =>
        DispatchEventImmediate(eventTrigger, instance);

    public override void DispatchEventImmediate<T>(T eventTrigger, object? instance = null)
    {
        var invoker = new EventInvoker<T>(eventTrigger, instance);
        invoker.Fire(globalDelegates);
        invoker.Fire(instancedDelegates);
        eventPools.ReturnEventToPool(eventTrigger);
    }
}
