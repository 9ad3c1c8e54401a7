using Game.Idle;

namespace Game.Rewards;

/// <summary>What collecting an ad has paid.</summary>
public sealed class RewardAdResultEphemeral : GrantedRewards;
