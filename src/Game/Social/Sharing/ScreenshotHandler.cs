using System.Collections;
using System.Globalization;
using Engine.Drawing;

namespace Game.Social;

/// <summary>Saves pictures of the screen in the data folder, and deletes them again.</summary>
public static class ScreenshotHandler
{
    private static CoroutineService Routines => ServiceManager.Resolve<CoroutineService>();

    /// <summary>Has the screen saved at the end of this frame.</summary>
    /// <returns>The path at which the file will appear, whole.</returns>
    public static string TakeScreenshot()
    {
        var time = Time.Clock.GetLocalNow().ToString("yyyy-MM-dd-HH-mm-ss", CultureInfo.InvariantCulture);
        var path = Path.Combine(Runtime.Host.Folders.Data, $"Screenshot_{time}.png");
        Routines.StartRoutine(Capture(path));
        return path;
    }

    public static bool DoesFileExist(string filename) => File.Exists(filename);

    /// <summary>Runs the action once the file is there, however long that takes.</summary>
    public static void OnScreenshotComplete(string filename, Action? action) =>
        Routines.StartRoutine(WaitForScreenshotToComplete(filename, action));

    /// <summary>Deletes one screenshot, or all of them without a name.</summary>
    public static void CleanupScreenshots(string? filename)
    {
        var files = string.IsNullOrEmpty(filename)
            ? Directory.GetFiles(Runtime.Host.Folders.Data, "Screenshot_*.png")
            : [filename];
        foreach (var file in files)
            Try(() => File.Delete(file), $"ScreenshotHandler Failed to delete file {file}");
    }

    private static IEnumerator WaitForScreenshotToComplete(string filename, Action? action)
    {
        yield return Wait.Until(() => DoesFileExist(filename));
        action?.Invoke();
    }

    private static IEnumerator Capture(string path)
    {
        yield return Wait.EndOfFrame;
        Try(() => Screenshot.Save(path), $"ScreenshotHandler Failed to save {path}", $"ScreenshotHandler Saved {path}");
    }

    private static void Try(Action fileWork, string complaint, string? success = null)
    {
        try
        {
            fileWork();
            if (success is not null)
                Log.Info(success);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{complaint}; {problem.Message}");
        }
    }
}
