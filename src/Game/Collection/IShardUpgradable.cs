using Game.Currency;

namespace Game.Collection;

/// <summary>Something of the player's that rises in level for shards and a currency.</summary>
public interface IShardUpgradable
{
    /// <summary>The player has not looked at it yet.</summary>
    bool Newish { get; }

    int Shards { get; }

    int Level { get; }

    /// <summary>Null at the top level.</summary>
    LevelCost? NextLevelCost { get; }
}
