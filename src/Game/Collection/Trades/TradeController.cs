using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Rewards.Core.Loot;

namespace Game.Collection;

/// <summary>
/// The requests about a trade. Each reply updates the <see cref="TradeStatus"/>; successes wait until it can be shown.
/// </summary>
public static class TradeController
{
    public static void Populate(long id, Action onSuccess, CallbackDelegate? onError) =>
        NetMsg.Post("trade/populate").Param("id", id).OnSuccess(_ => WhenFetched(onSuccess)).OnError(onError).Send();

    public static void Execute(long id, int receiveIndex, Action<GrantableReward[]> onSuccess, CallbackDelegate? onError) =>
        NetMsg.Post("trade/execute")
            .Param("id", id)
            .Param("index", receiveIndex)
            .OnSuccess(response =>
            {
                var received = new GrantedRewards();
                response.payload?.DeserializeInto(received);
                WhenFetched(() => onSuccess(received.rewards));
            })
            .OnError(onError)
            .Send();

    public static NetMsg.Builder Dismiss(long id) => NetMsg.Post("trade/dismiss").Param("id", id);

    private static void WhenFetched(Action next) => ResourceCache.Current.WaitForComplete(next);
}
