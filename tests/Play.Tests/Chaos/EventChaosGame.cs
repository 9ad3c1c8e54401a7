using Backend;
using Engine;
using Engine.Platform;
using Game.Framework;
using Game.Live;
using Game.Online.GameServer;
using Varrow.Tools.Climb;

namespace Play.Tests.Chaos;

/// <summary>
/// A player who takes part in every event for weeks, on a computer where everything goes wrong. They leave the main operation
/// alone, so whatever they own in the end that outlasts an event has been a prize.
/// </summary>
internal sealed class EventChaosGame : ScreenlessGame
{
    private const double Hour = 3600;

    private readonly Random _dice;
    private readonly Saboteur _saboteur;
    private readonly EventPlayer _player;
    private bool _isPlaying;
    private bool _isDialogExpected;
    private int _framesToLive = int.MaxValue;

    public EventChaosGame(int seed) : base(ContentFolder.Shipped, seed)
    {
        _dice = new Random(seed);
        _saboteur = new Saboteur(Server.PlatformAddress, ledger: null, () => GameTime, new Random(_dice.Next()), Note)
        {
            OnTooLateForEvent = () => _isDialogExpected = true,
        };
        _player = new EventPlayer(this);
        Server.BeginNewPlayers(HeadStart);
    }

    public List<Mishap> Mishaps { get; } = [];

    /// <summary>The score and rank with which each event was offered for its claim, by its id.</summary>
    public Dictionary<string, (double Score, long Rank)> Results { get; } = [];

    protected override string GameServerAddress => $"{_saboteur.Address}/game/";

    private static HeadStart HeadStart => new("glasshouse") { Events = HeadStartEvents.All };

    /// <summary>Plays until so many events are over, and ends with a clean start after the last claim.</summary>
    public void Play(int events)
    {
        while (Results.Count < events || !_isPlaying || _player.Events.HasDoneEvent)
        {
            try
            {
                TakeTurn();
            }
            catch (InterruptedException interruption)
            {
                Assert.True(_isDialogExpected, $"A dialog came out of the blue: {interruption.Message}");
                _isPlaying = false;
            }
        }

        _saboteur.Malice = 0;
        _framesToLive = int.MaxValue;
        Start();
    }

    public override void Dispose()
    {
        base.Dispose();
        _saboteur.Dispose();
    }

    protected override void Frame(double seconds)
    {
        if (--_framesToLive == 0)
            Kill();

        base.Frame(seconds);
        _saboteur.ThrowFinding();
        Assert.DoesNotContain(Host.Logged, entry => entry.Exception is not null || entry.Message.Contains("reldiff"));
        Host.Logged.Clear();
    }

    private void Note(Mishap mishap)
    {
        Mishaps.Add(mishap);
        _isDialogExpected |= !mishap.IsUnnoticed;
    }

    private void TakeTurn()
    {
        if (!_isPlaying)
        {
            _isDialogExpected = false;
            Start();
            Await(() => _player.Events.GetState() != EventState.None);
            _isPlaying = true;
        }

        if (_player.Events.DoneEvent is not null && !_player.IsInside)
            NoteResult();
        else if (_player.IsInside && _player.Events.GetState() == EventState.MainPhase)
            Surprise();

        // A claim that became due during this turn waits for the next, in which its result is noted first.
        Await(() => _player.Events.GetState() != EventState.None);
        if (_player.IsInside || _player.Events.DoneEvent is not { } done || Results.ContainsKey(done.id))
            _player.TakeTurn();
    }

    private void NoteResult()
    {
        if (_player.Events.HasDonePseudoEvent)
        {
            var isAnswered = false;
            NetMsg.Post("pseudo_event/update_score").OnSuccess(_ => isAnswered = true).OnError(ErrorLogger.HandleError).Send();
            Await(() => isAnswered);
        }

        // The client's countdown can end a few milliseconds before the server's, and the answer has then started it again.
        if (_player.Events.DoneEvent is not { } done)
            return;

        // The first claim of each event is cut short, before or after it has arrived.
        if (Results.TryAdd(done.id, (done.score, done.rank)))
            _framesToLive = 1 + _dice.Next(3);
        Assert.Equal(Results[done.id], (done.score, done.rank));
    }

    private void Surprise()
    {
        switch (_dice.Next(100))
        {
            case < 3:
                _player.GoHome();
                break;
            case < 5:
                _framesToLive = 1 + _dice.Next(6);
                break;
            case < 8:
                StayAway(_dice.NextDouble() * 40 * Hour);
                Watch(2);
                break;
            case 8:
                // To the last seconds, so that the end comes in the middle of things.
                StayAway(Math.Max(1, _player.Events.RunningEvent!.endTime.SecondsFromNow() - 5 * _dice.NextDouble()));
                break;
        }
    }

    private void Kill()
    {
        var hasArrived = _dice.Next(2) == 0;
        if (hasArrived)
            Runtime.Work.Finish(Timeout.InfiniteTimeSpan);
        Note(hasArrived ? Mishap.ClientKilledAfterItsBatchArrived : Mishap.ClientKilledBeforeItsBatchArrives);
        KillClient();
        if (_dice.Next(3) == 0)
        {
            Note(Mishap.BackendKilled);
            StopBackend();
            StartBackend();
        }

        throw new InterruptedException("The client was killed.");
    }
}
