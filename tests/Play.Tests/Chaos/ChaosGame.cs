using System.Text.Json;
using Engine;
using Engine.Platform;
using Game.Framework;
using Game.Idle;
using Game.Live;
using Game.Online.GameServer;
using Game.Online.Platform;
using Varrow.Tools.Climb;

namespace Play.Tests.Chaos;

/// <summary>
/// A player who uses every feature, on a computer where everything goes wrong. The books are audited after every start.
/// </summary>
internal sealed class ChaosGame : ScreenlessGame
{
    private const double MeanSecondsBetweenSurprises = 45;
    private const double Minute = 60;

    private static readonly (string Symbol, int Quantity)[] Gifts =
        [("idle_content.long_dusk", 1000), ("currency.soft_currency", 25), ("material.button", 1), ("time_skip.short_nap", 1)];

    private readonly Ledger _ledger = new();
    private readonly Random _dice;
    private readonly Saboteur _saboteur;
    private readonly SensiblePlayer _climber;
    private readonly EventPlayer _racer;
    private readonly Dabbler _dabbler;
    private readonly WrongClock _clock;
    private PlatformService? _overheard;
    private bool _isPlaying;
    private bool _isDialogExpected;
    private bool _isClientDoomed;

    /// <summary>
    /// Whether the clock is set before the player does anything else. In the middle of a purchase, what was on sale might be gone
    /// by the new date.
    /// </summary>
    private bool _isClockToBeSet;

    /// <summary>False after a claim without an answer, when the next claim might be early.</summary>
    private bool _knowsTheAdTimes;

    private double _nextSurprise;
    private double _backendReturnsAt;
    private double _nextEventVisit;
    private double _eventVisitEnds;

    private double _secondsAway;

    /// <param name="seed">The computer tells its uptime if it is odd.</param>
    public ChaosGame(int seed) : base(ContentFolder.Shipped, seed, computer => WrongClock.NewGameClock(computer, TellsUptime(seed)))
    {
        _dice = new Random(seed);
        _saboteur = new Saboteur(Server.PlatformAddress, _ledger, () => GameTime, new Random(_dice.Next()), Note)
        {
            OnTooLateForEvent = () => _isDialogExpected = true,
        };
        _climber = new SensiblePlayer(this, catchesGifts: false);
        _racer = new EventPlayer(this);
        _dabbler = new Dabbler(this, _ledger, new Random(_dice.Next()));
        _clock = new WrongClock(Host.Clock, TellsUptime(seed), new Random(_dice.Next()));
    }

    public List<Mishap> Mishaps { get; } = [];

    public Ledger Ledger => _ledger;

    public string Fingerprint => _saboteur.Fingerprint;

    public string LastRequests => _saboteur.LastRequests;

    /// <summary>Minimised, closed or asleep.</summary>
    public TimeSpan Away => TimeSpan.FromSeconds(_secondsAway) + Host.Clock.Asleep;

    public TimeSpan Played => TimeSpan.FromSeconds(Now - _secondsAway);

    protected override string PlatformAddress => _saboteur.Address;

    protected override string GameServerAddress => $"{_saboteur.Address}/game/";

    private static bool TellsUptime(int seed) => seed % 2 == 1;

    private IdleControllerQueue Queue => Simulation.ControllerQueue;

    public void Play(TimeSpan time)
    {
        for (var end = Now + time.TotalSeconds; Now < end;)
            Survive(TakeTurn);
    }

    /// <summary>Minimises the window, closes the game or puts the computer to sleep, as the dice have it.</summary>
    public void Leave(TimeSpan time)
    {
        switch (_isPlaying ? _dice.Next(3) : 0)
        {
            case 0:
                if (_saboteur.IsBackendDown)
                    ReviveBackend();
                SwitchOff(() =>
                {
                    Host.Clock.Advance(time);
                    if (_dice.Next(5) > 0)
                        SetClock(Mishap.ClockSetBetweenStarts);
                });
                _isPlaying = false;
                _secondsAway += time.TotalSeconds;
                break;
            case 1:
                Host.Clock.Sleep(time);
                Survive(() => Watch(2));
                break;
            default:
                var before = Away;
                Survive(() =>
                {
                    StayAway(time.TotalSeconds);
                    Watch(2);
                });

                // A mishap may have come first.
                if (Away - before < time)
                    Leave(time - (Away - before));
                break;
        }
    }

    public override void StayAway(double seconds)
    {
        var left = Now;
        try
        {
            base.StayAway(seconds);
        }
        finally
        {
            _secondsAway += Now - left;
        }
    }

    /// <summary>Ends the mishaps, and audits a last, clean start.</summary>
    public void CloseTheBooks()
    {
        (_saboteur.Malice, _isPlaying) = (0, false);
        if (_saboteur.IsBackendDown)
            ReviveBackend();
        Start();
        Watch(1);
        Await(() => !_ledger.HasUndeliveredSales && !_ledger.HasGiftsUnderWay);
        Queue.FlushCollects();
        Await(() => Queue.IsIdle);

        _ledger.AuditStage(this);
        _ledger.AuditPossessions(Character);
        _ledger.Main.AuditProductionUpTo(IdleControllerQueue.Timestamp);
        Assert.Equal(0, _ledger.Main.UnclaimedGrants);
    }

    public override void Dispose()
    {
        base.Dispose();
        _saboteur.Dispose();
    }

    protected override void Frame(double seconds)
    {
        if (_isPlaying && _isClientDoomed && !Queue.IsIdle && !Runtime.Work.IsIdle)
            KillClientInTheMiddleOfABatch();
        if (_saboteur.IsBackendDown && Now >= _backendReturnsAt)
            ReviveBackend();
        if (_isPlaying && Now >= _nextSurprise)
            Surprise();

        _clock.Audit(Host.GameClock.GetUtcNow());
        OverhearGifts();
        try
        {
            base.Frame(seconds);
        }
        finally
        {
            AuditLog();
        }
    }

    private void Survive(Action step)
    {
        try
        {
            step();
        }
        catch (InterruptedException)
        {
            Recover();
        }
    }

    private void TakeTurn()
    {
        if (!_isPlaying)
            StartAndAudit();
        if (_isClockToBeSet && Queue.IsSlotFree)
        {
            SetClock(Mishap.ClockSet);
            Watch(2);
        }

        WatchAds();
        _dabbler.TakeTurn(_racer.Events);
        if (!AttendEvent())
            _climber.TakeTurn();
        if (Queue.IsIdle)
            _ledger.AuditStage(this);
    }

    /// <summary>Visits a running event now and then, and claims one that is over. False if the turn is the climb's.</summary>
    private bool AttendEvent()
    {
        var state = _racer.Events.GetState();
        if (state == EventState.MainPhase && Now >= _nextEventVisit)
        {
            _eventVisitEnds = Now + 15 * Minute * _dice.NextDouble();
            _nextEventVisit = _eventVisitEnds + 60 * Minute * _dice.NextDouble();
        }

        if (state == EventState.MainPhase && Now < _eventVisitEnds || state == EventState.Complete && !_racer.IsInside)
            _racer.TakeTurn();
        else if (_racer.IsInside)
            _racer.GoHome();
        else
            return false;
        return true;
    }

    /// <summary>The realtime channel does not pass the saboteur, so the ledger reads it over the client's shoulder.</summary>
    private void OverhearGifts()
    {
        if (ServiceManager.Find<PlatformService>() is not { } platform || platform == _overheard)
            return;

        _overheard = platform;
        platform.Notification.Subscribe(
            GrantableClaimDispatcher.Topic, message => _ledger.EnterGiftMessage(JsonSerializer.SerializeToNode(message)!));
    }

    private void Note(Mishap mishap)
    {
        Mishaps.Add(mishap);
        _isDialogExpected |= !mishap.IsUnnoticed;
    }

    private void StartAndAudit()
    {
        _isDialogExpected = _saboteur.IsBackendDown;
        Start();
        _ledger.AuditStage(this);
        Await(() => !_ledger.HasGiftsUnderWay);
        _ledger.AuditPossessions(Character);
        _isPlaying = _knowsTheAdTimes = true;
    }

    private void WatchAds()
    {
        var offers = App.Welcomes.Select(Operation.CalculateReentryBoost);
        foreach (var offer in offers.Where(offer => offer.allowed && _dice.Next(2) == 0))
            Queue.OnReentryBoost(offer.potentialExtra);
        App.Welcomes.Clear();
        if (_dice.Next(200) == 0 && Operation.boostAd is { allowed: true })
            Operation.boostAd.Advance();
        if (_dice.Next(10) == 0 && _knowsTheAdTimes && Queue.IsIdle)
            ClaimAnAd();
    }

    private void ClaimAnAd()
    {
        var path = Operation.directRewardAd is { respawnIn.IsComplete: true } ? "idle/collect_ad"
            : Operation.floatingAd is { respawnIn.IsComplete: true } ? "idle/collect_floating_ad"
            : null;
        if (path is null)
            return;

        _knowsTheAdTimes = false;
        NetMsg.Post(path).Param("content_id", Operation.id).Param("multiplier", true)
            .OnSuccess(_ => _knowsTheAdTimes = true)
            .OnError(_ => { })
            .Send();
    }

    private void Surprise()
    {
        _nextSurprise = Now + 3 + 2 * MeanSecondsBetweenSurprises * _dice.NextDouble();
        switch (_dice.Next(10))
        {
            case < 3:
                _isClientDoomed = true;
                break;
            case < 5 when !_saboteur.IsBackendDown:
                Note(Mishap.BackendKilled);
                StopBackend();
                (_saboteur.IsBackendDown, _backendReturnsAt) = (true, Now + Skewed(most: 120));
                break;
            case 5:
                _isClockToBeSet = true;
                break;
            case > 5 when !_saboteur.IsBackendDown:
                // A nap is worth more than a whole early building, so it is rare.
                var (symbol, quantity) = Gifts[_dice.Next(Gifts.Length - (_dice.Next(8) == 0 ? 0 : 1))];
                Server.Give(ServiceManager.Resolve<PlatformService>().User.id, symbol, quantity);
                _ledger.EnterPresent(symbol, quantity, IdleControllerQueue.Timestamp);
                break;
        }
    }

    private void SetClock(Mishap mishap)
    {
        Note(mishap);
        _isClockToBeSet = false;
        _clock.Set(isDuringPlay: mishap == Mishap.ClockSet);
    }

    /// <summary>Mostly small.</summary>
    private double Skewed(double most) => most * Math.Pow(_dice.NextDouble(), 3);

    private void KillClientInTheMiddleOfABatch()
    {
        var hasArrived = _dice.Next(2) == 0;
        if (hasArrived)
            Runtime.Work.Finish(Timeout.InfiniteTimeSpan);
        Note(hasArrived ? Mishap.ClientKilledAfterItsBatchArrived : Mishap.ClientKilledBeforeItsBatchArrives);
        _isClientDoomed = false;
        KillClient();
        throw new InterruptedException("The client was killed.");
    }

    private void ReviveBackend()
    {
        StartBackend();
        _saboteur.IsBackendDown = false;
    }

    /// <summary>The player needs a moment, and behind a dialog the game runs on.</summary>
    private void Recover()
    {
        Assert.True(_isDialogExpected, $"A dialog came out of the blue: {Dialog}");
        _isPlaying = false;
        Host.Run(1 + Skewed(most: 15), step: 0.03);
        AuditLog();
    }

    /// <summary>Failed requests are logged as errors, and expected. Exceptions and disagreements about money are not.</summary>
    private void AuditLog()
    {
        _saboteur.ThrowFinding();
        foreach (var entry in Host.Logged)
        {
            if (entry.Exception is not null || entry.Message.Contains("reldiff", StringComparison.Ordinal))
                Assert.Fail(entry.ToString());
        }
        Host.Logged.Clear();
    }
}
