using Game.Serialization;

namespace Game.Store;

/// <summary>Counts an offer's time down while it is enabled, and calls back when that has run out.</summary>
public sealed class OfferTimerDisplay : Component
{
    [Authored(Required = true)] public Text timeRemaining = null!;

    /// <summary>An offer that has no time left already is not counted, and the callback never runs.</summary>
    public void Set(Offer offer, Action? onTimeComplete)
    {
        WhileEnabled.Clear();
        if (!Draw(offer))
            return;

        WhileEnabled.EverySecond(() =>
        {
            if (Draw(offer))
                return;

            WhileEnabled.Clear();
            onTimeComplete?.Invoke();
        });
    }

    /// <returns>Whether time is left.</returns>
    private bool Draw(Offer offer)
    {
        var seconds = offer.SecondsRemaining;
        timeRemaining.Value = Timestamp.FormatSecondsFromNow((int)seconds);
        return timeRemaining.Owner.ActiveSelf = seconds > 0;
    }
}
