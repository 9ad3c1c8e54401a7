using Engine;
using Engine.Hosting;
using Engine.Interaction;
using Game.Tutorial;
using Play.Tests.Playthrough;

namespace Play.Tests.Tutorials;

/// <summary>
/// Does only what the screen asks for: taps just beyond the tip of the arrow, scrolls towards an arrow that is out of view, and
/// says yes to whatever comes up.
/// </summary>
/// <param name="takePicture">Is given a name for each new line of Varrow's.</param>
internal sealed class ObedientPlayer(HeadlessHost host, Action<string> takePicture)
{
    private static readonly string[] WaysOn =
    [
        "I accept", "Okay", "Automate", "Build", "Collect", "Welcome!",
        "Light it", "Strike a match", "On up the hill", "Go in",
    ];

    private string _lastSpeech = "";

    /// <summary>Whether it reaches things with Tab and presses them with Enter.</summary>
    public bool UsesKeyboard { get; init; }

    /// <summary>How long it takes from one look to the next.</summary>
    public double SecondsToAct { get; init; } = 0.4;

    /// <summary>Varrow's lines, in the order in which they came.</summary>
    public List<string> Heard { get; } = [];

    public void PlayUntil(Func<bool> isThere, double withinMinutes)
    {
        var end = host.Clock.GetUtcNow().AddMinutes(withinMinutes);
        while (!isThere())
        {
            var screen = new Glance(host.ReadScreen());
            if (host.Clock.GetUtcNow() > end)
            {
                takePicture("stuck");
                throw new TimeoutException($"Not there after {withinMinutes} minutes. The screen says: {screen}");
            }

            if (!Listen())
                Act(screen);
            host.Run(SecondsToAct, step: 0.1);
        }
    }

    /// <returns>Whether there was something new to read, which takes a while.</returns>
    private bool Listen()
    {
        var speech = Game.Framework.ServiceManager.Exists<Game.Ui.UIMgr>() ? TutoredGame.Speech : "";
        if (speech.Length == 0 || speech == _lastSpeech)
            return false;

        Heard.Add(_lastSpeech = speech);
        host.Run(2.5, step: 0.1);
        takePicture($"{Heard.Count:00}-{string.Concat(speech.Take(16).Where(char.IsLetter))}");
        return true;
    }

    private void Act(Glance screen)
    {
        var arrow = Runtime.Scenes.FindAll<HighlightArrow>().FirstOrDefault()?.arrowTransform;
        var isAtHome = screen.IsAtHome || TutorialMaskPanel.IfLoaded is { IsOpen: true };
        var isPointedAt = arrow is not null && TutoredGame.Speech.Length > 0;
        if (screen.Find("Okay") is not null || !isAtHome && !isPointedAt)
            GoOn(screen);
        else if (arrow is not null)
            Follow(arrow.ToWorld(new Vector2(0, -30)) / host.ScreenSize);
    }

    /// <summary>Takes the way that a panel offers. The tabs' screens offer none, and are left by the back key.</summary>
    private void GoOn(Glance screen)
    {
        if (screen.Find(WaysOn) is null && screen.Find("Night market", "The guild", "Machines") is not null)
            host.Tap(Key.Escape);
        else
            Use(screen.Find(WaysOn)?.Place ?? new Vector2(0.5f));
    }

    private void Follow(Vector2 place)
    {
        var isInList = place.X > 0.7f;
        if (!isInList || UsesKeyboard || place.Y is > 0.11f and < 0.84f)
        {
            Use(place);
            return;
        }

        host.MovePointer(host.ScreenSize / 2);
        host.TurnWheel(new Vector2(0, place.Y > 0.5f ? 1 : -1));
    }

    private void Use(Vector2 place)
    {
        var point = place * host.ScreenSize;
        if (!UsesKeyboard)
        {
            host.Click(point);
            return;
        }

        var control = Runtime.Scenes.FindAll<IFocusable>().LastOrDefault(each =>
            each.CanTakeFocus && each.Owner.Transform.Contains(point) && Navigation.IsReachable(each.Owner));
        for (var presses = 0; control is not null && Runtime.Focus.Current != control && presses < 40; presses++)
            host.Tap(Key.Tab);
        if (control is not null && Runtime.Focus.Current == control)
            host.Tap(Key.Enter);
    }
}
