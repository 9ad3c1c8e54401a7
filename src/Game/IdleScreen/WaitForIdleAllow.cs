namespace Game.IdleScreen;

/// <summary>What an action that waits for a quiet moment does not mind.</summary>
[Flags]
public enum WaitForIdleAllow
{
    None = 0,
    Tutorial = 1,
    IdleAnimations = 2,
    All = Tutorial | IdleAnimations,
}
