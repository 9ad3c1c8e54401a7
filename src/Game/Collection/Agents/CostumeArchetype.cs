using Game.Account;
using Game.Currency;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Serialization;

namespace Game.Collection;

/// <summary>The definition of a <see cref="Costume"/>.</summary>
[RootObjectStore.Register("costume_archetype")]
public sealed class CostumeArchetype : PersonaArchetype
{
    /// <summary>The price of the first level.</summary>
    public LevelCost? unlock_cost;

    public override RootObject? TryGetUnlock() =>
        RootObjectStore.Held<Costume>(id) is { } costume && costume.ClaimJustAdded() ? costume : null;

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.Serialize("unlock_cost", ref unlock_cost);
    }

    /// <summary>The price of a costume's level: a currency and materials.</summary>
    public sealed class LevelCost : ISerializable
    {
        public Cost? currency;
        public MaterialAmount[] materials = [];

        public bool HasAllResources => materials.All(material => material.Archetype is not null);

        public bool RequiresMaterial(long materialId) => materials.Any(material => material.resource_id == materialId);

        public void EnsureResources()
        {
            foreach (var material in materials)
                material.EnsureResource();
        }

        public void Serialize(IStreamSerializer s)
        {
            s.Serialize("currency", ref currency);
            s.SerializeArray("materials", ref materials);
        }
    }

    /// <summary>So much of one material. Its definition is fetched only on demand: most costumes are never looked at.</summary>
    public sealed class MaterialAmount : ISerializable, IResourceCallback
    {
        public long resource_id;
        public int quantity;

        public MaterialArchetype? Archetype { get; private set; }

        public void EnsureResource()
        {
            if (Archetype is null)
                ResourceCache.Current.FetchById(resource_id, this);
        }

        public void OnResourceFetched(Resource? resource) => Archetype ??= resource as MaterialArchetype;

        public void Serialize(IStreamSerializer s)
        {
            s.Serialize("resource_id", ref resource_id);
            s.Serialize("quantity", ref quantity);
        }
    }
}
