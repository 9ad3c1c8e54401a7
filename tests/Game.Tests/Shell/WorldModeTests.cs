using Game.Shell;
using static Game.Shell.GameService;

namespace Game.Tests.Shell;

public sealed class WorldModeTests : TestGame
{
    [Fact]
    public void Only_a_change_of_the_world_mode_is_announced()
    {
        var service = new GameService();
        List<WorldMode> heard = [];
        service.OnWorldModeChanged += _ => heard.Add(service.CurrentWorldMode);
        foreach (var mode in new[] { WorldMode.Idle, WorldMode.PlotPoint, WorldMode.PlotPoint, WorldMode.Idle })
            service.CurrentWorldMode = mode;

        Assert.Equal([WorldMode.PlotPoint, WorldMode.Idle], heard);
    }
}
