using Engine.Authoring;
using Game.Framework;
using Game.Framework.Utility;

namespace Game.Shell;

/// <summary>Stand-in: the game's application object. It runs the framework's goals.</summary>
public sealed class GameInit : QZApp
{
    [Authored(Required = true)] private StartupLoadingScreen _loadingScreen = null!;

    private static ErrorLogger Errors => ServiceManager.Resolve<ErrorLogger>();

    public override void ConfigureGoalManager(GoalManager goalManager)
    {
        goalManager.OnGoalStart += goal => _loadingScreen.SetHeader(LanguageManager.Get(goal.Name));
        goalManager.OnProgress += _loadingScreen.SetProgress;
        goalManager.OnGoalRetry += OfferRetry;
    }

    protected override void OnFirstFrame()
    {
        ServiceManager.ProvideWithDefaultContainer<ErrorLogger>(new ErrorPanel.Logger());
        Initialize(typeof(GameInit).Assembly);
        InitiateGoals();
    }

    protected override void OnVersionBelowMinimum(string minimumVersion) => Errors.DoStandardError(
        LanguageManager.Get("ErrorBelowMinimum"),
        LanguageManager.Get("ErrorBelowMinimumText", minimumVersion, BuildVersion.ClientVersion),
        onConfirm: AppStoreUtility.OpenGamePage,
        onCancel: AppStoreUtility.OpenGamePage,
        unlockUI: false);

    private static void OfferRetry(Goal goal) => Errors.DoStandardError(
        goal.DisplayError?.title ?? LanguageManager.Get("Error"),
        goal.DisplayError?.body ?? LanguageManager.Get("ErrorStartupText"),
        onConfirm: () => goal.Retry(),
        onCancel: null,
        unlockUI: false);
}
