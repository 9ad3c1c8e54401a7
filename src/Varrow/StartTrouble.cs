using System.Globalization;
using Backend.Storage;
using Engine.Hosting;
using Game.Framework;

namespace Varrow;

/// <summary>
/// Tells the player why the game cannot start, in a dialog of the desktop: somebody who started it from an icon sees no
/// terminal. The words are in the system's language, since the settings may be what cannot be read.
/// </summary>
/// <param name="ask">Shows a title, a text and buttons, and returns the index of the one that was chosen.</param>
internal sealed class StartTrouble(Func<string, string, string[], int> ask)
{
    private bool _hasRestoredCopy;

    private LanguageTable Texts => field ??= LanguageTable.OfSystem();

    public void Tell(CannotStartException problem) => Tell(
        problem.Folder is { } folder ? Say("StartTroubleFolder", folder) : problem.Message);

    /// <param name="cause">What the system says of the library; see <see cref="MissingLibrary"/>.</param>
    public void TellOfLibrary(string cause) => Tell(Say("StartTroubleLibrary", cause));

    /// <summary>
    /// What the system says of the native library that could not be loaded, if that is what went wrong: the library is missing,
    /// or it needs a newer system.
    /// </summary>
    public static string? MissingLibrary(Exception problem)
    {
        for (var cause = problem; cause is not null; cause = cause.InnerException)
        {
            // The first line is general advice; then comes a line for each place that was tried, the game's own folder first.
            if (cause is DllNotFoundException)
                return cause.Message.Split('\n') is [_, var ownFolder, ..] ? ownFolder : cause.Message;
        }

        return null;
    }

    public CannotStartException RunningAlready() => new(Say("StartTroubleRunning"));

    public CannotStartException CannotSave(string folder, string cause) => new(Say("StartTroubleCannotSave", folder, cause));

    /// <summary>Offers the copy of a damaged database, or a new beginning. Returns false if the player wants neither.</summary>
    public bool OfferRepair(StorageException damage)
    {
        var files = new DatabaseFiles(damage.Folder);
        var text = Say("StartTroubleDamaged", damage.Folder);
        List<(string Button, Action? Repair)> choices =
            [(Say("StartTroubleAnew"), files.StartAnew), (Say("StartTroubleQuit"), null)];

        // Enter takes the first, which must never be the one that leaves the climb behind.
        // A copy that has just been put back in vain is damaged too.
        if (!_hasRestoredCopy && files.CopyMadeAt is { } date)
        {
            text += "\n\n" + Say("StartTroubleCopy", date);
            choices.Insert(0, (Say("StartTroubleRestore"), RestoreCopy));
        }
        else
        {
            choices.Insert(0, (Say("StartTroubleRetry"), () => { }));
        }

        var repair = choices[ask(Say("StartTroubleTitle"), text, [.. choices.Select(choice => choice.Button)])].Repair;
        repair?.Invoke();
        return repair is not null;

        void RestoreCopy()
        {
            files.RestoreCopy();
            _hasRestoredCopy = true;
        }
    }

    private void Tell(string text) => ask(Say("StartTroubleTitle"), text, [Say("StartTroubleQuit")]);

    private string Say(string key, params object[] values) => string.Format(CultureInfo.CurrentUICulture, Texts.Get(key)!, values);
}
