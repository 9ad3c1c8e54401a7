namespace Game.DevConsole;

/// <summary>Outside production, shows a dot in a corner once an exception has been logged.</summary>
public sealed class ErrorDotTrigger : Component
{
    private SceneObject? _errorDot;

    /// <summary>Set on whichever thread logs the exception.</summary>
    private volatile bool _hasSeenException;

    protected override void OnFirstFrame()
    {
        // A restart brings another trigger, and the first one is still there.
        if (ConfigDatabase.IsProduction || Runtime.Scenes.FindAll<ErrorDotTrigger>().Any(other => other != this))
            Owner.Destroy();
        else
            Owner.KeepAcrossScenes();
    }

    protected override void OnEnabled()
    {
        Log.Written += Notice;
        WhileEnabled.Add(() => Log.Written -= Notice);
    }

    protected override void OnFrame()
    {
        if (!_hasSeenException || _errorDot is not null || ConfigDatabase.IsProduction)
            return;

        _errorDot = Runtime.Assets.Load<Template>("ErrorDot").Instantiate(Owner);
        Enabled = false;
    }

    private void Notice(LogEntry entry) => _hasSeenException |= entry.Level == LogLevel.Exception;
}
