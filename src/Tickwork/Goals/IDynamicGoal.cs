namespace Tickwork;

/// <summary>A goal whose target depends on how the player is doing when it comes up.</summary>
public interface IDynamicGoal : IGoal
{
    double GenerateDynamicTargetProgression();
}
