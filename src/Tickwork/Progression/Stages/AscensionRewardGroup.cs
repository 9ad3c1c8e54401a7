namespace Tickwork;

/// <summary>The rewards of an ascension with at least this much power.</summary>
public readonly record struct AscensionRewardGroup(double ascendPowerRequired, string[] rewardIds);
