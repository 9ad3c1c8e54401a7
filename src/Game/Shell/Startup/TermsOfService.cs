/*
 * Gates start-up on acceptance of the terms and starts attribution. AcceptTask either runs its
 * local Accept at once, when the preference is already above zero, or hands it to LegalPopupPanel
 * and waits on the task. Both paths end in the same Accept, so the session event and attribution
 * start also run on launches where nothing is asked.
 */
using System.Collections;
using Game.Analytics;
using Game.Framework.Utility;
using Game.Online.Platform;

namespace Game.Shell;

/// <summary>The terms, which a player accepts once for each computer and account. Attribution begins only after that.</summary>
public static class TermsOfService
{
    public const string PrefKey = "accepted_tos";

    public static bool HasAccepted => Runtime.Preferences.GetInt(PrefKey) > 0;

    public static void MarkAccepted() => Runtime.Preferences.SetInt(PrefKey, 1);

    public static void Reset() => Runtime.Preferences.Delete(PrefKey);

    public static void TrackSessisonStart()
    {
        // Without an attribution service there is nothing to tell, so the user id is not looked up
        // either.
        if (ServiceManager.Find<AttributionService>() is not { } attribution)
            return;

        attribution.SetQZID(ServiceManager.Resolve<PlatformService>().User.id);
        attribution.TrackEvent("session_start", null);
    }

    /// <summary>Holds the start-up for as long as the terms are not accepted.</summary>
    public static IEnumerator AcceptTask(Task task)
    {
        if (HasAccepted)
            Accept();
        else
            LegalPopupPanel.OpenWith(Accept).Else(() => task.Retry("The terms cannot be shown."));
        yield return task.WaitForComplete();

        void Accept()
        {
            // The task succeeds last, because that is what lets the waiting routine go on.
            TrackSessisonStart();
            MarkAccepted();
            Guard.Raise(StartAttribution);
            task.Success();
        }
    }

    private static void StartAttribution() => ServiceManager.Resolve<CoroutineService>()
        .StartNew("InitializeIOSSingularSDK", ServiceManager.Resolve<SingularAttributionService>().FullyInitialize());
}
