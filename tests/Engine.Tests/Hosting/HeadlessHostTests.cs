/*
 * Tests that results of background work arrive in the order in which the work was started.
 */
namespace Engine.Tests.Hosting;

public sealed class HeadlessHostTests : EngineTest
{
    [Fact]
    public void Background_work_runs_in_order_and_takes_no_game_time()
    {
        var order = new List<(int Job, int Frame)>();
        // The second job is ready first, but must wait for the slower one, and both arrive within
        // frame 1.
        foreach (var delay in new[] { 40, 0 })
            Runtime.Work.Run(stop => Task.Delay(delay, stop).ContinueWith(_ => delay), job => order.Add((job, Time.Frame)));
        Host.Step();
        Assert.Equal([(40, 1), (0, 1)], order);
    }
}
