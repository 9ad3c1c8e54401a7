/*
 * Builds rewards from their static records and finds them by id. Load subscribes to events and
 * fills the lookup; later records extend it, and a content change rebuilds it. Cleanup ends the
 * subscriptions but leaves the lookup filled.
 */
namespace Tickwork;

/// <summary>Keeps one reward for each reward record, and builds them all anew whenever a content begins.</summary>
public class RewardManager(IStaticDataManager staticDataManager, IActionManager actionManager, ICurrencyManager currencyManager)
    : IRewardManager
{
    protected virtual Dictionary<string, IReward> rewardLookup { get; } = [];

    public virtual void Load(Action<IService>? callback = null)
    {
        actionManager.SubscribeEventListener<StaticDataAddedEvent>(StaticDataAdded);
        actionManager.SubscribeEventListener<BeginContentAction>(ContentChanged);
        RefreshData();
        callback?.Invoke(this);
    }

    public virtual void Cleanup()
    {
        actionManager.UnsubscribeEventListener<StaticDataAddedEvent>(StaticDataAdded);
        actionManager.UnsubscribeEventListener<BeginContentAction>(ContentChanged);
    }

    public virtual IReward? GetReward(string id)
    {
        // An unknown id is reported and, if Report returns, yields null, so callers must check.
        if (!rewardLookup.TryGetValue(id, out var reward))
            actionManager.Report(this, new RewardNotFoundException($"Reward id: {id} not found"));
        return reward;
    }

    protected virtual void ContentChanged(BeginContentAction action) => RefreshData();

    protected virtual void RefreshData()
    {
        // Rebuilding also discards what the old rewards had cached, such as the candidates a
        // RandomRarityCurrencyReward settled at its first use.
        rewardLookup.Clear();
        AddRewards(staticDataManager.GetAllData<IRewardData>());
    }

    protected virtual void StaticDataAdded(StaticDataAddedEvent added) =>
        AddRewards(added.RecordsOf<IRewardData>(staticDataManager));

    protected virtual void AddRewards(IRewardData[] rewardDatas)
    {
        // The first reward under an id wins, so a record that arrives again does not replace the
        // instance in use.
        foreach (var rewardData in rewardDatas)
            rewardLookup.TryAdd(rewardData.id, rewardData.CreateReward(currencyManager, this, actionManager));
    }
}
