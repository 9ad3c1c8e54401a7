using Engine.Particles;
using Game.Audio;
using Game.Collection;
using Game.Idle;
using Game.Online.GameServer;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>
/// The display case's place in the idle list: the set's name, count and page number, the arrows and the info button, and
/// for a set of collectors a collect button over each.
/// </summary>
public sealed class DisplayCaseUI : Component
{
    [Authored(Required = true)] public Text collectionName = null!, progressText = null!, pageNumberText = null!;
    [Authored(Required = true)] public Button leftButton = null!, rightButton = null!, infoButton = null!;
    [Authored(Required = true)] public DisplayCaseScrollSyncer scrollSyncer = null!;
    [Authored] public UIMaterialFill? progressBar;
    [Authored] public Text? title;
    [Authored] public SoundFX? completeSound;
    [Authored] public ParticleEmitter? completeParticles;
    [Authored(Required = true)] public IdleCollectorUI collectorButtonTemplate = null!;

    /// <summary>Its middle is over the middle of the page.</summary>
    [Authored(Required = true)] public SceneObject collectorButtonRoot = null!;

    private readonly Dictionary<long, IdleCollectorUI> _collectorButtons = [];

    /// <summary>Kept, because a restart removes the service while this still has a frame to live.</summary>
    private RootObjectStore? _store;

    private SetArchetype? _collectionSet;
    private InterestTarget? _collectorsInterestTarget;
    private int _numPages, _curPage;

    public event Action? OnLeftArrowClicked, OnRightArrowClicked;

    private static bool HoldsCollectors => TickworkService.Current.IsInEvent;

    public void Init(int numPages)
    {
        _numPages = numPages;
        _store = ServiceManager.Resolve<RootObjectStore>();
        title?.Value = LanguageManager.Get(HoldsCollectors ? "CollectorsInfoPopupPanelName" : "DisplayCaseInfoPopupName");
        scrollSyncer.Enabled = leftButton.Owner.ActiveSelf = rightButton.Owner.ActiveSelf = numPages > 1;
        scrollSyncer.Recentre();
        UpdatePageText(0);
    }

    public void RegisterInterestTargets(InterestIndicatorSet set) => _collectorsInterestTarget = set.Register(Transform);

    public void SetCollectionSet(SetProgress? setProgress)
    {
        _collectionSet = setProgress?.Archetype;
        var (owned, total) = (_collectionSet?.OwnedMemberCount ?? 0, _collectionSet?.MemberCount ?? 0);
        collectionName.Value = _collectionSet?.name ?? "";
        progressText.Value = $"{owned}/{total}";
        progressBar?.SetFill((float)owned / Math.Max(1, total));
    }

    /// <summary>Answers the member who has completed the set.</summary>
    public void CelebrateSet()
    {
        completeSound?.PlayOnce();
        completeParticles?.Play();
    }

    /// <param name="page">Counts from 0.</param>
    public void UpdatePageText(int page)
    {
        _curPage = page;
        pageNumberText.Value = $"{page + 1} / {_numPages}";
    }

    public void OnPageSettled(bool isRight, bool moved)
    {
        if (moved)
            UpdatePageText((_curPage + (isRight ? 1 : _numPages - 1)) % _numPages);
    }

    /// <summary>Adds the collect button of a collector. It shows while the player owns that collector.</summary>
    /// <param name="archetype">The collector's definition.</param>
    /// <param name="x">Where the collector stands, from the middle of the page.</param>
    public void SetCollectionButtonForAgentRig(CollectorArchetype archetype, float x)
    {
        if (_collectorButtons.ContainsKey(archetype.id))
            return;

        var widget = _collectorButtons[archetype.id] = collectorButtonTemplate.Instantiate(collectorButtonRoot);
        widget.Transform.Position = new Vector2(x, 0);
        if (archetype.reward_image is null)
            Log.Error("Collector rewardImage is null", this);

        widget.generatorIcon.Owner.Get<WebSprite>()?.ImageRef = archetype.reward_image;
        widget.collectorRewardIcon?.Owner.Get<WebSprite>()?.ImageRef = archetype.reward_image;
        if (TickworkService.Current.ServerContent.GetActiveTheme() is { } theme)
            widget.UseEventTheme(theme);
        widget.collectBtn.Clicked.Add(() => CollectorHelper.CollectFromCollector(archetype));
    }

    public bool IsAnyCollectorReady()
    {
        foreach (var id in _collectorButtons.Keys)
        {
            if (ProgressOf(id) >= 1)
                return true;
        }

        return false;
    }

    protected override void OnCreated()
    {
        leftButton.Clicked.Add(LeftArrowClicked);
        rightButton.Clicked.Add(RightArrowClicked);
        infoButton.Clicked.Add(InfoButtonClicked);
    }

    protected override void OnFrame()
    {
        foreach (var (id, widget) in _collectorButtons)
        {
            var progress = ProgressOf(id);
            widget.Owner.ActiveSelf = progress is not null;
            widget.SetProgress(progress ?? 0);
            widget.collectBtn.Interactable = progress >= 1;
            widget.CollectorFull(progress >= 1);
        }

        _collectorsInterestTarget?.Set(IsAnyCollectorReady());
    }

    /// <summary>How full a collector is, from 0 to 1; null if the player does not own it.</summary>
    private float? ProgressOf(long collectorId) => _store?.Get<Collector>(collectorId) switch
    {
        null => null,
        { NextCollectTime.IsIncomplete: false } => 1,

        // Short of 1, or rounding would wake the button of a slow collector before it can be claimed.
        var filling => Math.Min(1 - filling.NextCollectTime.SecondsFromNow / filling.DurationInSeconds, 0.9999f),
    };

    private void LeftArrowClicked() => Guard.Raise(OnLeftArrowClicked);

    private void RightArrowClicked() => Guard.Raise(OnRightArrowClicked);

    private void InfoButtonClicked()
    {
        if (HoldsCollectors)
            CollectorsInfoPopupPanel.OpenWith();
        else
            DisplayCaseInfoPopup.OpenWith(_collectionSet);
    }
}
