using Backend;
using Engine.Hosting;
using Game.Analytics;
using Game.Framework;
using Game.IdleScreen;
using Game.Online.Platform;

namespace Play.Tests.Outside;

/// <summary>A player in a later building, whose analytics events are noted.</summary>
public class OutsideGame(HeadlessOptions computer) : PlayedGame(computer)
{
    public OutsideGame() : this(new HeadlessOptions())
    {
    }

    public List<CoreEvent> Tracked { get; } = [];

    public static int Brass => Balance("currency.soft_currency");

    public static int Sunstones => Balance("currency.hard_currency");

    public void StartIn(string building, string owning = "", bool isAutomated = true)
    {
        Start(new HeadStart(building, owning) { IsAutomated = isAutomated });
        FollowAnalytics();
        ReturnToTheBuilding();
    }

    public void FollowAnalytics() =>
        ServiceManager.Resolve<PlatformService>().Analytics.Tracked += (tracked, _) => Tracked.Add((CoreEvent)tracked);

    public IDictionary<string, object?> TheEvent(string name) =>
        Assert.Single(Tracked, tracked => tracked.eventName == name).eventParams;

    /// <summary>Presses the back key until nothing has lain over the building for a second.</summary>
    public void ReturnToTheBuilding()
    {
        for (var calm = 0; calm < 4; calm = IdlePanel.IsTopmostAndInteractable ? calm + 1 : 0)
        {
            Host.Step(0.25);
            if (!Panels.IsPanelHighestShown(Screen))
                Host.Tap(Key.Escape);
        }
    }
}
