using System.Globalization;
using System.Text.RegularExpressions;
using Engine;
using Engine.Typography;
using Game.IdleScreen;
using Game.Live;
using Game.Store;
using Game.Ui;
using Play.Tests.Live;

namespace Play.Tests.Playthrough;

/// <summary>
/// Goes through the screens that change by themselves, and writes down what there is to be read, a line for each label. Two of
/// them can be compared whole: a countdown is noted as the date that it leads to, and what changes by the second is left out.
/// </summary>
internal sealed partial class Survey(EventGame game)
{
    private const double Stride = 0.1;
    private const int SecondsToAwaitVisitor = 400;

    private readonly List<string> _lines = [];

    /// <summary>Begins in the market if that is open, so that it is seen as it was left.</summary>
    public List<string> Take()
    {
        if (!UIMgr.Current.IsPanelOpen<ShopPanel>())
        {
            game.Dismiss();
            game.Click(PlayedGame.Display.storeToggle);
            game.Settled<ShopPanel>();
        }

        Read("Market", UIMgr.Current.FindPanelIfExists<ShopPanel>()!);
        HearNews();
        Read("Building", PlayedGame.Display, PlayedGame.Screen);
        _lines.Add($"Last asked into {Runtime.Preferences.GetString(EventAnnouncements.EventKey)}");
        ReadOtherScreens();
        _lines.AddRange(Runtime.Scenes.FindAll<AtomNotificationIcon>().Select(badge => $"A badge on {badge.Owner.Parent!.Name}"));
        _lines.Add($"A playbill on a machine: {PlayedGame.Screen.generatorUIs.Any(row => row.directRewardAd!.ActiveSelf)}");
        _lines.Add($"A visitor: {AwaitVisitor()}");
        return _lines;
    }

    private static bool IsFleeting(Text label) =>
        label.Owner.GetInParents<IdleCurrencyUI>() is not null
        || (label.Value[0] == '+' && label.Owner.GetInParents<CurrencyUI>() is not null)
        || IsOnPlaybill(label);

    /// <summary>The playbill hangs on any machine.</summary>
    private static bool IsOnPlaybill(Text label) =>
        label.Owner.GetInParents<IdleGeneratorUI>()?.directRewardAd is { } playbill && label.Owner.IsWithin(playbill);

    /// <summary>It is told once the building stands still.</summary>
    private void HearNews()
    {
        game.Dismiss();
        game.Host.RunUntil(() => !PlayedGame.Screen.IsProbablyAnimating, step: Stride);
        game.Dismiss();
    }

    private void ReadOtherScreens()
    {
        var (display, office) = (PlayedGame.Display, PlayedGame.Screen.officeSelector);
        Component?[] ways =
        [
            display.collectionToggle, display.generatorUpgradesToggle, display.specialOfferButton, display.automationOfferButton,
            office.tradeIndicator, office.boostAdIndicator,
        ];
        foreach (var way in ways.Where(way => way is { IsRunning: true }))
        {
            PlayedGame.Screen.ScrollToRoom(0);
            game.Host.RunFrames(2);
            game.Click(way!);
            game.Host.Run(1.5, Stride);
            Read(way!.Owner.Name, [.. UIMgr.Current.ActivePanels.Where(panel => panel != display && panel != PlayedGame.Screen)]);
            game.Dismiss();
        }

        UIMgr.Current.GotoPanel<BulletinPanel>();
        Read("Notices", game.Settled<BulletinPanel>());
        game.Dismiss();
    }

    private void Read(string place, params UIPanel[] panels) => _lines.AddRange(
        from panel in panels
        from label in panel.Owner.GetAllInChildren<Text>()
        where label.Value.Length > 0 && !IsFleeting(label)
        select $"{place}: {Countdown().Replace(label.Value, EndOf)}");

    /// <summary>To the nearest ten minutes, as a survey takes some.</summary>
    private string EndOf(Match countdown)
    {
        var left = TimeSpan.Parse(countdown.Value.Replace("d ", "."), CultureInfo.InvariantCulture);
        var end = game.Host.GameClock.GetUtcNow() + left;
        return $"until {end.AddMinutes(5 - (end.Minute + 5) % 10):ddd HH:mm}";
    }

    private bool AwaitVisitor()
    {
        for (var second = 0; second < SecondsToAwaitVisitor; second++)
        {
            if (PlayedGame.Screen.generatorUIs.Any(row => row.floatingAdButton!.IsRunning))
                return true;
            game.Host.Step(1);
        }

        return false;
    }

    [GeneratedRegex(@"(\d+d )?\d\d:\d\d(:\d\d)?")]
    private static partial Regex Countdown();
}
