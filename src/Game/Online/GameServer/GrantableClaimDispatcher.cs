using Game.Online.Platform;

namespace Game.Online.GameServer;

/// <summary>Applies each grant that the server announces over the realtime channel, and tells all features of it.</summary>
public sealed class GrantableClaimDispatcher
{
    public const string Topic = "GAME_REWARD.ISSUED";

    public GrantableClaimDispatcher() => ServiceManager.Resolve<PlatformService>().Notification.Subscribe(Topic, TryHandle);

    public event Action<ContextRewards>? OnReward;

    public void TryHandle(object? rawPayload) => Guard.Raise(OnReward, ContextRewards.In(new APIPayload(rawPayload)));
}
