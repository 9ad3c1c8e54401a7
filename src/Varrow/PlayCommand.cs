using Backend;
using Engine;
using Engine.Hosting;
using Engine.Platform;
using Game.Framework;
using Game.Shell;

namespace Varrow;

/// <summary>Starts the backend, opens the window and runs the game in it.</summary>
internal static class PlayCommand
{
    public static int Run(Arguments arguments)
    {
        var (data, server, inSoftware) = (arguments.Option("--data"), arguments.Option("--server"), arguments.Flag("--software"));
        if (DeepLink.FetchUrl() is { } link)
            arguments.Flag(link);
        arguments.ExpectNoMore();

        var folders = data is null ? UserFolders.Of("Varrow") : UserFolders.Inside(data);
        using var claim = Claim(folders);

        // The backend wakes while the window opens, and ends after the game has sent its last commands.
        using var backend = server is null ? new OwnBackend(folders) : null;
        using var host = new WindowHost(new WindowOptions("Varrow", folders) { DrawInSoftware = inSoftware });
        using var game = new GameSession();
        var origin = (backend?.Address ?? ParseAddress(server!)).GetLeftPart(UriPartial.Authority);
        game.UseBackend(origin, $"{origin}/game/", $"{origin}/content/");
        game.Boot();
        host.Run();
        return 0;
    }

    private static Uri ParseAddress(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var address) && address.Scheme is "http" or "https"
            ? address
            : throw new UsageException($"--server: Expected an address such as http://127.0.0.1:5870, not \"{text}\".");

    /// <summary>Two games on one account would each find the other's purchases a desynchronisation.</summary>
    private static FileStream Claim(UserFolders folders)
    {
        try
        {
            return new FileStream(Path.Combine(folders.Data, "running"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException)
        {
            throw new CannotStartException("Varrow is running already.");
        }
    }

    private sealed class OwnBackend(UserFolders folders) : IDisposable
    {
        private readonly Task<LocalBackend> _starting = LocalBackend.StartAsync(new BackendOptions
        {
            DataFolder = Path.Combine(folders.Data, "server"),
            Seed = Random.Shared.Next(),
            OnFault = fault => Log.Exception(fault, "backend"),
        });

        public Uri Address =>
            Started?.Address ?? throw new CannotStartException($"The saved game cannot be opened: {_starting.Exception?.InnerException?.Message}");

        private LocalBackend? Started
        {
            get
            {
                Task.WaitAny(_starting);
                return _starting.IsCompletedSuccessfully ? _starting.Result : null;
            }
        }

        public void Dispose() => Started?.DisposeAsync().AsTask().Wait();
    }
}
