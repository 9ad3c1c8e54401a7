namespace Game.Online.Platform;

/// <summary>The side of a promise that does not depend on its value. A routine yields it to wait for either outcome.</summary>
public abstract class PromiseBase : IWait
{
    public static Unit Unit => default;

    public bool IsCompleted { get; private protected set; }

    /// <summary>Null while it is pending, and after success.</summary>
    public ErrorCode? Failure { get; private protected set; }

    bool IWait.KeepWaiting => !IsCompleted;
}
