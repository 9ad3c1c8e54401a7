using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Serialization;
using Game.Ui.UISystem;

namespace Game.Account;

/// <summary>The definition of a <see cref="Material"/>.</summary>
[RootObjectStore.Register("material_archetype")]
public sealed class MaterialArchetype : Resource, IDisplayableResource, IConsumableResource
{
    public string symbol = "";
    public string name = "";
    public string description = "";
    public ImageRef? icon;

    private string _pluralName = "";

    public ImageRef? Icon => icon;

    public string Name => name;

    public string ShortName => name;

    public string PluralName => _pluralName;

    public int GetCurrentAmount(Online.GameServer.Account.Character? owner) => RootObjectStore.Held<Material>(id)?.quantity ?? 0;

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.Serialize("symbol", ref symbol);
        s.Serialize("name", ref name);
        s.Serialize("plural_name", ref _pluralName);
        s.Serialize("description", ref description);
        s.Serialize("icon", ref icon);
    }
}
