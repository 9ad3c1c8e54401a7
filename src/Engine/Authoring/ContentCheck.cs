using Engine.Assets;

namespace Engine.Authoring;

/// <summary>Reads every file that is mounted, as the game would, so that what is wrong in one is found before a player finds it.</summary>
public static class ContentCheck
{
    /// <returns>One line for each thing that is wrong, and for each that would only have been a placeholder and a line in the log.</returns>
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
        if (KindOf(file) is { } kind && Runtime.Assets.Find(kind, file.Name) is Template template)
            _ = template.Root;
    }

    private static Type? KindOf(AssetFile file)
    {
        if (file.Extension != ".xml")
            return TypeCatalog.AssetKinds.FirstOrDefault(kind => kind.Extensions.Contains(file.Extension))?.Type;

        // A root in lower case that is no template's is named after its kind, as <theme> is.
        var root = file.ReadXml();
        if (Template.IsRootElement(root))
            return typeof(Template);
        return TypeCatalog.AssetKinds.FirstOrDefault(kind => kind.Type.Name.Equals(root.Name.LocalName, StringComparison.OrdinalIgnoreCase))?.Type
            ?? typeof(DataAsset);
    }
}
