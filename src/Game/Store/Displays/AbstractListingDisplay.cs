using Game.Online.Platform.Payments;
using Game.Rewards.Core.Loot;

namespace Game.Store;

/// <summary>What a purchase needs of the view whose button was tapped.</summary>
public interface IListingDisplay
{
    PlayerStoreView? Store { get; }

    PlayerListingView? Listing { get; }

    /// <returns>True if it has shown the outcome itself, so that no reward popup should.</returns>
    bool TryCustomPurchaseCompleteFlow(GrantableReward[] rewards);
}

/// <summary>The card of one listing. It is set again at every update of its store.</summary>
public abstract class AbstractListingDisplay : Component, IListingDisplay
{
    private Action<IListingDisplay>? _onPurchase;

    public PlayerStoreView? Store { get; set; }

    public PlayerListingView? Listing { get; private set; }

    /// <summary>What it listens to for the present listing.</summary>
    protected Subscriptions WhileSet => field ??= WhileEnabled.Nested();

    public void Set(PlayerStoreView store, PlayerListingView listing, Action<IListingDisplay> onPurchase)
    {
        Cleanup();
        (Store, Listing) = (store, listing);
        _onPurchase = onPurchase;
        Draw(listing);
    }

    public virtual void Cleanup()
    {
        WhileSet.Clear();
        Store = null;
    }

    public virtual bool TryCustomPurchaseCompleteFlow(GrantableReward[] rewards) => false;

    protected abstract void Draw(PlayerListingView listing);

    protected void Purchase()
    {
        if (Store is not null)
            _onPurchase?.Invoke(this);
    }
}
