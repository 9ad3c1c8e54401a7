namespace Game.Framework;

/// <summary>The wait to hand out when there is nothing left to wait for.</summary>
public sealed class CompletedYieldInstruction : IWait
{
    public static CompletedYieldInstruction Instance { get; } = new();

    public bool KeepWaiting => false;
}
