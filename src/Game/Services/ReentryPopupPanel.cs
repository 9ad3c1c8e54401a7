using Engine;
using Game.Idle;
using Game.Ui;

namespace Game.Services;

/// <summary>Stand-in: welcomes the player back. It says so in the log, offers no boost, and is closed at once.</summary>
public sealed class ReentryPopupPanel : UnfinishedPanel
{
    public static void OpenWith(EarningsWhileAway earnings, bool flushIdle)
    {
        Log.Info($"Welcome back: {Util.ToIdleCurrencyString(earnings.totalEarnings)} in {earnings.secondsAway:F0} s");
        if (flushIdle)
            IdleControllerQueue.Current.TryFlush();
    }
}
