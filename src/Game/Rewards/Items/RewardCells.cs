namespace Game.Rewards;

/// <summary>A row of reward cells that are made as they are needed, and used again for the next rewards.</summary>
public sealed class RewardCells(SceneObject container, RewardItem template)
{
    private readonly List<RewardItem> _cells = [];

    /// <summary>Gives each reward a cell, and hides the other cells and that of a null.</summary>
    public void Show<T>(IReadOnlyList<T?> rewards, Action<RewardItem, T> fill) where T : class
    {
        _cells.RemoveAll(cell => !cell.IsAlive());
        while (_cells.Count < rewards.Count)
            _cells.Add(template.Instantiate(container));

        foreach (var (index, cell) in _cells.Index())
        {
            var reward = rewards.ElementAtOrDefault(index);
            cell.Owner.ActiveSelf = reward is not null;
            if (reward is not null)
                fill(cell, reward);
        }
    }
}
