using System.Text;
using Game.Online.Platform;

namespace Game.Analytics;

/// <summary>Posts events to the platform, without a token and without looking back: what is lost stays lost.</summary>
public sealed class AnalyticsService(PlatformService platform, PlatformRequester requester)
{
    /// <summary>Stands for the player until somebody has signed in.</summary>
    private const long Nobody = 1;

    public void SendAnalyticsEvent(AnalyticsEventRequest request) => SendAnalyticsEventBatch([request]);

    public void SendAnalyticsEventBatch(List<AnalyticsEventRequest> requests)
    {
        if (requests.Count > 0)
            AnalyticsEventBatchRequest(requests.ConvertAll(request => request.Payload));
    }

    private void AnalyticsEventBatchRequest(List<string> eventBatch)
    {
        var sender = platform.User.id == 0 ? Nobody : platform.User.id;
        var path = Wire.Url($"/report/custom_batch/{platform.Cid}/{platform.Pid}/{sender}");
        using var pooled = StringBuilderPool.LargeStaticPool.Spawn();
        var json = pooled.Builder.Append('[').AppendJoin(',', eventBatch).Append(']').ToString();
        requester.BuildWebRequest(Method.POST, path, "application/json", Encoding.UTF8.GetBytes(json)).Send();
    }
}
