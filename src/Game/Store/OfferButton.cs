using Tickwork;

namespace Game.Store;

/// <summary>Stand-in: leads from the head-up display to one offer. It has no countdown, and opens nothing.</summary>
public sealed class OfferButton : Component
{
    public IGenerator? Generator { get; private set; }

    public void Set(Offer? offer, Action onTimeComplete) => Generator = offer?.generator;
}
