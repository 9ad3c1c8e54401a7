/*
 * Claims the reward of a full collector from the server and shows what was granted.
 * IsBeingCollected, kept on the collector itself, spans the request: it is set before sending and
 * cleared by whichever callback answers, so that a second call for the same collector in the
 * meantime does nothing.
 */
using Game.DevConsole;
using Game.Idle;
using Game.Online.GameServer;
using Game.Rewards;

namespace Game.Collection;

/// <summary>Empties collectors.</summary>
public static class CollectorHelper
{
    /// <summary>Claims and shows the reward, if the player has this collector and it is full.</summary>
    public static void CollectFromCollector(CollectorArchetype collectorArchetype)
    {
        var collector = RootObjectStore.Held<Collector>(collectorArchetype.id);
        // The pattern also fails on null, so a collector that the player does not hold ends here
        // as well.
        if (collector is not { NextCollectTime.IsIncomplete: false, IsBeingCollected: false })
            return;

        collector.IsBeingCollected = true;
        NetMsg.Post("agent/claim_collector_rewards").Param("id", collector.id).OnSuccess(Show).OnError(Report).Send();

        void Show(Response response)
        {
            collector.IsBeingCollected = false;
            var claimed = new GrantedRewards();
            claimed.Read(response, "collector_rewards", () => RewardFlow.Create(claimed.rewards).Show(claimed.rewards, null));
            VexorConsole.Current.Log("Successfully claimed reward from collector");
        }

        void Report(Response response)
        {
            collector.IsBeingCollected = false;
            VexorConsole.Current.Log("Request failed:");
            VexorConsole.Current.Log(response.rawRequest.Text);
            if (response.MayBeDone)
                ErrorLogger.HandleError(response);
        }
    }
}
