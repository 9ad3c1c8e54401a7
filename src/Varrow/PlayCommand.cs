using Engine;
using Engine.Assets;
using Engine.Hosting;
using Engine.Platform;

namespace Varrow;

/// <summary>Opens the window and runs the game in it.</summary>
internal static class PlayCommand
{
    public static int Run(Arguments arguments)
    {
        var (data, inSoftware) = (arguments.Option("--data"), arguments.Flag("--software"));
        arguments.ExpectNoMore();

        var folders = data is null ? UserFolders.Of("Varrow") : UserFolders.Inside(data);
        using var host = new WindowHost(new WindowOptions("Varrow", folders) { DrawInSoftware = inSoftware });
        Runtime.Assets.Mount(AssetLibrary.Resources, new FolderSource(Path.Combine(ContentFolder.Shipped, "resources")));
        Runtime.Scenes.Load("Loading");
        host.Run();
        return 0;
    }
}
