using Game.Online.Platform.Events;
using Game.Online.Resources;
using Game.Rewards;
using Game.Ui;

namespace Game.Live;

/// <summary>
/// Presents a running event with its prizes, and leads into it. Before the first entry it asks for a player name.
/// </summary>
public sealed class EventEnterPanel : EventPanel
{
    private const int ParticlesAboveCard = 99;

    [Authored(Required = true)] public SimpleTimerDisplay timer = null!;
    [Authored(Required = true)] public Text infoText = null!;
    [Authored(Required = true)] public AbstractVirtualList rewardList = null!;
    [Authored(Required = true)] public Button startButton = null!;
    [Authored(Required = true)] public BannerableRewardItem milestoneBannerItem = null!;
    [Authored(Required = true)] public BannerableRewardItem leaderboardBannerItem = null!;

    /// <summary>The place, from 1, of the prize that the banner shows of a long list.</summary>
    [Authored] public int defaultMilestoneDisplay = 10;

    /// <summary>The same for a list of at most <see cref="miniMilestoneMaxCount"/> prizes.</summary>
    [Authored] public int miniMilestoneDisplay = 8;

    [Authored] public int miniMilestoneMaxCount = 10;

    /// <summary>What the prize at the default place must be. If it is not, the last prize of the other type is shown.</summary>
    [Authored] public DefaultDisplayType defaultMilestoneType = DefaultDisplayType.Any;

    [Authored] public DefaultDisplayType otherMilestoneType = DefaultDisplayType.AgentCostume;

    private Action? _onStart;

    public enum DefaultDisplayType { Any, AgentOnly, CostumeOnly, AgentCostume }

    protected override Selectable FirstFocus => startButton;

    /// <param name="next">Runs when the player starts the event, after the panel has closed.</param>
    public static void OpenWith(Action next)
    {
        EventService.RunningEvent?.scoreRewards.PrimeRewards();
        EventService.RunningEvent?.rankRewards.PrimeRewards();
        var definitions = ResourceCache.Current;
        definitions.FetchBySymbol("repeatable_dialogue.event_intro", null);
        definitions.FetchBySymbol("repeatable_dialogue.starter_event_intro", null);
        UIMgr.Current.EnsurePanel<EventEnterPanel>(panel =>
        {
            panel._onStart = next;
            panel.Open();
        });
    }

    /// <summary>The prize that stands for all thresholds on the banner. The list must not be empty.</summary>
    public EventReward ChooseMilestoneReward(List<EventReward> rewards)
    {
        miniMilestoneDisplay = Math.Min(miniMilestoneDisplay, miniMilestoneMaxCount);
        if (rewards.Count <= miniMilestoneDisplay)
            return rewards[^1];
        if (rewards.Count <= miniMilestoneMaxCount)
            return rewards[miniMilestoneDisplay - 1];
        if (rewards.ElementAtOrDefault(defaultMilestoneDisplay - 1) is { } usual && Matches(usual, defaultMilestoneType))
            return usual;
        return rewards.FindLast(reward => Matches(reward, otherMilestoneType)) ?? rewards[^1];
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        startButton.Clicked.Add(() => PlayerNamePrompt.AskOnce(Start));
        SortParticles(1);
    }

    protected override void OnOpen()
    {
        CloseUnlessRunning();
        if (IsClosed)
            return;

        base.OnOpen();
        WhileOpen.OnEventChanged(CloseUnlessRunning);

        var running = IsSample ? SampleEvent.CreateView() : EventService.RunningEvent!;
        infoText.Value = EventOverride?.description ?? "";
        leaderboardBannerItem.Owner.ActiveSelf = running.rankRewards.Count > 0;
        timer.Set(running.endTime.IntoTimestamp(), Close);
        WhenDefinitionsArrive(() => ShowRewards(running));
    }

    protected override void OnClose()
    {
        _onStart = null;
        SortParticles(1);
    }

    protected override void OnExitComplete()
    {
        base.OnExitComplete();
        timer.Clear();
        rewardList.Clear();
    }

    private static bool Matches(EventReward reward, DefaultDisplayType type)
    {
        var symbol = reward.obtain.FirstOrDefault()?.symbol ?? "";
        return type switch
        {
            DefaultDisplayType.AgentOnly => symbol.Contains("agent"),
            DefaultDisplayType.CostumeOnly => symbol.Contains("costume"),
            DefaultDisplayType.AgentCostume => symbol.Contains("agent") || symbol.Contains("costume"),
            _ => true,
        };
    }

    private void ShowRewards(EventView running)
    {
        rewardList.SetSourceAndCenterOn(new SimpleSource<EventReward, RewardItem>(running.scoreRewards), 0);
        if (running.scoreRewards.Count > 0)
            milestoneBannerItem.Set(ChooseMilestoneReward(running.scoreRewards), LanguageManager.Get("BannerMilestoneLabel"));
        if (running.rankRewards is [var best, ..])
            leaderboardBannerItem.Set(best, LanguageManager.Get("BannerLeaderboardLabel"));
        SortParticles(ParticlesAboveCard);
        uiMgr.LoadPanel<EventTransitionPanel>();
    }

    private void SortParticles(int aboveCanvas)
    {
        milestoneBannerItem.SetParticleSorting(canvas!.SortOrder + aboveCanvas);
        leaderboardBannerItem.SetParticleSorting(canvas.SortOrder + aboveCanvas);
    }

    private void CloseUnlessRunning()
    {
        if (!IsSample && EventService.GetState() != EventState.MainPhase)
            Close();
    }

    private void Start() => CloseWith(_onStart);
}
