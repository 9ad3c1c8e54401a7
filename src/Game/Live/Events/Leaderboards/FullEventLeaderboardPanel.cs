/*
 * Fills two lists on opening: the ranks from a fetched board and the prizes from the running
 * event, or from a sample event in sample mode. Outside sample mode it then fetches the board anew
 * every minute, each result arriving in ShowBoard, and checks on every event change whether the
 * main phase is over.
 */
using Game.Online.Platform.Events;
using Game.Ui;

namespace Game.Live;

/// <summary>
/// The running event's leaderboard with the scores of this moment, beside the prizes of each rank. It closes when the event is
/// over.
/// </summary>
public sealed class FullEventLeaderboardPanel : LeaderboardPanel
{
    [Authored(Required = true)] public AbstractVirtualList rewardList = null!;
    [Authored(Required = true)] public Button findMeButton = null!;
    [Authored(Required = true)] public Button topRankButton = null!;

    /// <param name="backAction">Runs after the player has closed the panel.</param>
    public static void OpenWith(string leaderboardId, Action? backAction)
    {
        // Requested before the panel is even loaded, so the definitions that OnOpen waits for are
        // already on their way.
        EventService.RunningEvent?.rankRewards.PrimeRewards();
        UIMgr.Current.EnsurePanel<FullEventLeaderboardPanel>(panel => panel.OpenOn(leaderboardId, backAction)).Else(backAction);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        topRankButton.Clicked.Add(() => CenterOn(0));
        // Without a source the index is -1, which CenterOn ignores.
        findMeButton.Clicked.Add(() => CenterOn(Source?.FindOwnIndex() ?? -1));
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        var rewards = (IsSample ? SampleEvent.CreateView() : EventService.RunningEvent)?.rankRewards;
        WhenDefinitionsArrive(() => rewardList.SetSource(new SimpleSource<EventReward, RankRewardListItem>(rewards)));
        // A sample follows no live event, so it neither refreshes nor closes by itself.
        if (IsSample)
            return;

        WhileOpen.OnEventChanged(CloseIfOver);
        EveryMinute(() => FetchBoard());
    }

    protected override void ShowBoard(LeaderboardListSource source, bool isFirst)
    {
        source.ProcessRankings(LeaderboardMode.ExtrapolatePlusSelf);
        // Only the first board centres on the player, or on the top if the player is not found.
        // Later ones leave out the centring, so a refresh does not pull the reader back.
        if (isFirst)
            rankList.SetSourceAndCenterOn(source, Math.Max(0, source.FindOwnIndex()));
        else
            rankList.SetSource(source);
    }

    protected override void OnExitComplete()
    {
        base.OnExitComplete();
        // Waits for the exit to complete, so the rows do not vanish while the panel is still
        // closing.
        rewardList.Clear();
    }

    private void CloseIfOver()
    {
        if (EventService.GetState() != EventState.MainPhase)
            Close();
    }

    private void CenterOn(int index)
    {
        if (Source is not null && index >= 0)
            rankList.SetSourceAndCenterOn(Source, index);
    }
}
