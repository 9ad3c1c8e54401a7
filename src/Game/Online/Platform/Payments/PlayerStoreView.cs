using System.Text.Json.Serialization;

namespace Game.Online.Platform.Payments;

public sealed class GetOffersResponse
{
    public List<PlayerStoreView> stores = [];

    /// <inheritdoc cref="PlayerStoreView.Init"/>
    public void Init() => stores.ForEach(store => store.Init());
}

/// <summary>One store as this player sees it now.</summary>
public sealed class PlayerStoreView
{
    public string symbol = "";
    public string title = "";
    public List<PlayerListingView> listings = [];

    /// <summary>How long the present listings stay; 0 for a store that is never restocked.</summary>
    public long secondsRemain;

    /// <summary>When the platform wants the store fetched again; 0 or less for never.</summary>
    public long nextDeltaSeconds;

    /// <summary>When <see cref="secondsRemain"/> runs out.</summary>
    [JsonIgnore]
    public DateTime refreshTime;

    /// <summary>Turns the spans of a reply that has just arrived into points in time.</summary>
    public void Init()
    {
        if (secondsRemain != 0)
            refreshTime = PlatformTime.After(secondsRemain);

        listings.ForEach(listing => listing.Init());
    }
}

/// <summary>An offer, and the terms on which this player can buy it now.</summary>
public sealed class PlayerListingView : VemloClientData
{
    public string symbol = "";
    public PlayerOfferView offer = new();

    /// <summary>How long it stays on sale; while it is not active, how long its cooldown still lasts.</summary>
    public long secondsRemain;

    /// <summary>When <see cref="secondsRemain"/> runs out.</summary>
    [JsonIgnore]
    public DateTime endTime;

    public bool active;

    /// <summary>The whole length of its cooldown, in seconds.</summary>
    public long cooldown;

    public int purchasesRemain;

    /// <summary>Buying it changes the store, which must then be fetched again.</summary>
    public bool queryAfterPurchase;

    [JsonIgnore]
    public bool IsCoolingDown => !active && secondsRemain > 0;

    /// <inheritdoc cref="PlayerStoreView.Init"/>
    public void Init() => endTime = PlatformTime.After(secondsRemain);
}
