namespace Game.Ui;

/// <summary>A panel that is in memory, or on its way there.</summary>
public interface IPanelFuture
{
    bool IsLoaded { get; }

    /// <summary>Why the panel will not come. It has been logged, and asking for the panel again loads it afresh.</summary>
    string? Error { get; }

    /// <summary>Runs the action once the panel is there; at once, if it is.</summary>
    void Then(Action<UIPanel>? action);

    /// <summary>Runs the action once the load has failed; at once, if it has.</summary>
    void Else(Action? action);
}

/// <summary>The future of a panel that exists.</summary>
public sealed class LoadedPanelFuture(UIPanel panel) : IPanelFuture
{
    public bool IsLoaded => true;

    public string? Error => null;

    public void Then(Action<UIPanel>? action) => action?.Invoke(panel);

    public void Else(Action? action) { }
}

/// <summary>What a routine yields to wait until a panel is there, or its load has failed.</summary>
public sealed class WaitForPanelLoad(IPanelFuture future) : IWait
{
    public bool KeepWaiting => future is { IsLoaded: false, Error: null };
}
