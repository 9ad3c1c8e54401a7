using System.Collections;
using System.Globalization;
using Engine;
using Engine.Hosting;
using Game.Framework;
using Game.Online.GameServer;
using Game.Shell;

namespace Game.Tests;

/// <summary>
/// The game on a headless engine: shipped resources, default configuration, English, and no services until the test adds some.
/// Derive a test class from it, or make one in a <c>using</c>. It leaves no static state behind, and fails the test if an
/// error was logged that the test did not take with <see cref="TakeErrors"/>.
/// </summary>
public class TestGame : IDisposable
{
    private readonly (CultureInfo Formats, CultureInfo Language) _culture =
        (CultureInfo.CurrentCulture, CultureInfo.CurrentUICulture);

    public TestGame() : this(new HeadlessOptions())
    {
    }

    protected internal TestGame(HeadlessOptions options)
    {
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo("en-US");
        Host = new HeadlessHost(options);
        Session = new GameSession();
        ConfigDatabase.Init();
    }

    /// <summary>Frames, time, input, pictures and the log.</summary>
    public HeadlessHost Host { get; }

    public GameSession Session { get; }

    /// <summary>Registers a plain service.</summary>
    public T Provide<T>(T service) where T : class
    {
        ServiceManager.ProvideWithDefaultContainer(service);
        return service;
    }

    /// <summary>Registers a component, on an object of its own, as a service.</summary>
    public T ProvideComponent<T>() where T : Component, new()
    {
        ServiceManager.Provide(new LazyComponentServiceResolver<T>(), overrideExisting: true);
        return ServiceManager.Resolve<T>();
    }

    /// <summary>A component on a new object in the active scene.</summary>
    public T Spawn<T>() where T : Component, new() => new SceneObject(typeof(T).Name).Add<T>();

    /// <summary>Loads configuration values over the defaults: <c>Configure("""{"env": "production"}""")</c>.</summary>
    public void Configure(string json) => ConfigDatabase.SetConfigValues(json);

    /// <summary>Mounts files given as texts: <c>Mount("ui", ("card.xml", "…"))</c> makes the asset "ui/card".</summary>
    public void Mount(string name, params (string Path, string Text)[] files) =>
        Runtime.Assets.Mount(name, new TextSource(files.ToDictionary()));

    /// <summary>Runs frames until the routine has ended.</summary>
    public void Finish(IEnumerator steps)
    {
        var routine = Spawn<CoroutineService>().StartRoutine(steps);
        Host.RunUntil(() => routine.IsDone);
    }

    /// <summary>Turns the play log on; the result reads its lines, without the server's address.</summary>
    public Func<string[]> RecordRequests()
    {
        var file = Path.Combine(Host.Folders.Data, "play.log");
        ConfigDatabase.SetSessionOverride("LogPlay", "true");
        ConfigDatabase.SetSessionOverride("LogPlayFile", file);
        File.WriteAllText(file, "");
        var server = NetMsg.Post("").BaseUrl;
        return () => [.. File.ReadLines(file).Select(line => Uri.UnescapeDataString(line[server.Length..]))];
    }

    /// <summary>The messages of the errors logged so far, which thereby count as expected.</summary>
    public List<string> TakeErrors() => Host.TakeErrors();

    public virtual void Dispose()
    {
        Session.Dispose();
        Host.Dispose();
        GameSession.ForgetStatics();
        DeepLink.SetInitialUrl(null);
        (CultureInfo.CurrentCulture, CultureInfo.CurrentUICulture) = _culture;

        Host.AssertNoErrors();
    }
}
