using Game.Online.GameServer.Tutorial;
using Game.Serialization;
using Game.Store;

namespace Game.Tutorial;

/// <summary>Has the shop scroll to a store or a listing when it next opens.</summary>
[RegisterTutorialCommand("next_shop_focus")]
public sealed class NextShopFocusCommand : InstantCommand
{
    private string _storeKey = "";
    private string? _listing;

    public override bool SupportsImmediateExecution => true;

    public override void Serialize(IStreamSerializer s)
    {
        s.Serialize("store_key", ref _storeKey);
        s.Serialize("listing", ref _listing);
    }

    protected override void Perform() => ShopPanel.ForceNextFocus(_storeKey, _listing);
}

/// <summary>Has a store key show another store; without "store", its usual one again.</summary>
[RegisterTutorialCommand("override_store")]
public sealed class OverrideStoreCommand : InstantCommand
{
    private string _key = "";
    private string? _store;

    public override bool SupportsImmediateExecution => true;

    public override void Serialize(IStreamSerializer s)
    {
        s.Serialize("key", ref _key);
        s.Serialize("store", ref _store);
    }

    protected override void Perform()
    {
        if (string.IsNullOrEmpty(_store))
            StoreService.Current.ClearTutorialOverride(_key);
        else
            StoreService.Current.SetTutorialOverride(_key, _store);
    }
}
