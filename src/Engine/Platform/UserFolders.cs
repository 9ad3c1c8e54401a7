using Engine.Hosting;

namespace Engine.Platform;

/// <summary>The user's own folders for this program. Nobody else on the machine may read them.</summary>
/// <param name="Data">For what must last.</param>
/// <param name="Cache">For what can be fetched or made again.</param>
public sealed record UserFolders(string Data, string Cache)
{
    /// <summary>Where the system wants them: on Linux, as the XDG variables say.</summary>
    public static UserFolders Of(string program)
    {
        var data = Path.Combine(Known(Environment.SpecialFolder.LocalApplicationData), program);
        if (!OperatingSystem.IsLinux())
            return Inside(data);

        var cache = Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is ['/', ..] configured
            ? configured
            : Path.Combine(Known(Environment.SpecialFolder.UserProfile), ".cache");
        return new UserFolders(CreatePrivate(data), CreatePrivate(Path.Combine(cache, program)));
    }

    public static UserFolders Inside(string folder) => new(CreatePrivate(folder), CreatePrivate(Path.Combine(folder, "cache")));

    private static string Known(Environment.SpecialFolder folder) =>
        Environment.GetFolderPath(folder, Environment.SpecialFolderOption.DoNotVerify);

    private static string CreatePrivate(string folder)
    {
        const UnixFileMode ownerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
        try
        {
            return OperatingSystem.IsWindows()
                ? Directory.CreateDirectory(folder).FullName
                : Directory.CreateDirectory(folder, ownerOnly).FullName;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            throw new CannotStartException($"The folder {folder} cannot be made: {problem.Message}") { Folder = folder };
        }
    }
}
