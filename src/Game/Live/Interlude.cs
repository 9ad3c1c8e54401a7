using System.Collections;
using Game.Bundles;
using Game.IdleScreen;
using Game.Shell;
using Game.Ui;

namespace Game.Live;

/// <summary>
/// One visit to a scene that takes the place of the idle screen: a boss fight or a plot point. It owns the loads, keeps the
/// curtain closed while they run, and closes and reopens the idle screen and the head-up display.
/// </summary>
internal sealed class Interlude
{
    private const float FadeSeconds = 0.5f;

    /// <summary>Downloads are retried without end, and the player must not wait in the dark for ever.</summary>
    private const double TimeLimitSeconds = 20;

    private readonly AssetBundleLoadLevelOperation? _scene;
    private readonly AssetBundleLoadOperation[] _assets;
    private bool _reopenIdleOnClose;

    /// <summary>Begins to load the scene additively, and takes over the loads of the assets that go with it.</summary>
    public Interlude(string sceneBundle, string sceneName, params AssetBundleLoadOperation?[] assets)
    {
        _scene = ServiceManager.Resolve<AssetBundleManager>().LoadLevelAsync(sceneBundle, sceneName, isAdditive: true);
        _assets = [.. assets.OfType<AssetBundleLoadOperation>()];
    }

    private static SceneFader Fader => ServiceManager.Resolve<SceneFader>();

    private bool IsLoading => _scene is { IsDone: false } || !Array.TrueForAll(_assets, load => load.IsDone);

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
    /// Closes the curtain and locks the interface until every load has ended, in success or failure, or the time is up.
    /// </summary>
    public IEnumerator WaitForLoads(IPanelFuture panel)
    {
        Fader.FadeOutInstant(Color.Black);
        using var _ = UIMgr.Current.MakeLockScope(this);
        var (panelLoad, deadline) = (new WaitForPanelLoad(panel), Time.RealSinceStart + TimeLimitSeconds);
        while ((IsLoading || panelLoad.KeepWaiting) && Time.RealSinceStart < deadline)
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

        Fader.FadeIn(FadeSeconds, Color.Black);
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

        if (load.Scene is { } scene)
            Runtime.Scenes.Unload(scene);

        load.Unload();
    }

    private void Unload()
    {
        foreach (var load in _assets)
            load.Unload();

        if (_scene is not null)
            ServiceManager.Resolve<CoroutineService>().StartRoutine(UnloadScene(_scene));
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
