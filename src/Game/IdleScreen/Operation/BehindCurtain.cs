using Game.Ui;

namespace Game.IdleScreen;

/// <summary>How the panels between two stages appear: the screen goes black at once, and clears on the open panel.</summary>
internal static class BehindCurtain
{
    public const float FadeSeconds = 0.5f;

    /// <param name="prepare">Sets the panel up before it opens.</param>
    /// <param name="orElse">Runs if the panel cannot be loaded, once the screen is clear again.</param>
    public static void Open<T>(Action<T> prepare, Action? orElse) where T : UIPanel
    {
        var fader = ServiceManager.Resolve<SceneFader>();
        fader.FadeOutInstant(Color.Black);
        var loading = UIMgr.Current.EnsurePanel<T>(panel =>
        {
            prepare(panel);
            panel.Open();
            fader.FadeIn(FadeSeconds, Color.Black);
        });
        loading.Else(fader.StopDrawing);
        loading.Else(orElse);
    }
}
