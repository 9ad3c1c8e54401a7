using Game.Online.Platform;
using Game.Online.Platform.Leaderboards;
using Game.Ui;

namespace Game.Live;

/// <summary>
/// Base of the two panels that list a leaderboard. Each opening fetches the top of the board and the player's row.
/// </summary>
public abstract class LeaderboardPanel : EventPanel
{
    private const int MaxRows = 200;

    [Authored(Required = true)] public AbstractVirtualList rankList = null!;

    private string _leaderboardId = "";
    private Action? _backAction;

    /// <summary>Null until the board has arrived.</summary>
    protected LeaderboardListSource? Source { get; private set; }

    /// <param name="backAction">Runs after the player has closed the panel.</param>
    protected void OpenOn(string leaderboardId, Action? backAction)
    {
        _leaderboardId = leaderboardId;
        _backAction = backAction;
        Open();
    }

    protected abstract void ShowBoard(LeaderboardListSource source);

    protected override void OnOpen()
    {
        base.OnOpen();
        var platform = ServiceManager.Resolve<PlatformService>();
        var qzid = platform.User.id;
        var isStillOpen = true;
        WhileOpen.Add(() => isStillOpen = false);
        if (IsSample)
        {
            Show(SampleEvent.Rankings);
            return;
        }

        platform.Leaderboard.GetBoard(_leaderboardId, from: 0, MaxRows, outlier: qzid)
            .Then(board => Show(board.rankings))
            .Error(ErrorLogger.HandlePlatformError);

        void Show(List<RankEntry> rankings)
        {
            if (isStillOpen)
                ShowBoard(Source = new LeaderboardListSource(rankings, qzid, Theme));
        }
    }

    protected override void OnCloseClicked() => CloseWith(_backAction);

    protected override void OnClose()
    {
        _backAction = null;
        Source = null;
    }

    protected override void OnExitComplete()
    {
        base.OnExitComplete();
        rankList.Clear();
    }
}
