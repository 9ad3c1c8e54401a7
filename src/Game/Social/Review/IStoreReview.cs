using Game.Online.Platform;

namespace Game.Social;

/// <summary>A store's own way of asking for a review, on top of the game.</summary>
public interface IStoreReview
{
    /// <summary>What the store needs to launch its flow.</summary>
    Promise<object> RequestReviewInfo();

    Promise<Unit> LaunchReviewFlow(object reviewInfo);
}

/// <summary>The desktop game comes from no store, so every request fails and the game's own panel asks.</summary>
public sealed class NoStoreReview : IStoreReview
{
    private static ErrorCode NoStore => new(404, error: "NoStore");

    public Promise<object> RequestReviewInfo() => Promise<object>.Failed(NoStore);

    public Promise<Unit> LaunchReviewFlow(object reviewInfo) => Promise<Unit>.Failed(NoStore);
}
