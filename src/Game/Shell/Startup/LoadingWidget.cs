using System.Collections;
using Engine.Drawing;
using Game.Bundles;
using Game.Online.Platform;
using Game.Ui;

namespace Game.Shell;

/// <summary>
/// The ring that comes up when the interface stays locked, and fills with what is downloaded meanwhile. When the backend does not
/// answer, it says so.
/// </summary>
public sealed class LoadingWidget : UIPanel
{
    private const float SecondsBeforeOpening = 1.15f;
    private const float SecondsPerStep = 0.05f;

    /// <summary>The ring pulses between these.</summary>
    [Authored] public Color fillColor1, fillColor2;

    [Authored(Required = true)] private Graphic _spinnerGraphic = null!;
    [Authored(Required = true)] private Text _percentageText = null!;

    private Material? _spinnerMaterial;
    private DownloadProgressTracker? _tracker;

    private Material Ring => _spinnerMaterial ??= _spinnerGraphic.Material = _spinnerGraphic.Material!.Copy();

    public override void OnStandaloneRun() => Show(progress: 0.64f, isDownloading: true);

    protected override void OnCreated()
    {
        base.OnCreated();

        // It hides the spinner, whichever of the two has loaded first.
        canvas!.SortOrder++;
    }

    protected override void OnEnabled() => WhileEnabled.OnUILockedChanged(OnUILocked);

    protected override void OnDisabled() => StopTracking();

    protected override void OnOpen()
    {
        if (_tracker is not null)
            StartRoutine(AnimateProgress(_tracker));
    }

    private void OnUILocked(bool locked)
    {
        StopTracking();

        // Not the event's word: an earlier listener may have unlocked again since it was raised.
        if (!uiMgr.IsAnyUILocked)
        {
            Close();
            return;
        }

        _tracker = new DownloadProgressTracker(ServiceManager.Resolve<AssetBundleManager>());
        StartRoutine(OpenAfterDelay());
    }

    private void StopTracking()
    {
        _tracker?.Dispose();
        _tracker = null;
        StopAllRoutines();
    }

    private IEnumerator OpenAfterDelay()
    {
        yield return Yielders.Seconds(SecondsBeforeOpening);
        Open();
    }

    private IEnumerator AnimateProgress(DownloadProgressTracker tracker)
    {
        var shown = (Progress: -1f, IsLate: false);
        while (true)
        {
            tracker.Tick();
            var isLate = Delivery.IsAnyLate || Time.Clock is ServerClock { StandsStill: true };
            if (shown != (tracker.Progress, isLate))
                Show(tracker.Progress, tracker.TotalFiles > 0, isLate);
            shown = (tracker.Progress, isLate);
            Ring.SetColor("_FillColor", Color.Lerp(fillColor1, fillColor2, (float)Math.Sin(2 * Time.SinceStart) * 0.5f + 0.5f));
            yield return Yielders.Seconds(SecondsPerStep);
        }
    }

    private void Show(float progress, bool isDownloading, bool isLate = false)
    {
        Ring.SetFloat("_FillPercent", progress);
        Ring.SetFloat("_TrailPercent", progress);
        _percentageText.Value = isLate ? LanguageManager.Get("NoAnswerYet")
            : isDownloading ? LanguageManager.Get("LoadingPercent", progress)
            : LanguageManager.Get("Loading");
    }
}
