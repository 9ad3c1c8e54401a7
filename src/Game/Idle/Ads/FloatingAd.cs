using Game.Ads;
using Game.Analytics;
using Game.IdleScreen;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Rewards;
using Game.Serialization;

namespace Game.Idle;

/// <summary>A gift that an agent carries across the screen, and that an ad multiplies.</summary>
public sealed partial class FloatingAd : ISerializable
{
    public long id;
    public string name = "";
    public long agentId;
    public Timestamp respawnIn;
    public bool showPopup;

    /// <summary>Seconds on the screen.</summary>
    public float duration = 5;

    /// <summary>Seconds before it is shown.</summary>
    public int delay = 180;

    public CurrencyGrantReward[] rewards = [];
    public float multiplier;

    public double potentialTotal => (double)rewards[0].quantity * multiplier;

    public double potentialExtra => (double)rewards[0].quantity * (multiplier - 1);

    public double Quantity => rewards.Sum(reward => reward.Quantity);

    /// <summary>Tells the server that the agent has walked by, and asks for the next one.</summary>
    public static void ResetFloatingAd(Content? content)
    {
        if (content is null)
            return;

        NetMsg.Post("idle/floating_ad")
            .Param("content_id", content.id)
            .OnSuccess(_ =>
            {
                Print("Request succeeded:");
                IdlePanel.CheckForFloatingAd();
            })
            .OnError(response =>
            {
                // The old offer still stands. Without a new wait, no visitor would come again in this stage.
                Print($"Request failed:{response.rawRequest.Text}");
                IdlePanel.CheckForFloatingAd();
            })
            .Send();
    }

    /// <summary>Reports a collected gift and shows it.</summary>
    /// <param name="response">The answer to the collection.</param>
    /// <param name="generatorId">The room in which the gift was caught.</param>
    /// <param name="quantity">The balance of <paramref name="currency"/> before.</param>
    /// <param name="currency">The currency that the gift pays.</param>
    /// <param name="adResult">Null if no ad was shown.</param>
    /// <param name="flow">Shows the rewards.</param>
    /// <param name="completeCallback">Called as soon as they are handed to the flow.</param>
    public static void OnCollectSuccess(
        Response response, string? generatorId, double quantity, Currency.Currency? currency, AdResult? adResult,
        IRewardFlow flow, Action? completeCallback)
    {
        var result = new RewardAdResultEphemeral();
        response.payload?.DeserializeInto(result);
        ResourceCache.Current.WaitForComplete(() =>
        {
            if (adResult is { } watched)
            {
                SingularAttributionService.TrackAdWatched("currency", watched);
                FirebaseAnalyticsManager.AdWatched();
            }

            var status = adResult?.ToString() ?? "no ad";
            EventBuilder.WatchFloatingAd(generatorId, status, result.rewards.FirstOrDefault(), quantity, currency?.quantity ?? 0)
                .Track();
            flow.Show(result.rewards, null);
            completeCallback?.Invoke();
        });
    }

    public static void OnCollectFailure(
        Response err, float respawnIn, IRewardFlow flow, Action? failureCallback, Action? completeCallback)
    {
        if (respawnIn > 0)
        {
            ErrorLogger.Tell(LanguageManager.Get("AdNotReady"), LanguageManager.Get("AdNotReadyText", (int)respawnIn));
        }
        else
        {
            ErrorLogger.HandleError(err);
            failureCallback?.Invoke();
            IdlePanel.ClearFloatingAd(checkForAd: true);
        }

        flow.Cancel();
        completeCallback?.Invoke();
    }

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("id", ref id);
        s.Serialize("name", ref name);
        s.Serialize("agent_id", ref agentId);
        s.SerializeTimestamp("respawn_in", ref respawnIn);
        s.Serialize("show_popup", ref showPopup);
        s.Serialize("duration", ref duration);
        s.Serialize("delay", ref delay);
        s.SerializeArray("rewards", ref rewards);
        s.Serialize("multiplier", ref multiplier);
    }
}
