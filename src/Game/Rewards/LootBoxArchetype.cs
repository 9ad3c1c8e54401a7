using Game.Bundles;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Serialization;
using Game.Ui.UISystem;

namespace Game.Rewards;

/// <summary>
/// A reward whose contents the server rolls as it grants it. They arrive beside it as a <see cref="LootBoxResult"/>.
/// </summary>
[RootObjectStore.Register("loot_box_archetype")]
public sealed class LootBoxArchetype : Resource, IDisplayableResource, IRewardRevealVisuals
{
    private ImageRef? _icon;
    private SerializableAssetBundleReference? _revealAsset;
    private string? _name;

    public ImageRef? Icon => _icon;

    public string Name => _name ?? LanguageManager.Get("FallbackLootBoxName");

    public string ShortName => Name;

    public AssetBundleReference? RevealAssetRef => _revealAsset;

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.Serialize("icon", ref _icon);
        s.Serialize("reveal_asset", ref _revealAsset);
        s.Serialize("name", ref _name);
    }
}
