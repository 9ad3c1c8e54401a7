using Game.Framework.Utility;
using Game.Online.Platform;
using Game.Ui;

namespace Game.Shell;

/// <summary>What the player is told when the start-up cannot go on, and where each answer leads.</summary>
internal static class StartupDialogs
{
    private static ErrorLogger Errors => ServiceManager.Resolve<ErrorLogger>();

    public static void OfferRetry(Goal goal)
    {
        if (ServiceManager.Resolve<PlatformService>().IsTokenUnknown)
            OfferNewAccount(goal);
        else
            Tell(goal.DisplayError, () => goal.Retry());
    }

    /// <summary>After a failed goal the game can only start over. A task that has told the player why is let be.</summary>
    public static void OfferRestart()
    {
        if (!UIMgr.Current.IsPanelOpen<ErrorPanel>())
            Tell(null, ServiceManager.OnTeardown);
    }

    /// <summary>Without buttons: a restart keeps the configuration, and would end here again.</summary>
    public static void ReportBadConfiguration()
    {
        Tell(new GoalError(null, LanguageManager.Get("ErrorConfigurationText")), onConfirm: ReportBadConfiguration);
        ErrorPanel.instance.HideButtons();
    }

    /// <summary>There is no way past this one: it is still there when the player comes back from the store.</summary>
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

    /// <summary>
    /// The server's data was deleted, or it is another server. Only the player can know whether the old one will be back,
    /// so the main button and the back key just try again.
    /// </summary>
    private static void OfferNewAccount(Goal goal) => ErrorPanel.instance.OnError(
        LanguageManager.Get("ErrorUnknownAccount"),
        LanguageManager.Get("ErrorUnknownAccountText"),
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
