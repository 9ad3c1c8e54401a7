namespace Tests.Shared;

/// <summary>A copy of the shipped definitions in which one piece of text is replaced.</summary>
public static class EditedDefinitions
{
    /// <summary>Only the first occurrence in the file of that name is replaced, and there must be one.</summary>
    public static void Write(string contentFolder, string file, string text, string replacement)
    {
        var shipped = Path.Combine(AppContext.BaseDirectory, "content", "definitions");
        foreach (var path in Directory.GetFiles(shipped, "*.xml", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(contentFolder, "definitions", Path.GetRelativePath(shipped, path));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(path, copy, overwrite: true);
        }

        Edit(contentFolder, file, text, replacement);
    }

    /// <summary>A copy in which every ad is on offer from the first building on.</summary>
    public static void WriteWithAllAdsOpen(string contentFolder)
    {
        Write(contentFolder, "climb.xml", "<boost from=\"glasshouse\"", "<boost");
        Edit(contentFolder, "climb.xml", "<floating_ad from=\"clock_row\"", "<floating_ad");
        Edit(contentFolder, "climb.xml", "<reentry_boost from=\"observatory\"", "<reentry_boost");
        Edit(contentFolder, "climb.xml", "<direct_ad from=\"observatory\"", "<direct_ad");
    }

    /// <summary>Makes one more replacement in a copy that has been written.</summary>
    public static void Edit(string contentFolder, string file, string text, string replacement)
    {
        var edited = Assert.Single(Directory.GetFiles(contentFolder, file, SearchOption.AllDirectories));
        var parts = File.ReadAllText(edited).Split(text, 2);
        Assert.True(parts.Length == 2, $"{file} does not contain {text}.");
        File.WriteAllText(edited, string.Join(replacement, parts));
    }
}
