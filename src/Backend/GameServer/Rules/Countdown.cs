namespace Backend.GameServer.Rules;

/// <summary>Waits that the client counts down, and after which it asks for something.</summary>
internal static class Countdown
{
    /// <summary>The client counts on a clock of single precision, which after some days is off by a part of a second.</summary>
    private const double EarlySeconds = 1;

    public static bool HasEnded(double end, double now) => end - now <= EarlySeconds;
}
