using Backend.Definitions.Reading;

namespace Backend.Definitions.Idle;

/// <summary>What an operation offers for watching an ad. Each offer may be left out. All times are seconds.</summary>
internal sealed class AdRules(Source operation)
{
    public BoostOffer? Boost { get; } = operation.Child("boost", source =>
        new BoostOffer(source.Integer("multiplier", min: 2), source.Integer("increment"), source.Integer("max")));

    public ReentryOffer? Reentry { get; } = operation.Child("reentry_boost", source =>
        new ReentryOffer(source.Integer("multiplier", min: 2), source.Integer("min_seconds_away")));

    public DirectOffer? Direct { get; } = operation.Child("direct_ad", source =>
        new DirectOffer(source.Rewards("reward"), source.Integer("respawn")));

    public FloatingOffer? Floating { get; } = operation.Child("floating_ad", source => new FloatingOffer(
        source.Localized("name"), source.Reward("reward"), source.Integer("multiplier"),
        source.Integer("respawn"), source.Integer("duration"), source.Integer("delay", min: 0)));

    internal sealed record BoostOffer(int Multiplier, int Increment, int Max);

    internal sealed record ReentryOffer(int Multiplier, int MinSecondsAway);

    internal sealed record DirectOffer(Reward[] Rewards, int Respawn);

    internal sealed record FloatingOffer(Localized Name, Reward Reward, int Multiplier, int Respawn, int Duration, int Delay);
}
