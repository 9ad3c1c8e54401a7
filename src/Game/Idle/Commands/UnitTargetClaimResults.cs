namespace Game.Idle;

/// <summary>What claiming milestones has paid.</summary>
public sealed class UnitTargetClaimResults : GrantedRewards
{
    /// <summary>How many rewards the operation had pending when the claim was made.</summary>
    public int rewardCount;
}
