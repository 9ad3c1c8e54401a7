using Game.Bundles;

namespace Game.Rewards;

/// <summary>A definition whose rewards are opened before the player's eyes.</summary>
public interface IRewardRevealVisuals
{
    AssetBundleReference? RevealAssetRef { get; }
}
