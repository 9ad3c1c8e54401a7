using System.Runtime.CompilerServices;
using Engine;
using Engine.Typography;
using Game.Bundles;
using Game.Collection;
using Game.Framework;
using Game.IdleScreen;
using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Shell;

namespace Play.Tests.Shell;

public sealed class RestartTests : PlayedGame
{
    [Fact]
    public void Fifty_restarts_leave_nothing_behind()
    {
        List<(string Name, WeakReference Thing)> ended = [];
        Start();
        Restart();
        var objects = ObjectPaths();
        for (var run = 0; run < 50; run++)
        {
            ended.AddRange(WatchThisRun());
            Restart();
        }
        Assert.Equal(objects, ObjectPaths());

        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.Empty(ended.Where(each => each.Thing.IsAlive).CountBy(each => each.Name));
    }

    [Fact]
    public void A_restart_in_any_frame_of_the_start_up_gets_through()
    {
        Start();
        for (var frames = 3; ; frames++)
        {
            ServiceManager.OnTeardown();
            Host.RunFrames(frames);
            if (Session.HasStarted)
                break;
        }

        Restart();
        Assert.Single(Runtime.Scenes.FindAll<IdlePanel>());
        Assert.False(Panels.IsAnyUILocked);
    }

    [Fact]
    public void A_change_of_language_reaches_every_text_and_outlasts_the_next_log_in()
    {
        Start();
        var english = WordsOnScreen();
        var app = ServiceManager.Resolve<QZApp>();

        LanguageManager.SetLanguage("de");
        Host.RunUntil(() => app.IsDestroyed);
        AwaitStart();
        var german = WordsOnScreen();
        Assert.NotEqual(english, german);

        Quit();
        Start();
        Assert.Equal(german, WordsOnScreen());
    }

    private List<string> WordsOnScreen()
    {
        Host.Run(seconds: 2);
        return [.. Runtime.Scenes.FindAll<Text>().Select(label => label.Value).Where(words => words.Any(char.IsLetter)).Order()];
    }

    private static List<string> ObjectPaths() =>
        [.. Runtime.Scenes.Roots.SelectMany(root => root.Walk(includeInactive: true)).Select(each => each.Path).Order()];

    /// <summary>A method of its own, so that no variable of the test keeps any of it alive.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static List<(string, WeakReference)> WatchThisRun()
    {
        object[] things =
        [
            ServiceManager.Resolve<QZApp>(), ServiceManager.Resolve<PlatformService>(),
            ServiceManager.Resolve<RootObjectStore>(), ServiceManager.Resolve<AssetBundleManager>(),
            ServiceManager.Resolve<NotificationStateTracker>(), Panels, Simulation,
            Simulation.ServerContent, Simulation.ClientContent,
            .. Panels.AllPanels.SelectMany(panel => panel.Owner.GetAllInChildren<Component>(includeInactive: true)),
        ];
        return [.. things.Select(thing => (thing.GetType().Name, new WeakReference(thing)))];
    }
}
