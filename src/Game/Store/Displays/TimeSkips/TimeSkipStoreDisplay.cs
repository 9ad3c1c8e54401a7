using Engine.Drawing;
using Game.Idle;
using Game.Online.Platform.Payments;

namespace Game.Store;

/// <summary>
/// The section of time skips. A notice covers it while no generator is automated, since they would pay nothing.
/// </summary>
public sealed class TimeSkipStoreDisplay : AbstractStoreDisplay
{
    [Authored(Required = true)] public TimeSkipListingDisplay[] listingDisplays = [];
    [Authored(Required = true)] public CanvasGroup requirementsGroup = null!;

    protected override IEnumerable<AbstractListingDisplay> Displays => listingDisplays;

    public override void Set(PlayerStoreView store, Action<IListingDisplay> onPurchase)
    {
        var paysNothing = Util.AutomatedPayoutPerSecond(TickworkService.Current.ClientContent) <= 0;
        requirementsGroup.Owner.ActiveSelf = paysNothing;
        requirementsGroup.SetVisible(paysNothing);
        ShowTitleOf(store);
        listingDisplays.SetListings(store, onPurchase);
    }

    protected override void OnDisabled() => Array.ForEach(listingDisplays, display => display.Cleanup());
}
