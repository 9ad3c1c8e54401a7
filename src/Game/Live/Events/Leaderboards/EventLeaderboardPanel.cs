using Game.Online.Resources;
using Game.Rewards;
using Game.Ui;

namespace Game.Live;

/// <summary>
/// A leaderboard with the player's own row pinned below it. The claim of an event shows the final ranks in it.
/// </summary>
public sealed class EventLeaderboardPanel : LeaderboardPanel
{
    [Authored(Required = true)] public LeaderboardListItem ownRankItem = null!;

    /// <summary>What the player's rank has won, unless that is nothing.</summary>
    [Authored(Required = true)] public SceneObject ownPrize = null!;

    [Authored(Required = true)] private SceneObject _prizeList = null!;
    [Authored(Required = true)] private RewardItem _prizeTemplate = null!;

    private LeaderboardMode _mode;

    private ViewPool<RewardItem> PrizeViews => field ??= new(_prizeTemplate, _prizeList);

    protected override Selectable? FirstFocus => closeButtons.FirstOrDefault();

    /// <param name="backAction">Runs after the player has closed the panel, or if it cannot be loaded.</param>
    public static void OpenWith(string leaderboardId, LeaderboardMode mode, Action? backAction) =>
        UIMgr.Current.EnsurePanel<EventLeaderboardPanel>(panel =>
        {
            panel._mode = mode;
            panel.OpenOn(leaderboardId, backAction);
        }).Else(backAction);

    protected override void OnOpen()
    {
        ownRankItem.Owner.ActiveSelf = ownPrize.ActiveSelf = false;
        base.OnOpen();
    }

    protected override void ShowBoard(LeaderboardListSource source, bool isFirst)
    {
        source.ProcessRankings(_mode);
        rankList.SetSourceAndCenterOn(source, 0);
        if (source.FindOwnEntry() is not { } own)
            return;

        ownRankItem.Owner.ActiveSelf = true;
        ownRankItem.Set(own, isPlayer: true, Theme);
        ShowPrize(own.rank);
    }

    private void ShowPrize(long rank)
    {
        var ranked = IsSample ? SampleEvent.CreateView() : EventService.DoneEvent;
        if (ranked?.rankRewards.Find(reward => rank >= reward.min && rank <= reward.max) is not { } prize)
            return;

        prize.PrimeRewards(ResourceCache.Current);
        WhenDefinitionsArrive(() =>
        {
            ownPrize.ActiveSelf = true;
            PrizeViews.Show(prize.obtain, (view, obtain) => view.Set(obtain));
        });
    }
}
