using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Serialization;
using Game.Ui.UISystem;

namespace Game.Rewards;

/// <summary>Stands in a list of promised rewards for one that the server will choose to suit the player.</summary>
[RootObjectStore.Register("contextual_loot")]
public sealed class ContextualLootArchetype : Resource, IDisplayableResource
{
    private ImageRef? _icon;
    private string? _name;

    public ImageRef Icon => _icon ?? ShardIcons.Agent;

    public string Name => _name ?? LanguageManager.Get("FallbackContextualLootName");

    public string ShortName => Name;

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.Serialize("icon", ref _icon);
        s.Serialize("name", ref _name);
    }
}
