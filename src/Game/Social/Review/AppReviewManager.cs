using System.Collections;
using Game.DevConsole;
using Game.Online.GameServer.Tutorial;
using Game.Online.Platform;

namespace Game.Social;

/// <summary>Asks the player for a review: through the store if it can, else with the game's own panel.</summary>
public static class AppReviewManager
{
    /// <summary>The preference that is 1 once the player has chosen to rate.</summary>
    public const string RatingAgreedKey = "RatingAgreed";

    /// <summary>A routine. It calls back once: after the store's flow, or when the player has answered the panel.</summary>
    public static IEnumerator LaunchInAppReview(Action? callback)
    {
        var console = VexorConsole.Current;
        var store = ServiceManager.Resolve<IStoreReview>();
        ErrorCode? failure = null;
        object? reviewInfo = null;

        console.Log("The store is asked for a review.");
        yield return store.RequestReviewInfo().Then(info => reviewInfo = info).Error(error => failure = error);
        if (reviewInfo is not null)
        {
            console.Log("The store's review flow is launched.");
            yield return store.LaunchReviewFlow(reviewInfo).Error(error => failure = error);
            console.Log("Finished review trigger flow...");
        }

        if (failure is null)
        {
            callback?.Invoke();
            yield break;
        }

        console.Log($"[In-App Review Preloader] {failure.Error}");
        OpenReviewPromptPanel(callback);
    }

    /// <summary>Opens the game's own panel, with the running tutorial as its reason.</summary>
    public static void OpenReviewPromptPanel(Action? callback)
    {
        var tutorial = ServiceManager.Find<TutorialManager>()?.StateMachineManager.ActiveStateMachine;
        ReviewPromptPanel.OpenWith(tutorial?.Symbol, callback);
    }

    public static void OpenStoreReview()
    {
        Runtime.Preferences.SetInt(RatingAgreedKey, 1);
        TownPages.Open(GetRatingUrl());
    }

    /// <summary>The game's page in its store, or the backend's page of thanks where there is none.</summary>
    public static string GetRatingUrl() => AppStoreUtility.HasGamePageId() ? AppStoreUtility.GetUrl() : "/town/thanks";

    public static void ClearStoreReviewPlayerPref() => Runtime.Preferences.Delete(RatingAgreedKey);
}
