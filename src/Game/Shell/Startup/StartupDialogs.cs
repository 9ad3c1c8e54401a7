using Game.Framework.Utility;
using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Ui;

namespace Game.Shell;

/// <summary>What the player is told when the start-up cannot go on, and where each answer leads.</summary>
internal static class StartupDialogs
{
    private const int UnusableSaveStatus = 409;

    private static ErrorLogger Errors => ServiceManager.Resolve<ErrorLogger>();

    public static void OfferRetry(Goal goal)
    {
        switch (ServiceManager.Resolve<PlatformService>().SignInFailure)
        {
            case { Error: PlatformService.UnknownRefreshToken }:
                OfferNewAccount(goal, LanguageManager.Get("ErrorUnknownAccountText"));
                break;
            case { Error: PlatformService.LostToken }:
                OfferNewAccount(goal, LanguageManager.Get("ErrorLostKeyText", Wrappable(Runtime.Host.Folders.Data)));
                break;
            case { Code: ErrorLogger.CannotSaveStatus } failure:
                ErrorLogger.ExtractErrorFromNumericCode(failure.Code, out var title, out var text);
                Tell(new GoalError(title, $"{text}\n- {Text.Escape(failure.Message ?? "")}"), () => goal.Retry());
                break;
            default:
                Tell(goal.DisplayError, () => goal.Retry());
                break;
        }
    }

    /// <summary>The words for a log-in that failed over the save itself; null where the connection may be at fault.</summary>
    public static GoalError? TroubleWithSave(Response response)
    {
        if (response.rawRequest.Status is not (ErrorLogger.CannotSaveStatus or UnusableSaveStatus))
            return null;

        ErrorLogger.ExtractErrorFromResponse(response, out var title, out var text);
        return response.rawRequest.Status == UnusableSaveStatus
            ? new GoalError(LanguageManager.Get("ErrorUnusableSave"), LanguageManager.Get("ErrorUnusableSaveText"))
            : new GoalError(title, text);
    }

    /// <summary>
    /// Offers to start over, the only way on after a failed goal. A task that has offered its own way out keeps it.
    /// </summary>
    public static void OfferRestart()
    {
        if (!ErrorPanel.instance.AwaitsAnswer)
            Tell(null, ServiceManager.OnTeardown);
    }

    /// <summary>Shows the error without buttons: a restart keeps the configuration, and would end here again.</summary>
    public static void ReportBadConfiguration()
    {
        Tell(new GoalError(null, LanguageManager.Get("ErrorConfigurationText")), onConfirm: ReportBadConfiguration);
        ErrorPanel.instance.HideButtons();
    }

    /// <summary>
    /// Demands a newer version. There is no way past the demand: it is still there when the player comes back from the store.
    /// </summary>
    public static void DemandUpdate(string minimumVersion)
    {
        Errors.DoStandardError(
            LanguageManager.Get("ErrorBelowMinimum"),
            LanguageManager.Get("ErrorBelowMinimumText", minimumVersion, BuildVersion.ClientVersion),
            onConfirm: VisitStore, onCancel: VisitStore, unlockUI: false);
        if (AppStoreUtility.HasGamePageId())
            ErrorPanel.instance.ShowButtons(LanguageManager.Get("ErrorBelowMinimumPrompt"));
        else
            ErrorPanel.instance.HideButtons();

        void VisitStore()
        {
            AppStoreUtility.OpenGamePage();
            DemandUpdate(minimumVersion);
        }
    }

    /// <summary>Lets a path wrap after each folder. As one long word, it would make the whole text tiny.</summary>
    private static string Wrappable(string path) =>
        Text.Escape(path.Replace($"{Path.DirectorySeparatorChar}", $"{Path.DirectorySeparatorChar}\u200B"));

    /// <summary>
    /// The server's data or this computer's key is gone. Only the player can know whether it will be back,
    /// so the main button and the back key just try again.
    /// </summary>
    private static void OfferNewAccount(Goal goal, string text) => ErrorPanel.instance.OnError(
        LanguageManager.Get("ErrorUnknownAccount"),
        text,
        LanguageManager.Get("ErrorUnknownAccountPrompt"),
        onConfirm: () => goal.Retry(),
        onCancel: () =>
        {
            // The account stays in the device's list.
            ServiceManager.Resolve<PlatformService>().ClearToken();
            ServiceManager.OnTeardown();
        });

    private static void Tell(GoalError? error, Action onConfirm) => Errors.DoStandardError(
        error?.title ?? LanguageManager.Get("Error"),
        error?.body ?? LanguageManager.Get("ErrorStartupText"),
        onConfirm, onCancel: null, unlockUI: false);
}
