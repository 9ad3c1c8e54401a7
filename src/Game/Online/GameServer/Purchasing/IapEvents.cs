using Game.Online.Platform;
using Game.Online.Platform.Payments;
using Game.Rewards.Core.Loot;

namespace Game.Online.GameServer.Purchasing;

/// <summary>A product of the device's store has been paid for, and its rewards have arrived.</summary>
public sealed class IapPurchaseSuccessfulEvent(CompletedTransaction transaction, GrantableReward[] rewards) : GameEvent
{
    public readonly CompletedTransaction transaction = transaction;
    public readonly GrantableReward[] rewards = rewards;
}

/// <summary>A purchase in the device's store has failed. One that is cancelled counts as failed too.</summary>
public sealed class IapPurchaseFailedEvent(ErrorCode errorCode, PlayerListingView listing) : GameEvent
{
    public readonly ErrorCode errorCode = errorCode;
    public readonly PlayerListingView listing = listing;
}

/// <summary>The player has left the device's store without buying.</summary>
public sealed class IapPurchaseCanceledEvent(PlayerListingView listing) : GameEvent
{
    public readonly PlayerListingView listing = listing;
}
