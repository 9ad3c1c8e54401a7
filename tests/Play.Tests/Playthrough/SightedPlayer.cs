using Engine.Hosting;

namespace Play.Tests.Playthrough;

/// <summary>
/// Plays as somebody would who has never seen the code: reads the screen, taps on words, turns the wheel. It goes up and down
/// the building, empties what is full, buys what the goals name, and says yes to whatever comes up.
/// </summary>
/// <param name="takePicture">Is given a name whenever the player does something for the first time in a building.</param>
internal sealed class SightedPlayer(HeadlessHost host, Action<string> takePicture)
{
    private const double ShareForUnasked = 0.3;
    private const int NotchesInView = 2;

    private static readonly Vector2 Middle = new(0.5f);

    private static readonly string[] WaysOn =
    [
        "I accept", "Make more glim", "Automate", "Build", "Collect", "Welcome!",
        "Light it", "Strike a match", "On up the hill", "Go in",
    ];

    private readonly HashSet<string> _done = [];

    /// <summary>Machines that were found to need somebody who has not joined. A claim may bring them.</summary>
    private readonly HashSet<string> _refused = [];

    private DateTimeOffset _lastClaim = host.Clock.GetUtcNow();
    private int _direction = -1;
    private int _pictures;

    /// <summary>For how long the player goes on without a goal to claim.</summary>
    public TimeSpan Patience { get; init; } = TimeSpan.FromMinutes(10);

    public Glance Look() => new(host.ReadScreen());

    public void PlayUntil(Func<Glance, bool> isThere)
    {
        for (var screen = Look(); !isThere(screen); screen = Look())
        {
            if (host.Clock.GetUtcNow() - _lastClaim > Patience)
            {
                takePicture("stuck");
                throw new TimeoutException($"Nothing to claim for {Patience}. The screen says: {screen}");
            }

            if (screen.IsAtHome)
                Work(screen);
            else
                GoOn();
        }
    }

    private void GoOn()
    {
        Pause(1.5);
        if (Look() is not { IsAtHome: false } settled)
            return;

        if (settled.IsRefusal)
            host.Tap(Key.Escape);
        else if (settled.Find(WaysOn) is { } way)
            Tap(way);
        else
            Tap(new SeenWords("anywhere", Middle, LooksDisabled: false));
    }

    private void Work(Glance screen)
    {
        if (screen.Find("Light the lamp") is { } lamp)
        {
            _done.Clear();
            Tap(lamp);
        }
        else if (screen.Find("Claim") is { } claim)
        {
            Tap(claim);
            _refused.Clear();
            _lastClaim = host.Clock.GetUtcNow();
            Pause(1);
        }
        else if (screen.Offers.FirstOrDefault(offer => IsWorthIt(offer, screen)) is { } offer)
        {
            Tap(offer.Button, $"{offer.Button.Words} {offer.Machine}");
            if (Look().IsRefusal)
                _refused.Add(offer.Machine);
        }
        else
        {
            foreach (var full in screen.Cards.Where(label => label.Words == "Collect"))
                Tap(full);
            MoveOn(screen);
        }
    }

    private bool IsWorthIt(Offer offer, Glance screen)
    {
        if (!offer.IsForUnits)
            return offer.Price <= screen.Glim && !_refused.Contains(offer.Machine);

        var isAskedFor = screen.Goals.Any(goal => goal.StartsWith("Own ") && goal.Contains(offer.Machine));
        return offer.Price <= screen.Glim * (isAskedFor ? 1 : ShareForUnasked);
    }

    /// <summary>Turns back at the office, and at the first machine that is not built or where the building ends.</summary>
    private void MoveOn(Glance screen)
    {
        if (screen.Cards.Any(label => label.Words.EndsWith("Office", StringComparison.Ordinal)))
            _direction = -1;
        else if (screen.Cards.Any(label => label.Words == "Build") || !screen.Cards.Any(label => label.Place.Y < 0.25f))
            _direction = 1;

        host.MovePointer(Middle * host.ScreenSize);
        host.TurnWheel(new Vector2(0, _direction * NotchesInView));
        Pause(0.6);
    }

    private void Tap(SeenWords label, string? occasion = null)
    {
        if (_done.Add(occasion ??= label.Words))
            takePicture($"{++_pictures:000}-{string.Concat(occasion.Where(char.IsLetterOrDigit))}");
        host.Click(label.Place * host.ScreenSize);
        Pause(0.3);
    }

    private void Pause(double seconds) => host.Run(seconds, step: 0.1);
}
