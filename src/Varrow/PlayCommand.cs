using System.Runtime;
using Backend;
using Engine;
using Engine.Drawing;
using Engine.Hosting;
using Engine.Platform;
using Game.Framework;
using Game.Online.Platform;
using Game.Shell;

namespace Varrow;

/// <summary>Starts the backend, opens the window and runs the game in it.</summary>
internal static class PlayCommand
{
    public static int Run(Arguments arguments)
    {
        var trouble = new StartTrouble(MessageBox.Ask);
        try
        {
            return Play(arguments, trouble);
        }
        catch (CannotStartException problem)
        {
            Console.Error.WriteLine(problem.Message);
            trouble.Tell(problem);
            return 1;
        }
        catch (Exception problem) when (StartTrouble.MissingLibrary(problem) is { } library)
        {
            Console.Error.WriteLine($"A library cannot be loaded: {library}");
            trouble.TellOfLibrary(library);
            return 1;
        }
    }

    private static int Play(Arguments arguments, StartTrouble trouble)
    {
        var data = arguments.Option("--data");
        var (inSoftware, inOpenGl) = (arguments.Flag("--software"), arguments.Flag("--opengl"));
        var server = arguments.Option("--server") is { } address ? ParseAddress(address) : null;
        var cheats = arguments.Flag("--cheats");
        if (cheats && server is not null)
            throw new UsageException("--cheats: Another backend decides by itself who may cheat. Start that with --admin ID.");
        if (DeepLink.FetchUrl() is { } link)
            arguments.Flag(link);
        arguments.ExpectNoMore();

        var folders = FoldersFor(server, data);
        using var claim = Claim(folders, trouble);
        PrepareCode(folders);

        var ownClock = new GameClock(TimeProvider.System);
        TimeProvider clock = server is null ? ownClock : new ServerClock(ownClock);

        // The backend wakes while the window opens and the title is read, and ends after the game has sent its last commands.
        using var backend = server is null ? new OwnBackend(folders, clock, Random.Shared.Next(), cheats) : null;
        using var host = new WindowHost(new WindowOptions("Varrow", folders)
        {
            Clock = clock,
            RemembersPlacement = true,
            DrawInSoftware = inSoftware,
            InsistOnOpenGl = inOpenGl,
        });
        using var game = new GameSession();
        game.ReadAhead();
        host.SetIcon(Runtime.Assets.Load<Picture>("icons#icon_glim"));
        if (backend?.AwaitStart(trouble) == false)
            return 1;

        PlatformService.RecoverToken = backend is null ? null : backend.Server.KeyToLastAccount;
        game.UseBackend(server ?? backend!.Address);
        ConfigDatabase.SetSessionOverride("pass_folder", UserFolders.Of("Varrow").Data);
        game.Boot();
        host.Run();
        return 0;
    }

    /// <summary>Each server has its own accounts: signing in to one must not cost the player the key to another.</summary>
    internal static UserFolders FoldersFor(Uri? server, string? data)
    {
        var own = data is null ? UserFolders.Of("Varrow") : UserFolders.Inside(data);
        return server is null
            ? own
            : UserFolders.Inside(Path.Combine(own.Data, "elsewhere", Uri.EscapeDataString(server.Authority)));
    }

    /// <summary>
    /// Has other cores load and compile what the main thread is about to need: the methods that the last start used, in their
    /// order, and the classes that content may name.
    /// </summary>
    private static void PrepareCode(UserFolders folders)
    {
        ProfileOptimization.SetProfileRoot(folders.Cache);
        ProfileOptimization.StartProfile("start.profile");
        Task.Run(typeof(GameSession).Assembly.GetTypes);
    }

    private static Uri ParseAddress(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var address) && address.Scheme is "http" or "https"
            ? address
            : throw new UsageException($"--server: Expected an address such as http://127.0.0.1:5870, not \"{text}\".");

    /// <summary>Two games on one account would each find the other's purchases a desynchronisation.</summary>
    internal static FileStream Claim(UserFolders folders, StartTrouble trouble)
    {
        var path = Path.Combine(folders.Data, "running");
        try
        {
            return new FileStream(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException) when (IsClaimed(path))
        {
            throw trouble.RunningAlready();
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            throw trouble.CannotSave(folders.Data, problem.Message);
        }
    }

    /// <summary>
    /// Whether a running game holds the file: then it cannot even be read. On a disk that only cannot be written, it can.
    /// </summary>
    private static bool IsClaimed(string path)
    {
        try
        {
            new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite).Dispose();
            return false;
        }
        catch (IOException)
        {
            return File.Exists(path);
        }
    }
}
