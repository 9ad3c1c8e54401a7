using Engine;
using Engine.Hosting;
using Engine.Typography;
using Game.Framework;
using Game.IdleScreen;
using Game.Live;
using Game.Store;
using Game.Tutorial;
using Game.Ui;
using Play.Tests.Story;
using Play.Tests.Tutorials;

namespace Play.Tests.Playthrough;

/// <summary>
/// Looks at everything that comes over the building, in any language, and then says yes to it. It notes what would spoil the
/// sight: something that is pushed aside before it was answered, a text that is cut off, a picture that is missing.
/// </summary>
internal sealed class Onlooker(PlayedGame game, string picturePrefix)
{
    private const double Stride = 0.1, SecondsToLook = 1.6, SecondsOfCalm = 2.5;
    private const int MostSights = 120;

    private readonly HashSet<string> _pictured = [];

    /// <summary>Is answered already, and may take a while to go.</summary>
    private string? _answered;

    public SortedSet<string> Findings { get; } = [];

    /// <summary>The scripts of the story that have played, in order.</summary>
    public List<string> Scenes { get; } = [];

    /// <summary>Names the part of the day in findings and pictures.</summary>
    public string Occasion { get; set; } = "";

    private HeadlessHost Host => game.Host;

    private static UIPanel? Top => TutoredGame.Speech.Length > 0 && TutorialTooltipPanel.IfLoaded is { IsOpen: true } bubble
        ? bubble
        : UIMgr.Current.ActivePanels.LastOrDefault(panel =>
            panel is TutorialDialoguePanel || panel.ExclusiveToLayer && panel.layer > PlayedGame.Screen.layer);

    private static string? Sight => Top switch
    {
        PlotPointPanel => StoryGame.Scene,
        var panel => panel?.GetType().Name,
    };

    /// <summary>Goes through whatever comes, until the building has been free for a while.</summary>
    /// <returns>The panels and scenes that came, in order and without repeats in a row.</returns>
    public List<string> SeeAll()
    {
        List<string> seen = [];
        _answered = null;
        for (var (calm, sights) = (0.0, 0); calm < SecondsOfCalm; calm += Stride)
        {
            Host.Step(Stride);
            Host.RunUntil(() => !UIMgr.Current.IsAnyUILocked, step: Stride);
            if (Sight is not { } sight)
                continue;

            calm = 0;
            if (seen.LastOrDefault() != sight)
                seen.Add(sight);
            Assert.True(++sights < MostSights, $"{Occasion}: there is no way on from {sight}.");
            Attend(Top!, sight);
        }

        Scenes.AddRange(seen.Where(sight => sight.StartsWith("plot_", StringComparison.Ordinal)));
        if (seen.Count > 1)
            TestContext.Current.TestOutputHelper?.WriteLine($"{Occasion}: {string.Join(", ", seen)}");
        return seen;
    }

    /// <summary>Checks what is on the screen, and takes a picture of it unless one has that name.</summary>
    public void Inspect(string name)
    {
        var readable = Host.ReadScreen().Select(label => label.Words).ToHashSet();
        foreach (var label in Runtime.Scenes.FindAll<Text>().Where(label => readable.Contains(label.PlainText) && label.IsCut))
            Findings.Add($"\"{label.PlainText}\" is cut off in {label}.");
        foreach (var words in readable.Where(words => words.Contains("{0")))
            Findings.Add($"\"{words}\" has a placeholder.");
        foreach (var sprite in (Top ?? PlayedGame.Screen).Owner.GetAllInChildren<WebSprite>())
        {
            if (sprite is { IsRunning: true, ImageRef: { file.Length: > 0 } image, ImageCom: { Picture: null } })
                Findings.Add($"{image.file} is blank in {sprite}.");
        }

        if (_pictured.Add(name))
            game.Look($"{picturePrefix}-{_pictured.Count:000}-{name}");
    }

    private void Attend(UIPanel panel, string sight)
    {
        Host.Run(SecondsToLook, Stride);
        if (panel is EventTransitionPanel or OfferInterruptPanel or Game.Rewards.RewardPopupPanel { IsPassing: true })
            return;

        if (Top != panel)
        {
            // A lesson is meant to come over its screen.
            if (sight != _answered && (!panel.IsOpen || Top is not (TutorialTooltipPanel or TutorialDialoguePanel)))
                Findings.Add($"{Occasion}: {sight} gave way to {Sight ?? "the building"} before it was answered.");
            return;
        }

        var isAlwaysAlike = panel is PlotPointPanel or AscensionPopupPanel or BossFightPanel
            || panel.GetType().Namespace == typeof(Game.Rewards.RewardPopupPanel).Namespace;
        Inspect(isAlwaysAlike ? panel.GetType().Name : $"{Occasion}-{sight}");
        _answered = sight;
        Answer(panel);
    }

    private void Answer(UIPanel panel)
    {
        switch (panel)
        {
            case ErrorPanel:
                Assert.Fail($"{Occasion}: {string.Join(' ', PlayedGame.Read(panel))}");
                break;
            case AscensionPopupPanel question:
                game.Click(question.okButton);
                break;
            case BossFightPanel when ServiceManager.Find<BossFight>() is { IsPlaying: true }:
                game.SkipFight(score: 1500);
                break;
            case OperationRebootLegacyPanel lamp:
                game.Click(lamp.proceedButton);
                break;
            case OperationRerunPopup rerun:
                game.Click(rerun.buttons[0]);
                break;
            case EventEnterPanel invitation:
                game.Click(invitation.startButton);
                break;
            case InputPopupPanel:
                Host.Type("Moth");
                Host.Tap(Key.Enter);
                break;
            case TutorialTooltipPanel { modalGroup.Alpha: 0 } when Runtime.Scenes.FindAll<HighlightRings>()
                .FirstOrDefault(rings => rings.IsShown) is { } target:
                game.Click(target);
                break;
            default:
                Host.Tap(Key.Escape);
                break;
        }
    }
}
