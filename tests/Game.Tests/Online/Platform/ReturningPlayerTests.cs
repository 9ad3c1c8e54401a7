/*
 * Runs the complete start twice on one device folder, to show that a player is recognised even if
 * the backend is down at first. The first game creates the account and is disposed before the
 * second starts, which then has only the files in the folder to go by.
 */
using Engine.Hosting;
using Game.Framework;
using Game.Framework.Utility;

namespace Game.Tests.Online.Platform;

/// <summary>The whole start-up, from the boot scene on.</summary>
public sealed class ReturningPlayerTests : IDisposable
{
    private readonly HeadlessOptions _device = new() { UserFolder = Directory.CreateTempSubdirectory("device-").FullName };

    /// <summary>
    /// The goal manager does not exist at every moment of a start, so this gives null instead of
    /// failing to resolve it.
    /// </summary>
    private static GoalManager? Goals => ServiceManager.Exists<GoalManager>() ? ServiceManager.Resolve<GoalManager>() : null;

    public void Dispose() => Directory.Delete(_device.UserFolder!, recursive: true);

    [Fact]
    public void The_player_is_back_after_one_retry_although_the_backend_was_late_and_has_moved()
    {
        long player;
        using (var first = new BackendGame(_device))
        {
            first.Session.Boot();
            first.FinishStart();
            player = BackendGame.Platform.User.id;
        }

        using var second = new BackendGame(_device);
        second.StopBackend();
        second.Session.Boot();
        // The start must have given up before the backend returns; otherwise it could succeed
        // without the player's retry.
        second.Host.RunUntil(() => second.Host.Errors.Any(error => error.Message.StartsWith("LOGIN PANIC (retry)")));
        second.Host.Run(seconds: 1);
        second.TakeErrors();

        second.StartBackend();
        Assert.True(Goals!.CurrentGoal!.Retry());
        second.FinishStart();
        // The check for a positive id keeps two failed sign-ins, both with id 0, from passing as
        // the same player.
        Assert.Equal((player, true), (BackendGame.Platform.User.id, player > 0));
    }
}
