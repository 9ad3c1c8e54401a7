using Game.Idle;
using Game.Online.Platform.Payments;
using Game.Online.Resources;
using Game.Ui;
using Tickwork;

namespace Game.Store;

/// <summary>One way to lay out the body of an <see cref="OfferPanel"/>: its words, its generator and what it gives.</summary>
public sealed class OfferLayout : Component
{
    [Authored] public string layoutType = "";
    [Authored] public Text[] offerTitles = [];
    [Authored] public Text[] offerDescriptions = [];

    /// <summary>Its parent is hidden for an offer without a generator.</summary>
    [Authored(Required = true)] public WebSprite generatorIcon = null!;

    /// <summary>The layouts in rising order of their room.</summary>
    [Authored(Required = true)] public ObtainDisplaySequence[] displaySequences = [];

    public void Set(PlayerListingView listing, IGenerator? generator)
    {
        Fill(offerTitles, listing.offer.titles);
        Fill(offerDescriptions, listing.offer.descriptions);

        generatorIcon.Transform.Parent!.Owner.ActiveSelf = generator is not null;
        if (generator is not null)
            generatorIcon.ImageRef = (ResourceCache.Current.GetCached(generator.generatorData.id) as GeneratorArchetype)?.Icon;

        var chosen = displaySequences[FindValidSequenceIndex(listing.offer.obtain.Count)];
        foreach (var sequence in displaySequences)
            sequence.Owner.ActiveSelf = sequence == chosen;

        chosen.Set(listing.offer.obtain);
    }

    /// <summary>The first sequence with room for so many things, or else the last.</summary>
    public int FindValidSequenceIndex(int obtainCount) =>
        Array.FindIndex(displaySequences, sequence => sequence.itemDisplays.Count >= obtainCount) is >= 0 and var index
            ? index
            : displaySequences.Length - 1;

    private static void Fill(Text[] labels, List<string> texts)
    {
        foreach (var (index, label) in labels.Index())
            (label.Owner.ActiveSelf, label.Value) = (index < texts.Count, texts.ElementAtOrDefault(index) ?? "");
    }
}
