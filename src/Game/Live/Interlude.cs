using System.Collections;
using Engine.Animation;
using Game.Bundles;
using Game.IdleScreen;
using Game.Shell;
using Game.Ui;

namespace Game.Live;

/// <summary>
/// One visit to a scene that takes the place of the idle screen: a boss fight or a plot point. It owns the loads, keeps the
/// curtain closed while they run, and closes and reopens the idle screen and the head-up display.
/// </summary>
public class Interlude(AssetBundleLoadLevelOperation? scene, params AssetBundleLoadOperation?[] assets)
{
    private const float FadeSeconds = 0.5f;

    /// <summary>Downloads are retried without end, and the player must not wait in the dark for ever.</summary>
    private const double TimeLimitSeconds = 20;

    private bool _reopenIdleOnClose;

    /// <summary>Whether every load has ended, in success or failure.</summary>
    public bool IsDone => scene is not { IsDone: false } && Array.TrueForAll(assets, load => load is not { IsDone: false });

    private static SceneFader Fader => ServiceManager.Resolve<SceneFader>();

    public static AssetBundleLoadLevelOperation? LoadScene(string bundle, string name) =>
        ServiceManager.Resolve<AssetBundleManager>().LoadLevelAsync(bundle, name, isAdditive: true);

    /// <summary>Runs the action now, or during a fight or a scene as soon as the player is back in the building.</summary>
    public static void RunOutside(Action action)
    {
        if (ServiceManager.Find<GameService>() is { CurrentWorldMode: not GameService.WorldMode.Idle })
            ServiceManager.Resolve<WaitForIdleService>().Wait(WaitForIdleOrder.Announcement, action, WaitForIdleAllow.All);
        else
            action();
    }

    /// <summary>Unloads the scene and returns to the game. A panel that is shown by itself has no interlude to end.</summary>
    public static void End(Interlude? interlude, Action? next)
    {
        if (interlude is null)
        {
            next?.Invoke();
            return;
        }

        interlude.Unload();
        interlude.Return(next);
    }

    /// <summary>
    /// Fades to black, unless it is dark already, and locks the interface until <see cref="WaitForLoads"/> does. Loads start
    /// after it, so that they cannot make the fade stutter.
    /// </summary>
    public static IEnumerator CloseCurtain()
    {
        // Without the spinner, which is for the loads.
        UIMgr.Current.AddLock(Fader, quiet: true);

        // Fast at first, since a screen that closes meanwhile uncovers the building.
        if (!Fader.IsDrawn)
            yield return Fader.FadeOut(FadeSeconds / 2, Color.Black, ease: Ease.OutCubic);

        Fader.FadeOutInstant(Color.Black);
    }

    /// <summary>Keeps the curtain closed and the interface locked until every load has ended or the time is up.</summary>
    public IEnumerator WaitForLoads(IPanelFuture panel)
    {
        Fader.FadeOutInstant(Color.Black);
        var uiMgr = UIMgr.Current;
        using var _ = uiMgr.MakeLockScope(this);
        uiMgr.RemoveLock(Fader);
        uiMgr.AnnounceLock();
        var panelLoad = new WaitForPanelLoad(panel);

        // Some systems' clocks go on while the computer sleeps, when nothing loads.
        for (var waited = 0f; (!IsDone || panelLoad.KeepWaiting) && waited < TimeLimitSeconds;
            waited += Math.Min(Time.UnscaledDelta, Time.LongestFrame))
            yield return null;
    }

    /// <summary>Closes the idle screen and the head-up display if they are open, and opens the curtain.</summary>
    public void Enter()
    {
        var uiMgr = UIMgr.Current;
        _reopenIdleOnClose = uiMgr.IsPanelOpen<MainHUDPanel>();
        if (_reopenIdleOnClose)
        {
            uiMgr.ClosePanel<MainHUDPanel>();
            uiMgr.ClosePanel<IdlePanel>();
        }

        // From the next frame on: this one draws all of it for the first time, and half of the fade would be over.
        Fader.FadeIn(FadeSeconds, Color.Black, delay: 0.01f);
    }

    public void FadeOut(Action then) => Fader.FadeOut(FadeSeconds, Color.Black, stayEnabled: false, a: then);

    /// <summary>Gives up after a failed load, and shows the screen as it was.</summary>
    public void Abandon(string reason)
    {
        Log.Error(reason);
        Unload();
        Fader.StopDrawing();
    }

    /// <summary>A load cannot be called off, so a scene that is late has to be waited for before it can go.</summary>
    private static IEnumerator UnloadScene(AssetBundleLoadLevelOperation load)
    {
        while (!load.IsDone)
            yield return null;

        if (load.Scene is { } loaded)
            Runtime.Scenes.Unload(loaded);

        load.Unload();
    }

    private void Unload()
    {
        foreach (var load in assets)
            load?.Unload();

        if (scene is not null)
            ServiceManager.Resolve<CoroutineService>().StartRoutine(UnloadScene(scene));
    }

    /// <summary>
    /// Reopens what <see cref="Enter"/> has closed and runs what comes next. Then the picture fades in, unless that has
    /// closed the curtain for a change of its own.
    /// </summary>
    private void Return(Action? next)
    {
        if (!_reopenIdleOnClose)
        {
            Continue();
            return;
        }

        var uiMgr = UIMgr.Current;
        uiMgr.GotoPanel<MainHUDPanel>().Then(_ =>
        {
            uiMgr.GotoPanel<IdlePanel>();
            Continue();
        });

        void Continue()
        {
            Fader.StopDrawing();
            next?.Invoke();
            if (Fader.sceneFaderCanvas is { Enabled: false })
                Fader.FadeIn(FadeSeconds, Color.Black);
        }
    }
}
