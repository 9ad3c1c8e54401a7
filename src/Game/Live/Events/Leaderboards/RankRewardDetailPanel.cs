/*
 * Builds the prize details afresh from templates at each opening and removes them after closing.
 * OnOpen makes one row per obtain, which fetches its own definition, and fetches the same
 * definition for the panel, which looks for loot boxes. For each one found, ShowDropRates adds a
 * title and a container, then requests the table whose rows go into it. The list _deleteOnClose
 * holds these objects for cleanup and also tells a late table whether its container still counts.
 */
using Game.Online.Platform.Events;
using Game.Online.Resources;
using Game.Rewards;
using Game.Store;
using Game.Ui;

namespace Game.Live;

/// <summary>The prize of one range of ranks, thing by thing, with the drop rates of any loot box in it.</summary>
public sealed class RankRewardDetailPanel : UIPanel, IResourceCallback
{
    [Authored(Required = true)] public Text titleText = null!;

    /// <summary>The whole prize in one line, for a scene whose details do not show it at a glance.</summary>
    [Authored] public AbstractVirtualList? rewardList;

    [Authored(Required = true)] public SceneObject scrollContent = null!;
    [Authored(Required = true)] public SceneObject rewardItemContainer = null!;
    [Authored(Required = true)] public RankRewardDetailListItem rewardRowTemplate = null!;
    [Authored(Required = true)] public Text lootBoxTitleTemplate = null!;
    [Authored(Required = true)] public SceneObject dropRateContainerTemplate = null!;
    [Authored(Required = true)] public DropRateListItem dropRateRowTemplate = null!;

    private readonly List<SceneObject> _deleteOnClose = [];
    private EventReward _reward = new();

    public static void OpenWith(EventReward reward) =>
        UIMgr.Current.GotoPanel<RankRewardDetailPanel>(panel => panel._reward = reward);

    public override void OnStandaloneRun() => _reward = SampleEvent.CreateView().rankRewards[0];

    public void OnResourceFetched(Resource? resource)
    {
        // A definition may come after the panel has closed; it must then add nothing, as the
        // cleanup may already have run.
        if (IsOpen && resource is LootBoxArchetype lootBox)
            ShowDropRates(lootBox);
    }

    protected override void OnOpen()
    {
        // Clears here too, in case the panel reopens before OnExitComplete has removed the
        // previous details.
        DeleteDetails();
        titleText.Value = LanguageManager.Get("RankRewardDetailTitle", RankRewardListItem.TextForRank(_reward));
        var definitions = ResourceCache.Current;
        foreach (var obtain in _reward.obtain)
        {
            var row = rewardRowTemplate.Instantiate(rewardItemContainer);
            _deleteOnClose.Add(row.Owner);
            row.Set(obtain);
            definitions.FetchBySymbol(obtain.symbol, this);
        }

        definitions.WaitForComplete(() => rewardList?.SetSource(new SimpleSource<EventObtain, RewardItem>(_reward.obtain)));
    }

    protected override void OnExitComplete() => DeleteDetails();

    private void DeleteDetails()
    {
        foreach (var detail in _deleteOnClose)
            detail.Destroy();
        _deleteOnClose.Clear();
    }

    private void ShowDropRates(LootBoxArchetype lootBox)
    {
        var title = lootBoxTitleTemplate.Instantiate(scrollContent);
        title.Value = LanguageManager.Get("RankRewardLootBoxDetail", lootBox.Name);
        var container = dropRateContainerTemplate.Instantiate(scrollContent);
        _deleteOnClose.AddRange(title.Owner, container);

        DropRateTable.Fetch(lootBox.full_resource_symbol, AddRows, ErrorLogger.HandleError);

        void AddRows(DropRateTable table)
        {
            // Each opening makes new containers, so a table requested by an earlier one fails this
            // test instead of filling a destroyed object.
            if (!_deleteOnClose.Contains(container))
                return;

            foreach (var entry in table.entries)
                dropRateRowTemplate.Instantiate(container).Set(entry, lootBox, forceMainContent: true);
        }
    }
}
