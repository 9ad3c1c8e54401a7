using Game.Online.Platform.Payments;
using Game.Tutorial;

namespace Game.Store;

/// <summary>What the cards of loot boxes share: a title, and an id by which a tutorial can point at one.</summary>
public abstract class LootBoxListingDisplay : AbstractListingDisplay
{
    [Authored(Required = true)] public Text titleText = null!;
    [Authored] public TutorialID? tutorialId;

    public override void Cleanup()
    {
        tutorialId?.DeregisterById();
        base.Cleanup();
    }

    protected override void Draw(PlayerListingView listing)
    {
        titleText.Value = listing.DefaultTitle();
        tutorialId?.SetFullyQualifiedId("ShopButton:" + listing.symbol);
    }
}
