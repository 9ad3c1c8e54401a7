namespace Engine.Platform;

/// <summary>Where the content is.</summary>
public static class ContentFolder
{
    /// <summary>What ships: the build puts it beside the program.</summary>
    public static string Shipped => Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>The files as they are authored, for a program that runs inside its repository; else null.</summary>
    public static string? Authored
    {
        get
        {
            for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            {
                if (folder.EnumerateFiles("*.slnx").Any()
                    && Path.Combine(folder.FullName, "content") is var content && Directory.Exists(content))
                    return content;
            }
            return null;
        }
    }
}
