using Game.Serialization;

namespace Game.Idle;

// Leaving and coming back. Nothing runs meanwhile: on return the timers catch up, and what that earns is the time away.
public sealed partial class TickworkService
{
    private static readonly TimeSpan AroundBoostEnd = TimeSpan.FromMilliseconds(10);
    private static readonly TimeSpan ShortestSleep = TimeSpan.FromMinutes(1);

    private Timestamp? _suspendTime;

    /// <summary>
    /// Whether the player is being asked to have the earnings of an absence multiplied. If the game is killed before the answer,
    /// the next start asks again.
    /// </summary>
    public bool IsOfferingReentryBoost
    {
        get;
        set
        {
            field = value;
            if (value)
                _presence.Write(null);
        }
    }

    internal TimeSpan PatienceOnQuit { get; set; } = TimeSpan.FromSeconds(1);

    public void HandleSuspend()
    {
        ForcedIdleGoal.SaveLastPlayedPreference(onQuit: false);
        EndPresence();
        _screenTimeTracker?.OnSuspend();
        _localNotificationManager?.OnSuspend();
        _suspendTime = Timestamp.FromOffset(0);
        ControllerQueue?.SendSoon();
    }

    /// <param name="wasRealResume">The player has really been away, and is welcomed if anything was earned.</param>
    /// <param name="force">The player is welcomed in any case.</param>
    public void HandleResume(bool wasRealResume, bool force)
    {
        Log.Warning("HandleResume");
        _screenTimeTracker?.OnResume();
        if (!HasContent)
            return;

        _localNotificationManager?.OnResume();
        ForcedIdleGoal.UpdateTimeAwayAction(_actionManager);
        var earnings = EvaluateTimeAway(out var didFlush, _suspendTime);
        if (force || (wasRealResume && earnings.HasEarnings))
            Presenter.WelcomeBack(earnings, flushIdle: !didFlush);
    }

    /// <summary>
    /// The program ends. Call it while the services are still there: it sends what is unsent, for a second at most.
    /// </summary>
    public void HandleQuit()
    {
        ForcedIdleGoal.SaveLastPlayedPreference(onQuit: true);
        EndPresence();
        _screenTimeTracker?.OnSuspend();
        ControllerQueue?.SendBeforeQuitting(PatienceOnQuit);
    }

    /// <summary>Runs the timers up to the present.</summary>
    /// <param name="didFlush">A boost ended on the way, which has put the collections in line for sending.</param>
    /// <param name="lastCollect">When the player left; without it, when a generator last collected.</param>
    public EarningsWhileAway EvaluateTimeAway(out bool didFlush, Timestamp? lastCollect)
    {
        var detector = new EarnedWhileAwayDetector(ServerContent, lastCollect);
        didFlush = SettleEndedBoost();
        _timerService.ReturnToNormal();
        return detector.Calculate();
    }

    /// <summary>
    /// Does what a run that was cut short has left undone: notes when the player left, and runs the timers up to then. What that
    /// earns is no news to the player, though the server may not have heard of it for hours.
    /// </summary>
    /// <returns>When the time away began; null if the last collection tells that.</returns>
    private Timestamp? SettleLastRun((DateTime Time, long OperationId)? lastNote)
    {
        if (lastNote is not var (time, operationId))
            return null;

        ForcedIdleGoal.SetLastPlayed(time + PresenceNote.Interval);
        if (operationId != ServerContent.id || time <= _timerService.now)
            return null;

        SettleEndedBoost(by: time);
        _timerService.EvaluateAt(time);
        return Timestamp.FromDateTime(time);
    }

    /// <summary>The player leaves in order. While the game still loads, the note is that of an earlier run.</summary>
    private void EndPresence()
    {
        if (HasContent)
            _presence.Remove();
    }

    /// <summary>A computer that has slept wakes with hours between two frames, and without a word of it.</summary>
    private void NoticeSleep()
    {
        if (!HasContent || Time.UtcNow - _timerService.now < ShortestSleep)
            return;

        ForcedIdleGoal.SaveLastPlayedPreference(onQuit: false, leftAt: _timerService.now);
        _suspendTime = Timestamp.FromDateTime(_timerService.now);
        HandleResume(wasRealResume: true, force: false);
    }

    /// <summary>
    /// A timer pays all its cycles at the payout of the moment, so the time up to a boost's end is paid by itself.
    /// </summary>
    /// <param name="by">Leaves a boost alone that ended later than this.</param>
    private bool SettleEndedBoost(DateTime? by = null)
    {
        if (_timedBoost is not { canBeApplied: true, boostAd.endAt: { IsComplete: true } end } || end.ToUtcDateTime() > by)
            return false;

        _timerService.EvaluateAt(end.ToUtcDateTime() - AroundBoostEnd);
        _timerService.EvaluateAt(end.ToUtcDateTime() + AroundBoostEnd);
        return true;
    }
}
