using Engine.Assets;

namespace Engine.Authoring;

/// <summary>
/// Reads every file that is mounted, as the game would, so that what is wrong in one is found before a player finds it.
/// </summary>
public static class ContentCheck
{
    /// <returns>
    /// One line for each thing that is wrong, and for each that would only have been a placeholder and a line in the log.
    /// </returns>
    public static IReadOnlyList<string> Run()
    {
        var findings = new List<string>();
        Log.Written += Note;
        foreach (var file in Runtime.Assets.Files.ToArray())
        {
            try
            {
                Read(file);
            }
            catch (ContentException problem)
            {
                findings.AddRange(problem.Errors.Select(error => error.ToString()));
            }
        }
        Log.Written -= Note;
        return [.. findings.Distinct()];

        void Note(LogEntry entry)
        {
            if (entry.Level >= LogLevel.Warning)
                findings.AddRange(entry.Message.Split('\n'));
        }
    }

    private static void Read(AssetFile file)
    {
        if (AssetKind.Of(file) is { } kind && Runtime.Assets.Find(kind.Type, file.Name) is Template template)
            _ = template.Root;
    }
}
