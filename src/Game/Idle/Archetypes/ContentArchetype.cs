using Game.Bundles;
using Game.Collection;
using Game.IdleScreen;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Rewards;
using Game.Rewards.Core.Loot;
using Game.Serialization;
using Game.Ui.UISystem;
using Tickwork;

namespace Game.Idle;

/// <summary>The definition of an operation. Among rewards it stands for the operation's idle currency.</summary>
[RootObjectStore.Register("idle_content_archetype")]
public sealed class ContentArchetype
    : AbstractStaticDataFactoryResource<IContentData>, IDisplayableResource, IRewardQuantityFormatter, IRewardMaterialOverride
{
    public static readonly ImageRef IdleCurrencyIcon = new("idle_currency_icon", "currency_icon_atlas_info");

    public EventOverride? eventOverride;
    public string officeName = "";
    public SerializableAssetBundleReference? officePrefab;
    public long[] officeAgentIds = [];
    public int missionsAtStageIndex;
    public int starterEventStageIndex;

    /// <summary>The symbol of the store that this operation uses for each kind of store.</summary>
    public Dictionary<string, string>? stores;

    /// <summary>How many seconds commands gather before they are sent.</summary>
    public float syncTime = 1.5f;

    private string[] _stages = [];

    /// <summary>The symbols of the stages, in the order of play.</summary>
    public string[] StageSymbols => _stages;

    public bool IsEvent => eventOverride is not null;

    public ImageRef Icon => IdleCurrencyIcon;

    public string Name => LanguageManager.Get("IdleCurrency");

    public string ShortName => Name;

    public Engine.Drawing.Material? Material => IdleCurrencyMaterialSource.GetMaterial();

    public override IContentData CreateData() => new VexorContentData(TickworkId);

    /// <summary>An amount of idle currency does not fit a quantity, so a grant carries its bits in place of an id.</summary>
    public string FormatRewardQuantity(Reward reward) =>
        Util.ToIdleCurrencyString(reward is GrantableReward grant ? BitConverter.Int64BitsToDouble(grant.id) : reward.quantity);

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.SerializeArray("stages", ref _stages);
        s.Serialize("event_override", ref eventOverride);
        s.Serialize("office_name", ref officeName);
        s.Serialize("office_prefab", ref officePrefab);
        s.SerializeArray("office_agent_ids", ref officeAgentIds);
        s.Serialize("missions_at_stage_index", ref missionsAtStageIndex);
        s.SerializeDictionary("stores", ref stores);
        s.Serialize("sync_time", ref syncTime);
        s.Serialize("starter_event_stage_index", ref starterEventStageIndex);
    }

    /// <summary>The words, pictures and terms of an operation that is a live event.</summary>
    public sealed class EventOverride : ISerializable
    {
        public string name = "";
        public string announce = "";
        public string description = "";
        public string goldName = "";
        public ImageRef? goldIcon;
        public ImageRef? icon;
        public ImageRef? loadingSilhouette;
        public string theme = "";
        public int convertPercent;
        public int convertCap;
        public bool sendStartNotification;
        public SetProgress? collectorsSet;

        public void Serialize(IStreamSerializer s)
        {
            s.Serialize("name", ref name);
            s.Serialize("announce", ref announce);
            s.Serialize("description", ref description);
            s.Serialize("gold_name", ref goldName);
            s.Serialize("gold_icon", ref goldIcon);
            s.Serialize("icon", ref icon);
            s.Serialize("loading_silhouette", ref loadingSilhouette);
            s.Serialize("theme", ref theme);
            s.Serialize("convert_percent", ref convertPercent);
            s.Serialize("convert_cap", ref convertCap);
            s.Serialize("send_start_notification", ref sendStartNotification);
            s.Serialize("collectors_set", ref collectorsSet);
        }
    }
}
