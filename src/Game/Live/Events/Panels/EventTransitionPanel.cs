using System.Collections;
using Engine.Drawing;
using Game.Bundles;
using Game.Idle;
using Game.IdleScreen;
using Game.Online.Resources;
using Game.Shell;
using Game.Ui;
using Game.Ui.UISystem;

namespace Game.Live;

/// <summary>
/// Covers the screen while a <see cref="ContentTransition"/> takes one operation down and builds the other. It shows the house
/// that the player is going to, and lights one window after another as that loads.
/// </summary>
public sealed class EventTransitionPanel : UIPanel, IResourceCallback
{
    /// <summary>
    /// The least time that the panel stays. With the bundles on this computer a switch takes a few frames, and nobody would see
    /// the windows.
    /// </summary>
    private const float ShortestSeconds = 1.4f;

    private static readonly ImageRef DefaultSilhouette = new("/eventicons/varrow_silhouette");

    [Authored(Required = true)] public HouseFront house = null!;
    [Authored(Required = true)] public Text operationTitle = null!;
    [Authored(Required = true)] public Text stageTitle = null!;
    [Authored(Required = true)] public WebSprite eventIcon = null!;

    /// <summary>The member who waits on the roof.</summary>
    [Authored(Required = true)] public WebSprite agentSilhouette = null!;

    [Authored(Required = true)] public Graphic background = null!;
    [Authored] public Graphic[] boxes = [];
    [Authored(Required = true)] public UIMaterialFill progressBar = null!;
    [Authored] public Material? defaultBg;
    [Authored] public Material? eventBg;

    /// <summary>Gives <see cref="eventBg"/> the colours of the event that is entered.</summary>
    [Authored] public ThemeMapping? themeMapping;

    private string? _stageSymbol;
    private bool _enteringEvent;
    private bool _isSample;

    /// <summary>Set by the transition when it has ended. The panel closes once the rooms have loaded after that.</summary>
    public TransitionResponse TransitionResponse { get; set; }

    public void OpenPanel(bool enteringEvent)
    {
        _enteringEvent = enteringEvent;
        _isSample = false;
        Open();
    }

    public void SetProgress(float progress)
    {
        progressBar.SetFill(progress);
        house.SetWindows(progress);
    }

    /// <summary>The house appears once the definition of its stage is there, at the latest with the switch.</summary>
    public void OnResourceFetched(Resource? resource)
    {
        if (resource is StageArchetype stage && stage.full_resource_symbol == _stageSymbol)
            ShowHouse(stage);
    }

    /// <summary>Swallows the key, since a switch cannot be called off. A sample has no switch that would close it.</summary>
    public override bool OnEscapePressed()
    {
        if (_isSample)
            Close();
        return true;
    }

    public override void OnStandaloneRun() => _isSample = true;

    protected override void OnOpen()
    {
        var events = ActiveEventService.Current;
        var entered = _enteringEvent ? events.EventOverride : null;
        var mainContent = Account.Character.GetFirst()?.main_content;
        SetProgress(0);
        eventIcon.ImageRef = entered?.icon;
        agentSilhouette.ImageRef = _enteringEvent ? entered?.loadingSilhouette : DefaultSilhouette;
        operationTitle.Value = _enteringEvent
            ? entered?.name ?? ""
            : LanguageManager.Get("OperationNumber", mainContent?.currentStageIndex + 1);

        if (_enteringEvent && events.Theme is { } theme)
            themeMapping?.Apply(theme);
        foreach (var graphic in boxes.Append(background))
            graphic.Material = _enteringEvent ? eventBg : defaultBg;

        house.Owner.ActiveSelf = false;
        _stageSymbol = _enteringEvent
            ? events.Archetype?.StageSymbols.FirstOrDefault()
            : mainContent?.Archetype?.StageSymbols.ElementAtOrDefault(mainContent.currentStageIndex);
        if (_stageSymbol is not null)
            ResourceCache.Current.FetchBySymbol(_stageSymbol, this);

        var wait = StartRoutine(WaitForGenerators());
        WhileOpen.Add(wait.Stop);
    }

    protected override void OnClose() => TransitionResponse = TransitionResponse.None;

    private IEnumerator WaitForGenerators()
    {
        var openedAt = Time.SinceStart;
        var idlePanel = uiMgr.FindPanelIfExists<IdlePanel>();
        yield return Wait.Until(() => TransitionResponse != TransitionResponse.None);

        // By now the machines behind the windows are known as well.
        if (TransitionResponse == TransitionResponse.Success)
            ShowHouse(TickworkService.Current.ServerContent.StageArchetype);

        using (var downloads = new DownloadProgressTracker(ServiceManager.Resolve<AssetBundleManager>()))
        {
            while (idlePanel is { IsLoadingGenerators: true } || ShareOfTime() < 1)
            {
                downloads.Tick();
                SetProgress(Math.Min(downloads.Progress, ShareOfTime()));
                yield return null;
            }
        }

        if (TransitionResponse == TransitionResponse.Success)
        {
            // The event button, which had the keyboard's focus, now leads back. Going through the story must not end on it.
            uiMgr.FindPanelIfExists<MainHUDPanel>()?.idleToggle.Select();
            PlotPointService.Current.PlayStageStartPlotPoint(TickworkService.Current.CurrentStage!, null);
        }
        Close();

        float ShareOfTime() => (float)(Time.SinceStart - openedAt) / ShortestSeconds;
    }

    private void ShowHouse(StageArchetype? stage)
    {
        house.Owner.ActiveSelf = true;
        house.Show(stage);
        house.SetLamp(_enteringEvent);
        stageTitle.Value = stage?.title ?? "";
    }
}
