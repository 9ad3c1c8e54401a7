/*
 * Reports the course of the start-up to analytics. RegisterStartupAnalytics subscribes to the goal
 * manager before the goals run, and its handlers build each event from the goal and, for steps and
 * the finish, the time elapsed. Progress is tracked without immediate sending, while retries and
 * failures go out at once. The tracker is looked up at each use, so the platform service must be
 * registered by then.
 */
using Game.Analytics;
using Game.Bundles;
using Game.Framework.Utility;
using Game.Online.Platform;

namespace Game.Shell;

public abstract partial class QZApp
{
    // A start-up that begins within this time is taken for the process's first, and counts from the start of the process.
    private const double ColdStartSeconds = 7;

    private static AnalyticsTracker Analytics => ServiceManager.Resolve<PlatformService>().Analytics;

    private static void RegisterStartupAnalytics(GoalManager goals)
    {
        // A start-up begun at 3 s gets 0, so its times include those 3 s; one begun at 60 s gets
        // 60 and counts from there.
        var startTime = Time.RealSinceStart < ColdStartSeconds ? 0 : Time.RealSinceStart;
        goals.OnGoalComplete += goal =>
            Analytics.TrackEvent(StartupEvents.GoalComplete(goal, Elapsed()), sendImmediately: false);
        goals.OnGoalRetry += goal => Panic(goal, retry: true);
        goals.OnGoalFailed += goal => Panic(goal, retry: false);
        goals.OnFinished += succeeded =>
        {
            if (!succeeded)
                return;

            Analytics.TrackEvent(StartupEvents.StartupComplete(Elapsed()), sendImmediately: false);
            // Ends the batch settings made by TaskWaitForPlatform. The completion event is tracked
            // first, so that the flush can take it along.
            Analytics.RevertBatchSettings(flush: true);
        };

        float Elapsed() => (float)(Time.RealSinceStart - startTime);

        // Sent at once, because a player stuck on an error may quit before a batch is due.
        static void Panic(Goal goal, bool retry) =>
            Analytics.TrackEvent(new LoginPanicEvent(goal.Name, goal.LastError, retry), sendImmediately: true);
    }

    /// <summary>The analytics events that tell how long the start-up takes.</summary>
    public static class StartupEvents
    {
        public static CoreEvent GoalComplete(Goal goal, float secondsFromStart) =>
            new("startup", "step_complete", new Dictionary<string, object?>
            {
                ["seconds_from_start"] = secondsFromStart,
                ["goal_name"] = goal.Name,
                ["goal_index"] = goal.Index,
                ["goal_duration"] = goal.Duration,
                ["client_version"] = BuildVersion.ClientVersion,
                ["platform"] = AssetBundleManager.GetPlatformFolderForAssetBundles(),
            });

        public static CoreEvent StartupComplete(float secondsFromStart) =>
            new("startup", "startup_complete", new Dictionary<string, object?>
            {
                ["seconds_from_start"] = secondsFromStart,
                ["client_version"] = BuildVersion.ClientVersion,
                ["platform"] = AssetBundleManager.GetPlatformFolderForAssetBundles(),
                ["pn_opt_in"] = NotificationStatusTracker.AreNotificationsEnabled(),
            });
    }
}
