using Engine.Hosting;

namespace Tests.Shared;

/// <summary>For a host that does not wait for other threads: game time then says nothing of how far they have come.</summary>
public static class RealTime
{
    /// <summary>Far more than a busy machine needs. It only keeps a broken test from hanging.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    public static void RepeatUntil(Func<bool> condition, Action frame)
    {
        Assert.True(SpinWait.SpinUntil(IsTrueAfterAFrame, Patience), $"Still waiting after {Patience} of real time.");

        bool IsTrueAfterAFrame()
        {
            frame();
            return condition();
        }
    }

    public static void RunInRealTimeUntil(this HeadlessHost host, Func<bool> condition, double step = HeadlessHost.FrameTime) =>
        RepeatUntil(condition, () => host.Step(step));
}
