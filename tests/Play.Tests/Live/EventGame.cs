using Backend;
using Engine.Hosting;
using Game.Live;
using Game.Rewards;
using Game.Ui;

namespace Play.Tests.Live;

/// <summary>A player who meets live events. The computer's clock begins on a Monday evening, between two regattas.</summary>
public class EventGame : PlayedGame
{
    private const double Stride = 0.1;

    public static DateTimeOffset RegattaStart { get; } = new(2026, 6, 4, 12, 0, 0, TimeSpan.Zero);

    public static DateTimeOffset RegattaEnd => RegattaStart.AddDays(4);

    public static ActiveEventService Events => ActiveEventService.Current;

    public static EventNotifierButton EventButton => Display.eventNotifierButton!;

    public static Game.Account.Character Me => Game.Account.Character.GetFirst()!;

    public static bool IsInEvent => Simulation.ServerContent.Archetype!.IsEvent;

    public void AdvanceTo(DateTimeOffset time) => Host.Clock.Advance(time - Host.Clock.GetUtcNow());

    /// <summary>Starts in the Glasshouse at this time, with the starter event behind the player.</summary>
    public void StartQualified(DateTimeOffset time, string owning = "")
    {
        AdvanceTo(time);
        Start(new HeadStart("glasshouse", owning) { Events = HeadStartEvents.Recurring, IsAutomated = true });
    }

    /// <summary>Starts a game and joins the first regatta, so long before its end.</summary>
    public void JoinRegatta(TimeSpan timeLeft, string owning = "")
    {
        StartQualified(RegattaStart.AddHours(-1), owning);
        Dismiss();
        Quit(awayFor: RegattaEnd - timeLeft - Host.Clock.GetUtcNow());
        Start();
        DismissUntil<EventEnterPanel>();
        Join();
    }

    /// <summary>Takes the way in from the open entry panel, and gives a name if asked.</summary>
    public void Join()
    {
        var isAsked = !Me.playerNameNotifyOnce;
        Click(Await<EventEnterPanel>().startButton);
        if (isAsked)
        {
            Await<InputPopupPanel>();
            Host.Type("Moth & Co");
            Host.Tap(Key.Enter);
        }

        AwaitSwitch(intoEvent: true);
    }

    /// <summary>Clicks the event button, and waits on the other side.</summary>
    public void Switch()
    {
        var intoEvent = !IsInEvent;
        Click(EventButton);
        AwaitSwitch(intoEvent);
    }

    public void AwaitSwitch(bool intoEvent)
    {
        Host.RunUntil(() => IsInEvent == intoEvent && !Panels.IsPanelOpen<EventTransitionPanel>(), step: Stride);
        Dismiss();
    }

    /// <summary>Closes whatever lies over the building, until nothing has come for a second.</summary>
    public void Dismiss()
    {
        for (var calm = 0.0; calm < 1; calm += Stride)
        {
            calm = Panels.IsAnyUILocked || CloseCover() ? 0 : calm;
            Host.Step(Stride);
        }
    }

    public T DismissUntil<T>() where T : UIPanel
    {
        Host.RunUntil(
            () =>
            {
                if (!Panels.IsPanelOpen<T>() && !Panels.IsAnyUILocked)
                    CloseCover();
                return Panels.IsPanelOpen<T>();
            },
            step: Stride);
        return Await<T>();
    }

    /// <summary>Builds the first machine, takes its member from the first goal, and automates it.</summary>
    public void AutomateFirstMachine()
    {
        var stage = Simulation.CurrentStage!;
        stage.generators[0].Buy();
        stage.ClaimGoal(stage.activeGoals[0]!);
        Dismiss();
        Earn(400);
        stage.generators[0].Automate();
        Host.RunUntil(() => Simulation.ControllerQueue.IsIdle, step: Stride);
    }

    /// <summary>Has the stage's first machine make at least so much by hand.</summary>
    public void Earn(double amount)
    {
        var machine = Simulation.CurrentStage!.generators[0];
        while (Simulation.ServerContent.amount < amount)
        {
            Host.RunUntil(machine.CanCollect, step: 0.5);
            machine.Collect(1);
        }
    }

    /// <summary>Goes through the claim from the event button on, and returns what the reward popups have shown.</summary>
    public List<string> ClaimPrizes()
    {
        var hasBoard = !Events.HasDonePseudoEvent;
        Click(EventButton);
        Click(Await<EventThresholdPanel>().closeButtons[0]);
        if (hasBoard)
            Click(Await<EventLeaderboardPanel>().closeButtons[0]);
        return ReadRewards();
    }

    /// <summary>Taps through the reward popup. Each entry is a card's amount and name, such as "50 Brass".</summary>
    public List<string> ReadRewards()
    {
        var popup = Await<RewardPopupPanel>();
        var seen = new List<string>();
        while (popup.IsOpen)
        {
            Host.Run(popup.IsPassing ? 0.4 : 3, Stride);
            foreach (var card in popup.Owner.GetAllInChildren<ReceivedRewardItem>())
                seen.Add($"{card.quantityText!.Value}{card.shardDisplay.quantityText.Value} {card.label!.Value}");
            Host.Tap(Key.Escape);
            Host.Run(0.3, Stride);
        }

        return seen;
    }

    private static bool CloseCover()
    {
        var cover = Cover;
        Assert.False(
            Panels.IsPanelOpen<ErrorPanel>(), string.Join(' ', Panels.ActivePanels.OfType<ErrorPanel>().SelectMany(Read)));
        if (cover is not EventTransitionPanel)
            cover?.Close();
        return cover is not null;
    }
}
