using System.Collections;
using Engine.Drawing;
using Game.Bundles;

namespace Game.Tutorial;

/// <summary>An overlay for developers that shows the active tutorial and the queue of commands.</summary>
public sealed class TutorialDebugDisplay : Component
{
    [Authored(Required = true)] public CanvasGroup tutorialQueueGroup = null!;
    [Authored(Required = true)] public Text tutorialQueueInfo = null!;

    private static TutorialDebugDisplay? Existing => Runtime.Scenes.FindAll<TutorialDebugDisplay>().FirstOrDefault();

    /// <summary>Shows or hides the overlay. The first call loads it.</summary>
    /// <returns>Whether it is shown now.</returns>
    public static bool ToggleTutorialQueueInfo()
    {
        if (Existing?.tutorialQueueGroup is { } group)
        {
            group.Alpha = group.Alpha == 0 ? 1 : 0;
            return group.Alpha == 1;
        }

        var bundles = ServiceManager.Resolve<AssetBundleManager>();
        bundles.StartRoutine(Load(bundles));
        return true;
    }

    protected override void OnFrame()
    {
        if (tutorialQueueGroup.Alpha == 1 && TutorialManager.IfRegistered is { } tutorials)
            tutorialQueueInfo.Value = tutorials.QueueInfo is { Length: > 0 } info ? info : "No Tutorials Currently Running";
    }

    private static IEnumerator Load(AssetBundleManager bundles)
    {
        var load = bundles.LoadAssetAsync("ui_debug_display", nameof(TutorialDebugDisplay));
        yield return load;
        if (Existing is null)
            (load?.GetAsset() as Template)?.Instantiate();
    }
}
