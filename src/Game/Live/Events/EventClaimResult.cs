using Game.Online.Platform.Events;
using Game.Rewards.Core.Loot;

namespace Game.Live;

/// <summary>A finished event that has been claimed, and all that it has paid.</summary>
public sealed record EventClaimResult(EventView view, GrantableReward[] rewards);
