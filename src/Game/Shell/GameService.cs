namespace Game.Shell;

/// <summary>Knows which world the player is looking at.</summary>
public sealed class GameService
{
    public event Action<WorldMode>? OnWorldModeChanged;

    public enum WorldMode { Idle, PlotPoint, BossFight }

    public WorldMode CurrentWorldMode
    {
        get;
        set
        {
            if (value != field)
                Guard.Raise(OnWorldModeChanged, field = value);
        }
    }
}
