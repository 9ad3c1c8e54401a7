using Engine.Assets;
using Engine.Drawing;
using Engine.Hosting;
using Engine.Interaction;
using Engine.Layout;
using Engine.Platform;
using Engine.Tweening;
using Engine.Sound;
using Engine.Typography;

namespace Engine;

/// <summary>
/// The running engine: its systems, and the order in which they work in a frame. A process has one at a time, on one thread;
/// a host starts it, calls <see cref="RunFrame"/> and stops it.
/// </summary>
public static class Runtime
{
    private static double _hurryEnds;

    public static IHost Host { get; private set; } = null!;
    public static AssetLibrary Assets { get; private set; } = null!;
    public static SceneList Scenes { get; private set; } = null!;
    public static Renderer Renderer { get; private set; } = null!;
    public static PointerRouter Pointer { get; private set; } = null!;
    public static KeyboardFocus Focus { get; private set; } = null!;
    public static Translations Texts { get; private set; } = null!;
    public static SoundSystem Sound { get; private set; } = null!;
    public static BackgroundWork Work { get; private set; } = null!;
    public static Preferences Preferences { get; private set; } = null!;
    public static Notifications Notifications { get; private set; } = null!;
    internal static LayoutQueue Layout { get; private set; } = null!;
    internal static LifeCycle LifeCycle { get; private set; } = null!;
    internal static RoutineScheduler Routines { get; private set; } = null!;
    internal static TweenPlayer Tweens { get; private set; } = null!;

    public static bool IsRunning { get; private set; }

    /// <summary>True from the moment somebody asks to quit; the host then stops after the current frame.</summary>
    public static bool IsQuitting { get; private set; }

    /// <summary>True once the last frame is over, while everything is told so and destroyed.</summary>
    public static bool IsStopping { get; private set; }

    /// <summary>True while the window is minimised. Frames go on; what should rest listens to <c>OnPaused</c>.</summary>
    public static bool IsPaused { get; private set; }

    public static bool HasFocus { get; private set; }

    internal static bool IsInHurry => Time.RealSinceStart < _hurryEnds;

    public static void Quit() => IsQuitting = true;

    /// <summary>
    /// Speeds up loading, where every step takes a frame: for this long, a window runs frames as fast as it can and draws only
    /// some of them. It takes the place of an earlier call, so 0 ends the hurry.
    /// </summary>
    public static void Hurry(float seconds) => _hurryEnds = Time.RealSinceStart + seconds;

    internal static void Start(IHost host)
    {
        if (IsRunning)
            throw new InvalidOperationException("The engine is running already: dispose its host before starting another.");

        // First, as it is the one thing that can fail.
        Preferences = new Preferences(Path.Combine(host.Folders.Data, "preferences.json"));
        Host = host;
        (IsRunning, IsQuitting, IsPaused, HasFocus) = (true, false, false, true);
        Log.ForgetRepeats();
        Time.Start(host.Clock);
        Hurry(0);
        Input.Reset();
        Dice.Source = host.Random;

        LifeCycle = new LifeCycle();
        Routines = new RoutineScheduler();
        Tweens = new TweenPlayer();
        Assets = new AssetLibrary();
        Scenes = new SceneList();
        Renderer = new Renderer();
        Layout = new LayoutQueue();
        Pointer = new PointerRouter();
        Focus = new KeyboardFocus();
        Texts = new Translations();
        Sound = new SoundSystem();
        Work = new BackgroundWork(host.WaitsForWork);
        Notifications = new Notifications();
    }

    internal static void RunFrame()
    {
        Time.BeginFrame();
        Sound.KeepTime();
        Scenes.FinishLoads();
        ReadEvents();
        Work.Deliver();

        LifeCycle.RunFirstFrames();
        LifeCycle.AdmitNewcomers();
        while (Time.TakeFixedStep())
        {
            LifeCycle.Run(Hook.FixedStep);
            Routines.Resume(Moment.FixedStep);
        }
        LifeCycle.Run(Hook.Frame);
        Tweens.Advance();
        LifeCycle.RunFirstFrames();
        Routines.Resume(Moment.Frame);
        LifeCycle.Run(Hook.LateFrame);

        // Nothing is drawn before its first frame, nor after it was destroyed.
        LifeCycle.RunFirstFrames();
        LifeCycle.DestroyCondemned();
        Layout.Rebuild();
        Sound.Commit();
        Host.Present();

        Routines.Resume(Moment.EndOfFrame);
        LifeCycle.DestroyCondemned();
        Notifications.ShowDue();
        Preferences.SaveWhenDue();
    }

    internal static void Stop()
    {
        if (!IsRunning)
            return;

        IsQuitting = IsStopping = true;
        Scenes.Broadcast(Hook.Quit);
        Scenes.UnloadAll();
        Work.Dispose();
        Assets.UnmountAll();
        Renderer.Release();
        Preferences.Save();
        Time.Start(TimeProvider.System);
        IsRunning = IsStopping = false;
    }

    private static void ReadEvents()
    {
        Input.BeginFrame();
        while (Host.TryTakeEvent(out var happened))
        {
            Input.Take(happened);
            switch (happened.Kind)
            {
                case HostEventKind.Quit:
                    Quit();
                    break;
                case HostEventKind.SoundDeviceChanged:
                    Sound.ReportDeviceChange();
                    break;
                case HostEventKind.Resized:
                    Renderer.FitCanvases();
                    break;
                case HostEventKind.Paused or HostEventKind.Resumed:
                    SetPaused(happened.Kind == HostEventKind.Paused);
                    break;
                case HostEventKind.FocusGained or HostEventKind.FocusLost:
                    HasFocus = happened.Kind == HostEventKind.FocusGained;
                    break;
            }
        }
        Input.Settle();
    }

    private static void SetPaused(bool paused)
    {
        if (paused == IsPaused)
            return;

        IsPaused = paused;
        Scenes.Broadcast(paused ? Hook.Paused : Hook.Resumed);
    }
}
