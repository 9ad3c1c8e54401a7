using Backend;
using Engine.Hosting;
using Game.Online.Platform;

namespace Game.Tests.Idle;

/// <summary>A player whose backend runs on another computer. The dates of the two differ, and jump.</summary>
public sealed class ServerClockTests
{
    private static readonly TimeSpan Hour = TimeSpan.FromHours(1), Night = 8 * Hour, Year = 365 * 24 * Hour;

    public static TheoryData<TimeSpan> Differences => [TimeSpan.Zero, Hour, -Hour, 10 * Year, -10 * Year];

    [Theory]
    [MemberData(nameof(Differences))]
    public void A_night_is_paid_whatever_the_dates_say(TimeSpan serverAhead)
    {
        using var game = new DistantGame(serverAhead);

        game.AssertPaid(Night, () => game.StayAway(Night.TotalSeconds));
        game.AssertPaid(Night, () => game.Host.Clock.Sleep(Night));
        game.AssertPaid(Night, () =>
        {
            game.Host.Clock.Advance(Night);
            game.Restart();
        });
    }

    [Theory]
    [MemberData(nameof(Differences))]
    public void A_date_that_is_set_on_the_players_computer_changes_nothing(TimeSpan change)
    {
        using var game = new DistantGame();

        game.AssertPaid(default, () => game.Host.Clock.Shift(change));
        game.AssertPaid(default, game.Restart);
    }

    /// <summary>This one does not tell its uptime, so what its date gains counts as time away.</summary>
    [Fact]
    public void The_client_goes_along_when_the_backends_time_jumps()
    {
        const double UntilTheNextHeartbeat = 35;
        using var game = new DistantGame();

        game.AssertPaid(default, () => game.Server.Shift(-Hour), UntilTheNextHeartbeat);
        game.AssertPaid(Night, () => game.Server.Shift(Hour + Night), UntilTheNextHeartbeat);
        game.AssertPaid(default, game.Restart);
    }

    [Fact]
    public void An_hour_without_a_connection_is_paid_when_it_returns()
    {
        using var game = new DistantGame();

        game.AssertPaid(Hour, () => game.LoseConnection(Hour));
    }

    /// <summary>As a virtual machine does that is paused. What the client has earned meanwhile must not be refused.</summary>
    [Fact]
    public void The_client_waits_for_a_backend_that_has_stood_still()
    {
        using var game = new DistantGame();

        game.Server.StandStill(Hour, () => game.LoseConnection(Hour));
        game.Play(600);
        game.AssertPaid(default, () => { });
    }

    private sealed class DistantGame : KioskGame
    {
        public DistantGame(TimeSpan serverAhead = default) : this(new ManualClock(), serverAhead)
        {
        }

        private DistantGame(ManualClock clock, TimeSpan serverAhead) : this(clock, new DistantComputer(clock, serverAhead))
        {
        }

        private DistantGame(ManualClock clock, DistantComputer server)
            : base(new HeadlessOptions { Clock = clock, GameClock = new ServerClock(new GameClock(clock)) }, server)
        {
            Server = server;
            AutomateMothJar();
        }

        public new DistantComputer Server { get; }

        /// <summary>Asserts that this time is paid, and the seconds for which the game is watched afterwards.</summary>
        public void AssertPaid(TimeSpan time, Action happening, double watched = 10)
        {
            Sync();
            var before = Operation.ServerCurrencyAmount;
            happening();
            Play(watched);
            Sync();

            var paid = (Operation.ServerCurrencyAmount - before) / MothJar.payoutCurrencyPerSecond;
            Assert.Equal(time.TotalSeconds, paid - watched, tolerance: 5);
            Assert.Empty(Dialogs);
        }

        public void LoseConnection(TimeSpan time)
        {
            StopBackend();
            Play(time.TotalSeconds);
            StartBackend();
            Assert.NotEmpty(TakeErrors());
        }
    }

    /// <summary>The backend's computer, which stays on while the player's sleeps.</summary>
    private sealed class DistantComputer(ManualClock near, TimeSpan ahead) : TimeProvider
    {
        private readonly DateTimeOffset _start = near.GetUtcNow();
        private TimeSpan _stoodStill;
        private long? _standsAt;

        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override long GetTimestamp() => _standsAt ?? near.GetTimestamp() + (near.Asleep - _stoodStill).Ticks;

        public override DateTimeOffset GetUtcNow() => _start + ahead + new TimeSpan(GetTimestamp());

        public void Shift(TimeSpan by) => ahead += by;

        public void StandStill(TimeSpan time, Action meanwhile)
        {
            _standsAt = GetTimestamp();
            meanwhile();
            _standsAt = null;
            _stoodStill += time;
        }
    }
}
