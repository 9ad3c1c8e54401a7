using Game.Online.GameServer.Tutorial;
using Game.Ui;

namespace Game.Idle;

/// <summary>Tells the tutorials what has happened in the current stage.</summary>
internal static class TutorialEvents
{
    /// <summary>The panel sells something that the player can pay, and that does something in the current stage.</summary>
    /// <param name="tab">For the head-up display: the tab behind which it is.</param>
    public static void FireGoodBuy(UIPanel panel, string? tab = null) =>
        Fire("good_buy_shown", ("ui_panel_target", panel.GetType().Name), ("tab", tab));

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
