using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Ui;

namespace Game.Framework;

/// <summary>
/// The service through which every error reaches the player. This class finds the words and only logs them;
/// the game registers a subclass whose <see cref="OnError"/> shows them.
/// </summary>
public partial class ErrorLogger
{
    /// <summary>Goes on from the server's state. The game sends what the player has done before it restarts.</summary>
    public Action Restart { get; init; } = ServiceManager.OnTeardown;

    private static ErrorLogger Current => ServiceManager.Resolve<ErrorLogger>();

    /// <summary>Shows an error that the player can only read.</summary>
    public static void Tell(string title, string explanation) =>
        Current.OnError(title, explanation, onConfirm: null, onCancel: null);

    /// <summary>Tells in the caller's words why a request has failed, unless only a restart shows what has come of it.</summary>
    public static void Tell(Response response, string title, string explanation)
    {
        if (response.NeedsRestart)
            HandleError(response);
        else
            Tell(title, explanation);
    }

    /// <inheritdoc cref="Tell(Response, string, string)"/>
    public static void Tell(ErrorCode errorCode, string title, string explanation)
    {
        if (errorCode.MayBeDone)
            HandlePlatformError(errorCode);
        else
            Tell(title, explanation);
    }

    public static void HandleError(Response? response) => Current.DoStandardError(response);

    public static void HandleErrorUnlockUI(Response? response) => Current.DoStandardErrorUnlockUI(response);

    public static void HandlePlatformError(ErrorCode errorCode) => Current.DoStandardError(errorCode);

    public static void HandlePlatformErrorUnlockUI(ErrorCode errorCode) => Current.DoStandardErrorUnlockUI(errorCode);

    /// <summary>Tells of a mistake of the program, which has no words in the player's language.</summary>
    public static void ReportFault(string explanation) => Tell("Error", explanation);

    public void DoStandardErrorUnlockUI(Response? response) => DoStandardError(response, unlockUI: true);

    public void DoStandardErrorUnlockUI(ErrorCode errorCode) => DoStandardError(errorCode, unlockUI: true);

    public void DoStandardError(Response? response, bool unlockUI = false) => DoStandardError(response, null, null, unlockUI);

    public void DoStandardError(ErrorCode errorCode, bool unlockUI = false) => DoStandardError(errorCode, null, null, unlockUI);

    /// <summary>
    /// Shows why a request has failed. If it may have been carried out all the same, or if the game shows what is no longer so, the
    /// confirmation restarts the game from the server's state, since a further try could pay twice.
    /// </summary>
    public void DoStandardError(Response? response, Action? onConfirm, Action? onCancel, bool unlockUI)
    {
        if (response is { IsSessionOver: true })
        {
            DoStandardError(
                LanguageManager.Get("ErrorOtherSession"), LanguageManager.Get("ErrorOtherSessionText"),
                ServiceManager.OnTeardown, onCancel: null, unlockUI);
            return;
        }

        ExtractErrorFromResponse(response, out var title, out var text);
        if (response is { MayBeDone: true })
            OfferServersState(title, unlockUI);
        else
            DoStandardError(title, GetOwnWords(response) ?? text, onConfirm, onCancel, unlockUI);
    }

    /// <inheritdoc cref="DoStandardError(Response?, Action?, Action?, bool)"/>
    public void DoStandardError(ErrorCode errorCode, Action? onConfirm, Action? onCancel, bool unlockUI)
    {
        ExtractErrorFromErrorCode(errorCode, out var title, out var text);
        if (errorCode.MayBeDone)
            OfferServersState(title, unlockUI);
        else
            DoStandardError(title, text, onConfirm, onCancel, unlockUI);
    }

    /// <summary>
    /// Shows an error; with <paramref name="unlockUI"/> it first lifts the lock that the failed operation left.
    /// </summary>
    public void DoStandardError(string title, string explanation, Action? onConfirm, Action? onCancel, bool unlockUI)
    {
        if (unlockUI)
            UIMgr.Current.IsUILocked = false;
        OnError(title, explanation, onConfirm, onCancel);
    }

    public virtual void OnError(string title, string explanation, Action? onConfirm, Action? onCancel) =>
        Log.Error($"{title}: {explanation}");

    private void OfferServersState(string title, bool unlockUI) => DoStandardError(
        title, LanguageManager.Get("ErrorMayBeDoneText"), Restart, onCancel: null, unlockUI);
}
