using Engine;
using Engine.Platform;
using Game.Framework;

namespace Varrow.Tools;

/// <summary>The content as it lies in the repository, which is what the tools work on.</summary>
internal static class AuthoredContent
{
    public static string Folder =>
        ContentFolder.Authored
        ?? throw new UsageException("This command works on the authored content: run it from the repository.");

    /// <summary>A file that the content beside the program does not have in its present form, if there is one.</summary>
    public static string? ChangedSinceBuild()
    {
        var built = File.GetLastWriteTimeUtc(Path.Combine(AppContext.BaseDirectory, "content.built"));
        return Directory.EnumerateFiles(Folder, "*", SearchOption.AllDirectories)
            .Where(file => File.GetLastWriteTimeUtc(file) > built)
            .Select(file => Path.GetRelativePath(Folder, file))
            .FirstOrDefault(file => !file.StartsWith("specimens", StringComparison.Ordinal));
    }

    /// <summary>Forgets all that was read before.</summary>
    public static void Mount(string language = "en")
    {
        Runtime.Assets.UnmountAll();
        Runtime.Assets.MountUnpacked(Folder);
        LanguageManager.MountTables(Folder);
        LanguageManager.SetLanguage(language);
    }
}
