using Engine.Drawing;
using Engine.Platform;
using Engine.Sound;
using SkiaSharp;

namespace Engine.Hosting;

public sealed record HeadlessOptions
{
    public Vector2 ScreenSize { get; init; } = new(1104, 621);

    public int Seed { get; init; } = 1;

    /// <summary>Pass the same clock to a second host to go on from where the first one stopped.</summary>
    public ManualClock? Clock { get; init; }

    /// <summary>The clock that the game goes by; by default, <see cref="Clock"/>.</summary>
    public TimeProvider? GameClock { get; init; }

    /// <summary>Where preferences and files go. Without one, a temporary folder that is deleted with the host.</summary>
    public string? UserFolder { get; init; }

    /// <inheritdoc cref="IHost.WaitsForWork"/>
    public bool WaitsForWork { get; init; } = true;
}

/// <summary>
/// Runs the engine without a window, as fast as it can: time passes when told to, input is scripted, pictures are taken on
/// demand.
/// </summary>
public sealed partial class HeadlessHost : IHost, IDisposable
{
    public const double FrameTime = 1.0 / 60;

    private readonly Queue<HostEvent> _events = [];
    private readonly string? _temporaryFolder;

    /// <summary>Starts the engine.</summary>
    public HeadlessHost(HeadlessOptions? options = null)
    {
        options ??= new HeadlessOptions();
        Clock = options.Clock ?? new ManualClock();
        GameClock = options.GameClock ?? Clock;
        Random = new Random(options.Seed);
        ScreenSize = options.ScreenSize;
        WaitsForWork = options.WaitsForWork;
        Folders = UserFolders.Inside(
            options.UserFolder ?? (_temporaryFolder = Directory.CreateTempSubdirectory("headless-").FullName));
        Runtime.Start(this);
        Log.Written += Logged.Add;
    }

    /// <summary>The computer's clock.</summary>
    public ManualClock Clock { get; }
    public TimeProvider GameClock { get; }
    TimeProvider IHost.Clock => GameClock;
    public Random Random { get; }
    public UserFolders Folders { get; }
    public Vector2 ScreenSize { get; private set => field = Vector2.Max(Vector2.Round(value), Vector2.One); }
    public float Density => 1;
    public Vector2 DisplaySize => ScreenSize;
    public GraphicsCard Graphics => GraphicsCard.Software;

    /// <summary>How many pixels a notch takes at the left of the screen; at the right if it is negative.</summary>
    public float Notch { get; set; }

    public Rect SafeArea => new(Math.Max(0, Notch), 0, ScreenSize.X - Math.Abs(Notch), ScreenSize.Y);

    public bool WaitsForWork { get; }
    public string Clipboard { get; set; } = "";
    public CursorShape Cursor { get; set; }
    public Rect? TextInputArea { get; set; }

    public List<LogEntry> Logged { get; } = [];
    public IEnumerable<LogEntry> Errors => Logged.Where(entry => entry.Level >= LogLevel.Error);
    public bool HasBrowser { get; set; } = true;
    public List<Uri> OpenedLinks { get; } = [];
    public List<(string Title, string Text)> ShownNotifications { get; } = [];

    /// <summary>Runs one frame, which comes <paramref name="seconds"/> after the last.</summary>
    public void Step(double seconds = FrameTime)
    {
        Clock.Advance(TimeSpan.FromTicks((long)Math.Ceiling(seconds * TimeSpan.TicksPerSecond)));
        Runtime.RunFrame();
    }

    public void RunFrames(int count)
    {
        for (var frame = 0; frame < count; frame++)
            Step();
    }

    /// <summary>
    /// Lets time pass. Steps longer than <see cref="Time.LongestFrame"/> leave scaled time behind, as a hitch would.
    /// </summary>
    public void Run(double seconds, double step = FrameTime)
    {
        for (var left = (long)Math.Round(seconds / step); left > 0; left--)
            Step(step);
    }

    /// <exception cref="TimeoutException">It did not come true within that many seconds of game time.</exception>
    public void RunUntil(Func<bool> condition, double withinSeconds = 60, double step = FrameTime)
    {
        var deadline = Time.RealSinceStart + withinSeconds;
        while (!condition())
        {
            if (Time.RealSinceStart >= deadline)
                throw new TimeoutException($"Still waiting after {withinSeconds} s of game time.\n{DescribeState()}");
            Step(step);
        }
    }

    /// <summary>
    /// The last warnings and errors, and the words on the screen: mostly enough to see why a wait does not end.
    /// </summary>
    private string DescribeState()
    {
        var troubles = Logged.Where(entry => entry.Level >= LogLevel.Warning).TakeLast(5)
            .Select(entry => entry with { Exception = null });
        var words = ReadScreen().Select(seen => seen.Words);
        return $"{string.Join('\n', troubles)}\nThe screen says: {string.Join(" | ", words)}";
    }

    /// <summary>
    /// Lets time pass, and returns what is heard in it: left and right, <see cref="SoundSystem.SampleRate"/> times a second.
    /// </summary>
    public Vector2[] Listen(double seconds)
    {
        const int PerFrame = (int)(SoundSystem.SampleRate * FrameTime);
        var heard = new Vector2[(int)Math.Round(seconds * SoundSystem.SampleRate)];
        Runtime.Sound.HasOutput = true;
        for (var start = 0; start < heard.Length; start += PerFrame)
        {
            Step();
            Runtime.Sound.Render(heard.AsSpan(start, Math.Min(PerFrame, heard.Length - start)));
        }
        Runtime.Sound.HasOutput = false;
        return heard;
    }

    /// <summary>The screen as it stands.</summary>
    public SKBitmap TakePicture() => Runtime.Renderer.DrawBitmap();

    public void SavePicture(string path) => Screenshot.Save(path);

    /// <summary>Stops the engine, as closing the window would.</summary>
    public void Dispose()
    {
        if (Runtime.Host == this)
            Runtime.Stop();
        Log.Written -= Logged.Add;
        if (Directory.Exists(_temporaryFolder))
            Directory.Delete(_temporaryFolder, recursive: true);
    }

    bool IHost.TryTakeEvent(out HostEvent happened) => _events.TryDequeue(out happened);

    void IHost.Present() { }

    bool IHost.OpenInBrowser(Uri address)
    {
        if (HasBrowser)
            OpenedLinks.Add(address);
        return HasBrowser;
    }

    void IHost.ShowNotification(string title, string text) => ShownNotifications.Add((title, text));
}
