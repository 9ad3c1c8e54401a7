using Engine.Skeletons;

namespace Game.IdleScreen;

/// <summary>The root of the office's template: its agents, and the clockwork heron.</summary>
public sealed class DravellaOfficeRig : Component
{
    private const string SpinAnimation = "Spin";

    [Authored] public IdleRoomRig.AgentRig[] agentRigs = [];
    [Authored] public SkeletonView? zinnowAnimation;

    public void SetAgents(GeneratorLoadInfo loadInfo)
    {
        for (var index = 0; index < agentRigs.Length; index++)
            agentRigs[index].SetupSpine(loadInfo.GetAgent(index));
    }

    public void ClearAgents()
    {
        foreach (var agent in agentRigs)
            agent.SetupSpine(null);
    }

    public void SpinZinnow() => zinnowAnimation?.Play(SpinAnimation);
}
