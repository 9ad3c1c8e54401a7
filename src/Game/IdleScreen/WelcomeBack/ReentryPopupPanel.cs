using System.Collections;
using Game.Idle;
using Game.Serialization;
using Game.Shell;
using Game.Tutorial;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>
/// Tells a returning player how long they were away, what was earned meanwhile, and by whom. The money has been credited
/// already.
/// </summary>
public sealed class ReentryPopupPanel : UIPanel
{
    private const float DefaultMinimumSecondsAway = 900;

    /// <summary>Whoever starts the game again within this time has not been away.</summary>
    private const float ShortestAbsence = 60;

    [Authored] public float minimumSecondsAway = DefaultMinimumSecondsAway;
    [Authored(Required = true)] public Button continueButton = null!;
    [Authored(Required = true)] public Text timeText = null!;
    [Authored(Required = true)] public Text currencyText = null!;

    /// <summary>How long the sum takes to count up.</summary>
    [Authored] public float countSeconds = 1;

    [Authored] public NightShift[] shifts = [];

    private IdleCurrencyTextNumberTicker _ticker = null!;
    private EarningsWhileAway _earnings;
    private bool _flushIdle;

    protected override Selectable FirstFocus => continueButton;

    /// <summary>0 until the popup has been loaded, so the first return of a run is greeted after a short absence too.</summary>
    public static float MinimumSecondsAway { get; internal set; }

    /// <summary>For a restart that the player has not left for.</summary>
    public static void IgnoreShortAbsences()
    {
        if (MinimumSecondsAway == 0)
            MinimumSecondsAway = DefaultMinimumSecondsAway;
    }

    /// <param name="earnings">Added to those on show, if the popup is still open from the last return.</param>
    /// <param name="flushIdle">Nothing has put the earnings in line for sending yet.</param>
    public static void OpenWith(EarningsWhileAway earnings, bool flushIdle)
    {
        if (earnings.secondsAway >= Math.Max(MinimumSecondsAway, ShortestAbsence))
            ServiceManager.Resolve<CoroutineService>().StartRoutine(OpenInTurn(earnings, flushIdle));
    }

    public static bool CheckIfTutorialOpen() => UIMgr.Current.ActivePanels
        .Any(panel => panel is TutorialMaskPanel or TutorialTooltipPanel or TutorialGoalsPanel or TutorialDialoguePanel);

    public override void OnStandaloneRun() => _earnings = new EarningsWhileAway(812.4e12, 8.2f * 3600);

    protected override void OnCreated()
    {
        base.OnCreated();
        MinimumSecondsAway = minimumSecondsAway;
        _ticker = new IdleCurrencyTextNumberTicker(currencyText);
        continueButton.Clicked.Add(OnCloseClicked);
    }

    protected override void OnOpen()
    {
        _ticker.SetTo(0);
        UpdateUI();

        // The later a machine, the more it earns.
        var earners = TickworkService.Current.ServerContent.Generators
            .Where(generator => generator.isAutomated).TakeLast(shifts.Length).ToList();
        foreach (var (index, shift) in shifts.Index())
            shift.Show(earners.ElementAtOrDefault(index)?.Archetype);
    }

    /// <summary>
    /// Behind the title screen or a reward, its fanfare and its counting would be lost, and it would push another popup aside.
    /// </summary>
    private static IEnumerator OpenInTurn(EarningsWhileAway earnings, bool flushIdle)
    {
        var (ui, simulation) = (UIMgr.Current, TickworkService.Current);
        var stage = simulation.CurrentStage;
        if (Runtime.Scenes.FindAll<StartupLoadingScreen>().FirstOrDefault() is { } title)
            yield return Wait.Until(() => !title.IsAlive() || !title.IsRunning);
        if (CheckIfTutorialOpen())
            yield break;

        yield return Wait.Until(() => IdlePanel.IsTopmostAndInteractable || ui.IsPanelOpen<ReentryPopupPanel>());

        // If the lamp was lit meanwhile, the earnings have stayed behind in the last building.
        if (simulation.CurrentStage == stage)
            ui.EnsurePanel<ReentryPopupPanel>(popup => popup.Setup(earnings, flushIdle));
    }

    private void Setup(EarningsWhileAway earnings, bool flushIdle)
    {
        if (IsOpen)
        {
            _earnings = _earnings.Add(earnings);
            UpdateUI();
            return;
        }

        (_earnings, _flushIdle) = (earnings, flushIdle);
        Open();
    }

    private void UpdateUI()
    {
        // Under a second has no short form.
        timeText.Value = Timestamp.FormatHumanShort(Math.Max(1, (int)_earnings.secondsAway));
        _ticker.AnimateTo(_earnings.totalEarnings, countSeconds);
    }

    protected override void OnCloseClicked()
    {
        if (_flushIdle)
            IdleControllerQueue.Current.TryFlush();
        Close();
    }
}
