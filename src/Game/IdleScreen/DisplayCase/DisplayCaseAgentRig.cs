using Engine.Skeletons;
using Game.Collection;
using Game.Online.Resources;

namespace Game.IdleScreen;

/// <summary>One member's place on a page of the display case: in colour if the player owns it, otherwise grey.</summary>
public sealed class DisplayCaseAgentRig(SceneObject stand)
{
    private const float SecondsInLight = 1;

    private readonly WebSpine _spine = stand.GetInChildren<WebSpine>(includeInactive: true)!;

    public long AgentId { get; private set; }

    public bool IsGrey { get; private set; }

    /// <summary>Its distance from the middle of the page.</summary>
    public float X => stand.Transform.Position.X;

    public SkeletonView View => _spine.View;

    public bool HasArrived => View.Skeleton is not null;

    public void SetupAgent(long agentId, bool isOwned)
    {
        (AgentId, IsGrey) = (agentId, !isOwned);
        var skeleton = (ResourceCache.Current.GetCached(agentId) as IAgentVisuals)?.LowResSpine;
        View.Flip = skeleton?.Contains("flipped") is true;
        _spine.Set(skeleton);
        stand.ActiveSelf = true;
        _spine.SetHologram(isOwned ? HologramAnimationType.HologramFadeIn : HologramAnimationType.GreyOutFadeIn);
        _spine.PlayAnimationOnce("Idle");
    }

    /// <summary>The member stands in lantern light while the others already have their colours, and greets.</summary>
    public void HighlightAgent()
    {
        // A character that is loaded anew begins with what was last asked of its spine, which must not be the light.
        _spine.SetHologram(HologramAnimationType.HologramFadeIn);
        if (View is AgentSkeletonAnimation character)
        {
            character.PlayCurveAnimation(HologramAnimationType.HologramConstant);
            character.PlayCurveAnimationAfterDelay(
                SecondsInLight, HologramAnimationType.HologramFadeIn, hideBeforeAnimate: false);
        }

        _spine.PlayAnimationOnce(AgentDetailsPanel.Greeting);
    }

    /// <summary>Brings a member that has just joined into colour.</summary>
    public void PlayFancyReveal() => SetupAgent(AgentId, isOwned: true);

    public void Unload()
    {
        _spine.Set(null);
        stand.ActiveSelf = false;
    }
}
