namespace Game.Rewards;

/// <summary>A definition that is shown on the background of its rarity.</summary>
public interface IRarityOwner
{
    int Rarity { get; }
}
