using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Rewards;
using Game.Serialization;
using Game.Ui.UISystem;
using Tickwork;

namespace Game.Collection;

/// <summary>What the definitions of an agent and of a costume share: a name, a look, traits and bonuses.</summary>
public abstract class PersonaArchetype : Resource, ICollectionMemberArchetype, IModifierDataCollection, IUnlockableArchetype
{
    public string name = "";
    public int rarity;

    /// <summary>Symbols, for which <see cref="TraitsConfig"/> has the words.</summary>
    public string[] traits = [];

    public ModifierSerializable[] modifiers = [];

    private Looks _looks = new();

    public string Name => name;

    public virtual string ShortName => name;

    public int Rarity => rarity;

    public virtual int UnlockStage => -1;

    public ImageRef? Icon => _looks.Icon;

    public string? FullResSpine => _looks.FullResSpine;

    public string? LowResSpine => _looks.LowResSpine;

    public string? LowResFlip => _looks.LowResFlip;

    public float ScaleWidth => _looks.ScaleWidth;

    public IModifierData[] modifierDatas => modifiers;

    public bool isContentSpecific => true;

    string IStaticData.id => full_resource_symbol;

    public abstract RootObject? TryGetUnlock();

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.Serialize("name", ref name);
        s.Serialize("rarity", ref rarity);
        _looks.Serialize(s);
        s.SerializeArray("traits", ref traits);
        s.SerializeArray("modifiers", ref modifiers);
    }
}
