namespace Game.Store;

/// <summary>Stand-in: claims the rewards for sharing. There are none to claim.</summary>
public sealed class SocialRewardService;
