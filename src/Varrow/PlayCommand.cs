using Engine.Hosting;
using Engine.Platform;
using Game.Framework;
using Game.Shell;

namespace Varrow;

/// <summary>Opens the window and runs the game in it.</summary>
internal static class PlayCommand
{
    public static int Run(Arguments arguments)
    {
        var (data, inSoftware) = (arguments.Option("--data"), arguments.Flag("--software"));
        if (DeepLink.FetchUrl() is { } link)
            arguments.Flag(link);
        arguments.ExpectNoMore();

        var folders = data is null ? UserFolders.Of("Varrow") : UserFolders.Inside(data);
        using var host = new WindowHost(new WindowOptions("Varrow", folders) { DrawInSoftware = inSoftware });
        using var game = new GameSession();
        game.Boot();
        host.Run();
        return 0;
    }
}
