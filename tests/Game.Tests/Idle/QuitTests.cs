using Engine.Hosting;

namespace Game.Tests.Idle;

public sealed class QuitTests : IDisposable
{
    private readonly HeadlessOptions _computer = new()
    {
        UserFolder = Directory.CreateTempSubdirectory("quit-").FullName,
        Clock = new ManualClock(new DateTimeOffset(2026, 6, 1, 20, 0, 0, TimeSpan.Zero)),
    };

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_last_commands_before_quitting_are_kept(bool withRequestUnderWay)
    {
        using (var game = new KioskGame(_computer))
        {
            game.MothJar.Buy();
            if (withRequestUnderWay)
                game.Stage.ClaimGoal(game.Stage.activeGoals[0]!);
            game.MothJar.IncrementGeneratorUnit(1);

            // The usual second is real time, and may be too short on a busy machine.
            game.Simulation.PatienceOnQuit = TimeSpan.FromMinutes(1);
            game.Quit();
        }

        using var next = new KioskGame(_computer);
        Assert.Equal((68, 2), (next.Money, next.MothJar.generatorSavedData.generatorUnit));
        Assert.Equal(withRequestUnderWay ? 1 : 0, next.Operation.GetNumberOfCompletedGoals());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Production_is_neither_lost_nor_doubled_by_a_quit_or_a_crash(bool crashes)
    {
        double before, perSecond;
        using (var game = new KioskGame(_computer))
        {
            game.AutomateMothJar();
            (before, perSecond) = (game.Money, game.MothJar.payoutCurrencyPerSecond);
            game.Play(100);
            if (!crashes)
                game.Quit();
        }

        _computer.Clock!.Advance(TimeSpan.FromSeconds(900));
        using var next = new KioskGame(_computer);
        next.Sync();
        Assert.Equal(1000, (next.Operation.ServerCurrencyAmount - before) / perSecond, tolerance: 10);
    }

    public void Dispose() => Directory.Delete(_computer.UserFolder!, recursive: true);
}
