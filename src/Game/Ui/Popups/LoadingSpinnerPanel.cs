using System.Collections;

namespace Game.Ui;

/// <summary>Shows a spinner while the interface is locked, unless the lock is too brief to be noticed.</summary>
public sealed class LoadingSpinnerPanel : UIPanel
{
    private const float PatienceInSeconds = 0.25f;

    [Authored(Required = true)] public LoadingSpinnerView spinner = null!;

    protected override void OnEnabled() => WhileEnabled.OnUILockedChanged(OnUILocked);

    protected override void OnOpen() => spinner.Play(showText: false, showImg: true, null);

    protected override void OnClose() => spinner.Stop();

    private void OnUILocked(bool locked)
    {
        StopAllRoutines();

        // Not the event's word: an earlier listener may have locked or unlocked again since it was raised.
        if (uiMgr.IsAnyUILocked)
            StartRoutine(OpenAfterDelay());
        else
            Close();
    }

    private IEnumerator OpenAfterDelay()
    {
        yield return Yielders.Seconds(PatienceInSeconds);
        Open();
    }
}
