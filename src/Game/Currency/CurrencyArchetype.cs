using Game.Idle;
using Game.Online.GameServer;
using Game.Online.GameServer.Account;
using Game.Online.Resources;
using Game.Serialization;
using Game.Ui.UISystem;

namespace Game.Currency;

/// <summary>The definition of a <see cref="Currency"/>.</summary>
[RootObjectStore.Register("currency_archetype")]
public sealed class CurrencyArchetype : Resource, IDisplayableResource, IConsumableResource
{
    public string symbol = "";
    public string name = "";
    public ImageRef? icon;

    /// <summary>The section of the shop that sells it; empty if none does.</summary>
    public string? store;

    private string _pluralName = "";
    private bool _isContentDriven;
    private bool _followsContent;

    public ImageRef? Icon => icon;

    public string Name => name;

    public string ShortName => name;

    public string PluralName => _pluralName;

    public int GetCurrentAmount(Character? owner) => RootObjectStore.Held<Currency>(id)?.quantity ?? 0;

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.Serialize("symbol", ref symbol);
        s.Serialize("name", ref name);
        s.Serialize("plural_name", ref _pluralName);
        s.Serialize("icon", ref icon);
        s.Serialize("content_driven", ref _isContentDriven);
        s.Serialize("store", ref store);
        if (_isContentDriven && !_followsContent)
            FollowContent(TickworkService.Current);
    }

    /// <summary>All live events share one currency, to which each gives its own name and icon.</summary>
    private void FollowContent(TickworkService host)
    {
        _followsContent = true;
        host.onContentChanged += TakeLookOfEvent;
        TakeLookOfEvent();

        void TakeLookOfEvent()
        {
            var look = host.HasContent ? host.ServerContent.Archetype?.eventOverride : null;
            (name, icon) = (look?.goldName ?? "", look?.goldIcon);
        }
    }
}
