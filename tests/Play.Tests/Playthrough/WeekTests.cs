using Backend;
using Engine;
using Game.DevConsole;
using Game.Framework;
using Game.IdleScreen;
using Game.Live;
using Game.Rewards;
using Play.Tests.Live;

namespace Play.Tests.Playthrough;

/// <summary>
/// A week of visits with story, tutorials and events: from the Glasshouse through both rounds, First Spark and a regatta.
/// Cheats stand in for the waiting. It takes minutes, so it runs only with <c>-explicit on</c>.
/// </summary>
public sealed class WeekTests : EventGame
{
    private const string WelcomeBack = nameof(ReentryPopupPanel);

    private Onlooker _player = null!;

    private static int Building => Simulation.ServerContent.currentStageIndex + 1;

    [Theory(Explicit = true)]
    [InlineData("en")]
    [InlineData("de")]
    public void Whatever_wants_the_screen_comes_in_turn_and_can_be_read(string language)
    {
        LanguageManager.SetLanguage(language);
        _player = new Onlooker(this, language) { Occasion = "monday" };
        Start(new HeadStart("glasshouse", "500 brass") { WithStory = true, WithTutorials = true, Events = HeadStartEvents.All });
        _player.SeeAll();
        PlayEvent(earning: 5e9);
        UseEventButton();
        FinishBuilding();
        BuildAll();

        ComeBack("tuesday", hours: 14);
        LookAround();
        FinishBuilding();
        BuildAll();
        UseEventButton();

        // First Spark ends while the window is minimised. The regatta is announced once it has been claimed.
        _player.Occasion = "wednesday";
        Host.Minimise();
        Host.Step(TimeSpan.FromHours(36).TotalSeconds);
        Host.Restore();
        Assert.Equal(
            [
                nameof(EventPopupPanel), nameof(EventTransitionPanel), WelcomeBack,
                nameof(EventThresholdPanel), nameof(RewardPopupPanel),
            ],
            _player.SeeAll());
        Assert.Equal(nameof(EventPopupPanel), UseEventButton()[^1]);
        FinishBuilding();
        BuildAll();

        Assert.Equal(nameof(EventEnterPanel), ComeBack("thursday", hours: 20)[1]);
        PlayEvent(earning: 2e7);
        Click(Display.eventProgress!.leaderboardButton);
        _player.SeeAll();
        LookAround();

        ComeBack("friday", hours: 20);
        PlayEvent(earning: 5e17);
        UseEventButton();
        FinishBuilding();
        FinishBuilding();
        BuildAll();

        ComeBack("saturday", hours: 24);
        FinishBuilding();
        FinishBuilding();
        BuildAll();

        ComeBack("sunday", hours: 24);
        LookAround();
        FinishBuilding();
        BuildAll();
        UseEventButton();

        ComeBack("next-monday", hours: 30);
        UseEventButton();
        FinishBuilding();

        Assert.Equal(
            ["spark_01_start", "spark_01_middle", "regatta_01_start", "regatta_01_middle", "regatta_01_end"],
            _player.Scenes.Select(scene => scene["plot_".Length..]).Where(scene => !scene.StartsWith("dusk")));
        Assert.True(_player.Findings.Count == 0, string.Join('\n', _player.Findings));
    }

    /// <summary>What was earned meanwhile is told before any news.</summary>
    private List<string> ComeBack(string day, double hours)
    {
        Quit(awayFor: TimeSpan.FromHours(hours));
        Start();
        _player.Occasion = day;
        var seen = _player.SeeAll();
        if (seen.FirstOrDefault() != WelcomeBack)
            _player.Findings.Add($"{day} begins with {string.Join(", ", seen)}.");
        _player.Inspect($"{day}-home");
        return seen;
    }

    private List<string> UseEventButton()
    {
        Click(EventButton);
        return _player.SeeAll();
    }

    private void LookAround()
    {
        Component?[] ways =
        [
            Display.storeToggle, Display.collectionToggle, Display.generatorUpgradesToggle, Screen.officeSelector.tradeIndicator,
            Screen.officeSelector.boostAdIndicator, Display.specialOfferButton, Display.eventInfoButton,
        ];
        foreach (var way in ways.Where(way => way is { IsRunning: true }))
        {
            Screen.ScrollToRoom(0);
            Host.RunFrames(2);
            Click(way!);
            _player.SeeAll();
        }

        Panels.GotoPanel<BulletinPanel>();
        _player.SeeAll();
    }

    private void PlayEvent(double earning)
    {
        if (!IsInEvent)
            UseEventButton();
        GameCommands.goalGodMode = true;
        Cheat($"IC {earning}");
        for (var round = 0; round < 7; round++)
        {
            BuildWhatCanBeBuilt();
            ClaimGoal(slot: 0);
        }

        ClaimGoal(slot: 1);
        ShowEveryFloor($"{_player.Occasion}-event");
        Host.MovePointer(Host.ScreenSize / 2);
        Host.TurnWheel(new(0, -10));
        Host.Run(1, step: 0.1);
        _player.Inspect($"{_player.Occasion}-curios");
    }

    /// <summary>Has machines running for the night.</summary>
    private void BuildAll()
    {
        GameCommands.goalGodMode = true;
        Cheat($"IC {Simulation.CurrentStage!.generators.Sum(machine => machine.costToBuy + machine.costToAutomate)}");
        for (var round = 0; round < 4 && !Simulation.CurrentStage!.CanAscend(); round++)
        {
            BuildWhatCanBeBuilt();
            ClaimGoal(slot: 0);
        }

        BuildWhatCanBeBuilt();
    }

    private void FinishBuilding()
    {
        var (stage, number) = (Simulation.CurrentStage!, Building);
        _player.Occasion = $"building-{number}";
        BuildAll();
        for (var slot = 0; !stage.CanAscend(); slot = (slot + 1) % stage.activeGoals.Length)
            ClaimGoal(slot);
        BuildWhatCanBeBuilt();
        ShowEveryFloor(_player.Occasion);

        Click(Display.ascensionButton);
        var seen = _player.SeeAll();
        Assert.NotSame(stage, Simulation.CurrentStage);
        Assert.Contains(nameof(OperationIntroPanel), seen);
    }

    private void BuildWhatCanBeBuilt()
    {
        foreach (var machine in Simulation.CurrentStage!.generators)
        {
            if (machine.CanBuy())
            {
                machine.Buy();
                _player.SeeAll();
            }

            if (machine.CanAutomate())
            {
                machine.Automate();
                _player.SeeAll();
            }
        }
    }

    private void ClaimGoal(int slot)
    {
        if (Simulation.CurrentStage!.activeGoals[slot] is not { } goal)
            return;

        Simulation.CurrentStage.ClaimGoal(goal);
        _player.SeeAll();
    }

    private void ShowEveryFloor(string name)
    {
        foreach (var room in new[] { 0, 2, Screen.generatorUIs.Count })
        {
            Screen.ScrollToRoom(room);
            Host.Run(0.5, step: 0.1);
            _player.Inspect($"{name}-room-{room}");
        }
    }

    private void Cheat(FormattableString command)
    {
        VexorCommands.Current.Submit(FormattableString.Invariant(command));
        _player.SeeAll();
    }
}
