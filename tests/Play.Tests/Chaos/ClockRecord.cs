namespace Play.Tests.Chaos;

/// <summary>What has been done to the computer's clock. All times are seconds.</summary>
internal sealed class ClockRecord
{
    private double _latestSetBackFrom;

    public double SetBackSinceLogIn { get; private set; }

    public double SetBackInAll { get; private set; }

    /// <summary>At a log-in after the clock has caught up, the backend may skip the time up to where it was set back.</summary>
    public double MayBeSkippedUntil { get; private set; }

    public void SetBack(double seconds, double from)
    {
        SetBackSinceLogIn += seconds;
        SetBackInAll += seconds;
        _latestSetBackFrom = Math.Max(_latestSetBackFrom, from);
    }

    public void LogIn(double now)
    {
        SetBackSinceLogIn = 0;
        MayBeSkippedUntil = Math.Min(_latestSetBackFrom, now);
    }
}
