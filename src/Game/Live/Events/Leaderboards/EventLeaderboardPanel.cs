using Game.Ui;

namespace Game.Live;

/// <summary>
/// A leaderboard with the player's own row pinned below it. The claim of an event shows the final ranks in it.
/// </summary>
public sealed class EventLeaderboardPanel : LeaderboardPanel
{
    [Authored(Required = true)] public LeaderboardListItem ownRankItem = null!;

    private LeaderboardMode _mode;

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
        ownRankItem.Owner.ActiveSelf = false;
        base.OnOpen();
    }

    protected override void ShowBoard(LeaderboardListSource source)
    {
        source.ProcessRankings(_mode);
        rankList.SetSourceAndCenterOn(source, 0);
        if (source.FindOwnEntry() is not { } own)
            return;

        ownRankItem.Owner.ActiveSelf = true;
        ownRankItem.Set(own, isPlayer: true, Theme);
    }
}
