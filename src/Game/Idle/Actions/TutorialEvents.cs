using Game.Online.GameServer.Tutorial;

namespace Game.Idle;

/// <summary>Tells the tutorials what has happened in the current stage.</summary>
internal static class TutorialEvents
{
    public static void Fire(string name, params ReadOnlySpan<(string Key, string? Value)> details)
    {
        if (ServiceManager.Find<TutorialManager>() is not { } tutorials)
            return;

        var entries = new Dictionary<string, string?>
        {
            ["event"] = name,
            ["stage"] = TickworkService.Current.CurrentStage?.stageData.id,
        };
        foreach (var (key, value) in details)
            entries[key] = value;
        tutorials.StateMachineManager.FireEvent(entries);
    }
}
