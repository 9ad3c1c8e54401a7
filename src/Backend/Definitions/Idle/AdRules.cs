using Backend.Definitions.Collection;
using Backend.Definitions.Reading;

namespace Backend.Definitions.Idle;

/// <summary>
/// What an operation offers for watching an ad. Each offer may be left out, and opens with the stage that its "from" names.
/// All times are seconds.
/// </summary>
internal sealed class AdRules
{
    /// <param name="operation">The element with the offers.</param>
    /// <param name="stageIndex">Reads an attribute that names one of the operation's stages.</param>
    public AdRules(Source operation, Func<Source, string, int> stageIndex)
    {
        Boost = operation.Child("boost", source => new BoostOffer(
            From(source), source.Integer("multiplier", min: 2), source.Integer("increment"), source.Integer("max")));
        Reentry = operation.Child("reentry_boost", source =>
            new ReentryOffer(From(source), source.Integer("multiplier", min: 2), source.Integer("min_seconds_away")));
        Direct = operation.Child("direct_ad", source => new DirectOffer(From(source), Pay(source), source.Integer("respawn")));
        Floating = operation.Child("floating_ad", source => new FloatingOffer(
            From(source), source.Localized("name"), source.References<AgentDefinition>("visitors"),
            Pay(source), source.Integer("multiplier"),
            source.Integer("respawn"), source.Integer("duration"), source.Integer("delay", min: 0)));

        int From(Source offer) => offer.Has("from") ? stageIndex(offer, "from") : 0;

        static Purses Pay(Source offer) => new(offer.Reference<CurrencyDefinition>("currency"), offer.Integer("purses"));
    }

    public BoostOffer? Boost { get; }

    public ReentryOffer? Reentry { get; }

    public DirectOffer? Direct { get; }

    public FloatingOffer? Floating { get; }

    /// <summary>An amount that grows with the climb: so many times the stage's purse.</summary>
    internal sealed record Purses(CurrencyDefinition Currency, int Count)
    {
        public Reward In(StageDefinition stage, int multiplier = 1) => new(Currency, Count * stage.Purse * multiplier);
    }

    /// <param name="From">The index of the stage that opens the offer.</param>
    internal abstract record Offer(int From);

    internal sealed record BoostOffer(int From, int Multiplier, int Increment, int Max) : Offer(From);

    internal sealed record ReentryOffer(int From, int Multiplier, int MinSecondsAway) : Offer(From);

    internal sealed record DirectOffer(int From, Purses Pay, int Respawn) : Offer(From);

    internal sealed record FloatingOffer(
        int From, Localized Name, AgentDefinition[] Visitors, Purses Pay, int Multiplier, int Respawn, int Duration, int Delay)
        : Offer(From)
    {
        /// <summary>One agent for a whole stage, because the client loads the visitor together with the rooms.</summary>
        public AgentDefinition VisitorIn(int stageIndex) => Visitors[Math.Abs(stageIndex - From) % Visitors.Length];
    }
}
