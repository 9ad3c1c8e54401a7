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
    private int _opening;

    private static PlatformService Platform => ServiceManager.Resolve<PlatformService>();

    /// <summary>Null until the board has arrived.</summary>
    protected LeaderboardListSource? Source { get; private set; }

    /// <param name="backAction">Runs after the player has closed the panel.</param>
    protected void OpenOn(string leaderboardId, Action? backAction)
    {
        _leaderboardId = leaderboardId;
        _backAction = backAction;
        Open();
    }

    /// <param name="isFirst">The panel has just opened, and shows nothing yet.</param>
    protected abstract void ShowBoard(LeaderboardListSource source, bool isFirst);

    protected override void OnOpen()
    {
        base.OnOpen();
        if (IsSample)
            Show(SampleEvent.Rankings);
        else
            FetchBoard().Error(ErrorLogger.HandlePlatformError);
    }

    /// <summary>Fetches the board and shows it, if the panel is still open then.</summary>
    protected Promise<LeaderBoardView> FetchBoard()
    {
        var opening = _opening;
        return Platform.Leaderboard.GetBoard(_leaderboardId, from: 0, MaxRows, outlier: Platform.User.id).Then(board =>
        {
            if (opening == _opening)
                Show(board.rankings);
        });
    }

    protected override void OnCloseClicked() => CloseWith(_backAction);

    protected override void OnClose()
    {
        _backAction = null;
        Source = null;
        _opening++;
    }

    protected override void OnExitComplete()
    {
        base.OnExitComplete();
        rankList.Clear();
    }

    private void Show(List<RankEntry> rankings)
    {
        var isFirst = Source is null;
        ShowBoard(Source = new LeaderboardListSource(rankings, Platform.User.id, Theme), isFirst);
    }
}
