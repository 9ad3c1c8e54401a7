using Game.Live;
using Game.Online.Platform.Payments;
using Game.Ui;

namespace Game.Store;

/// <summary>The section of shards, with the time until it is restocked.</summary>
public sealed class ShardStoreDisplay : AbstractStoreDisplay
{
    [Authored(Required = true)] public ShardListingDisplay[] listingDisplays = [];
    [Authored(Required = true)] public SimpleTimerDisplay timerDisplay = null!;

    protected override IEnumerable<AbstractListingDisplay> Displays => listingDisplays;

    public override void Set(PlayerStoreView store, Action<IListingDisplay> onPurchase)
    {
        ShowTitleOf(store);
        timerDisplay.Owner.ActiveSelf = store.secondsRemain > 0;
        if (store.secondsRemain > 0)
            timerDisplay.Set(store.refreshTime.IntoTimestamp());
        else
            timerDisplay.Clear();

        listingDisplays.SetListings(store, onPurchase);
    }

    protected override void OnDisabled() => timerDisplay.Clear();
}
