using Game.Serialization;

namespace Game.Idle;

/// <summary>The terms on which an ad multiplies what was earned while the player was away.</summary>
public sealed class ReentryBoostAd : ISerializable
{
    public int multiplier;
    public int minimumSecondsAway;

    public ReentryBoostInfo CalculateBoostInfo(EarningsWhileAway earnings) => earnings.secondsAway >= minimumSecondsAway
        ? new(allowed: true, multiplier, earnings.totalEarnings * multiplier, earnings.totalEarnings * (multiplier - 1))
        : default;

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("multiplier", ref multiplier);
        s.Serialize("min_seconds_away", ref minimumSecondsAway);
    }
}
