using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Rewards.Core.Loot;
using Game.Serialization;
using Game.Ui.UISystem;

namespace Game.Store;

/// <summary>
/// What a loot box may hold and how likely each outcome is. While it loads, it makes each entry of the right kind.
/// </summary>
public sealed class DropRateTable : ISerializable, ISerializableFactory
{
    public BaseEntry[] entries = [];

    public enum DropRateType { Unknown, GrantableResource, Loot, IdleCurrencySpecific, ContextualLoot, IdleCurrencyGrant }

    public enum ContextualLootCategory { Agent, Costume, Generator, Collector }

    /// <summary>Asks for the odds of a loot box, and calls back once the definitions that they name have come too.</summary>
    public static void Fetch(string symbol, Action<DropRateTable> onFetched, CallbackDelegate onError) =>
        NetMsg.Post("resource/drop_rates").Param("symbol", symbol).Briefly().OnError(onError).OnSuccess(response =>
        {
            var table = new DropRateTable();
            response.payload?.DeserializeInto(table);
            ResourceCache.Current.WaitForComplete(() => onFetched(table));
        }).Send();

    public void Serialize(IStreamSerializer s)
    {
        var loading = s as JsonSerializable.LoadStream;
        loading?.RegisterISerializableFactory(this);
        s.SerializeArray("drop_rates", ref entries);
        loading?.DeregisterISerializableFactory(this);
    }

    public bool CanCreate(Type type) => type == typeof(BaseEntry);

    public ISerializable TryCreate(Type type, IDictionary<string, object?> dict) =>
        (dict.TryGetValue("type", out var kind) && kind is long number ? (DropRateType)number : DropRateType.Unknown) switch
        {
            DropRateType.GrantableResource => new GrantableResourceEntry(),
            DropRateType.Loot => new LootEntry(),
            DropRateType.IdleCurrencySpecific => new IdleCurrencySpecificEntry(),
            DropRateType.ContextualLoot => new ContextualLootEntry(),
            DropRateType.IdleCurrencyGrant => new IdleCurrencyGrantEntry(),
            _ => new BaseEntry(),
        };

    /// <summary>One outcome. An entry of this class itself is of a kind that the client does not know.</summary>
    public class BaseEntry : ISerializable
    {
        /// <summary>The <see cref="minQuantity"/> of an entry that shows only its maximum.</summary>
        public const int MaxOnly = -1;

        /// <summary>The chance from 0 to 1.</summary>
        public float chance;

        public int minQuantity = MaxOnly;
        public int maxQuantity;

        /// <summary>Takes the place of the name that its kind has.</summary>
        public string? dropRateName;

        /// <summary>Takes the place of the icon that its kind has.</summary>
        public ImageRef? dropRateIcon;

        public virtual void Serialize(IStreamSerializer s)
        {
            s.Serialize("chance", ref chance);
            s.Serialize("min_quantity", ref minQuantity);
            s.Serialize("max_quantity", ref maxQuantity);
            s.Serialize("drop_rate_name", ref dropRateName);
            s.Serialize("drop_rate_icon", ref dropRateIcon);

            var isMaxOnly = false;
            if (s.isLoading && s.Serialize("display_max_only", ref isMaxOnly) && isMaxOnly)
                minQuantity = MaxOnly;
        }

        /// <summary>Fills a row, which may have shown another entry before. A kind that is not known leaves it empty.</summary>
        public void Populate(DropRateListItem listItem)
        {
            if (GetType() == typeof(BaseEntry))
                listItem.Clear();
            else
                listItem.Set(this);
        }
    }

    /// <summary>A particular reward.</summary>
    public sealed class GrantableResourceEntry : BaseEntry
    {
        public Reward reward = new();

        public override void Serialize(IStreamSerializer s)
        {
            base.Serialize(s);
            s.Serialize("reward", ref reward);
        }
    }

    /// <summary>One of the outcomes of a further table.</summary>
    public sealed class LootEntry : BaseEntry
    {
        public BaseEntry[] subTable = [];

        public override void Serialize(IStreamSerializer s)
        {
            base.Serialize(s);
            s.SerializeArray("sub_table", ref subTable);
        }
    }

    /// <summary>A fixed amount of idle currency.</summary>
    public sealed class IdleCurrencySpecificEntry : BaseEntry;

    /// <summary>Shards of something that the server chooses to suit the player.</summary>
    public sealed class ContextualLootEntry : BaseEntry
    {
        public ContextualLootCategory category;
        public int rarity;

        public override void Serialize(IStreamSerializer s)
        {
            base.Serialize(s);
            s.SerializeEnum("category", ref category);
            s.Serialize("rarity", ref rarity);
        }
    }

    /// <summary>A share of all the idle currency that the player has earned.</summary>
    public sealed class IdleCurrencyGrantEntry : BaseEntry
    {
        public float coeffecient;

        public override void Serialize(IStreamSerializer s)
        {
            base.Serialize(s);
            s.Serialize("coefficient", ref coeffecient);
        }
    }
}
