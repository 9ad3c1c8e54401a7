using System.Collections;
using System.Globalization;
using Engine.Animation;
using Engine.Particles;
using Engine.Tweening;
using Game.Analytics;
using Game.Audio;
using Game.Idle;
using Game.IdleScreen;
using Game.Online.Platform;
using Game.Ui;

namespace Game.Live;

// Passing a threshold: the bar fills, the prize swells, and the story goes on at the next quiet moment.
public sealed partial class EventProgressDisplay
{
    private const float PulseScale = 2;
    private const float PulseSeconds = 0.5f;
    private const float PlotPointPollSeconds = 0.5f;

    [Authored] public SoundFX? tierSound;
    [Authored] public ParticleEmitter? tierParticles;

    private Sequence? _tierAnimation;

    /// <summary>The number of thresholds whose scenes have been played, or wait for their turn.</summary>
    private int _thresholdsTold;

    private void TellStory(EventThresholdProgress progress)
    {
        if (IsRunning && _thresholdsTold < progress.NextTier)
            StartRoutine(PlayPlotPointWhenIdle(progress.NextTier, progress.AtEnd));
    }

    /// <summary>A night away passes several thresholds at once. Their scenes play one after the other.</summary>
    private IEnumerator PlayPlotPointWhenIdle(int thresholdsReached, bool atEnd)
    {
        var idlePanel = UIMgr.Current.FindPanelIfExists<IdlePanel>();
        do
            yield return Yielders.Seconds(PlotPointPollSeconds);
        while (!IdlePanel.IsTopmostAndInteractable || idlePanel is { IsProbablyAnimating: true });

        while (_thresholdsTold < thresholdsReached)
            PlotPointService.Current.PlayEventPlotPoint(++_thresholdsTold, atEnd, null);
    }

    private void BeginTierChange(EventThresholdProgress progress)
    {
        Tween.StopAll(progressSlider);
        var fillSeconds = 1 - progressSlider.Value;
        _tierAnimation = new Sequence().For(this)
            .Then(progressSlider.SlideTo(1, fillSeconds))
            .Call(Celebrate)
            .Then(rewardTransform.ScaleTo(new Vector2(PulseScale), PulseSeconds).Eased(Ease.OutQuad))
            .Then(rewardTransform.ScaleTo(Vector2.One, PulseSeconds).Eased(Ease.InQuad))
            .Call(() => CompleteTierChange(progress));
        _progressTicker?.AnimateTo(progress.CurrentAmount, fillSeconds);

        // Automated earnings are sent only along with something else, and the server should learn of this threshold.
        IdleControllerQueue.Current.TryFlush();
        for (var tier = progress.LastTier; tier < progress.NextTier; tier++)
        {
            if (progress.Event.scoreRewards[tier].obtain is [var prize, ..])
                EventBuilder.EventThresholdReached(tier, prize).Track();
        }
    }

    private void Celebrate()
    {
        tierSound?.PlayOnce();
        tierParticles?.Play();
    }

    private void CompleteTierChange(EventThresholdProgress progress)
    {
        _tierAnimation = null;
        _previousProgress = ForceRefresh;
        StopAllRoutines();
        TellStory(progress);
        ShowTier(progress, fill: 0);

        var reached = progress.NextTier.ToString(CultureInfo.InvariantCulture);
        ServiceManager.Resolve<PlatformService>().Stats
            .SetStats("private", new Dictionary<string, string> { [EventThresholdProgress.CompletedStat] = reached });
    }
}
