namespace Tickwork;

/// <summary>A bus that also runs actions.</summary>
public interface IActionManager : IService, IEventManager
{
    event OnActionQueueEmpty? onActionQueueEmpty;

    bool isActionQueueEmpty { get; }

    void QueueAction<T>(T action, object? instance = null) where T : class, IAction;

    /// <summary>A pooled action, or null when the host registered no factory for its type.</summary>
    T? GetAction<T>() where T : class, IAction;
}
