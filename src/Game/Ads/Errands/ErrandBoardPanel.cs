using Game.Online.GameServer;
using Game.Ui;

namespace Game.Ads;

/// <summary>Lists the errands with their progress, and hands in those that are done. The pay arrives as a grant.</summary>
public sealed class ErrandBoardPanel : UIPanel
{
    [Authored(Required = true)] public SceneObject rowContainer = null!;
    [Authored(Required = true)] public ErrandRow rowTemplate = null!;

    /// <summary>Shown while the server lists no errand.</summary>
    [Authored(Required = true)] public SceneObject emptyNote = null!;

    private Action? _onClosed;

    private ViewPool<ErrandRow> Rows => field ??= new(rowTemplate, rowContainer);

    /// <summary>Opens with the list as it was last fetched, and asks for the progress made since.</summary>
    public void Show(Errand[] errands, Action onClosed)
    {
        _onClosed = onClosed;
        Fill(errands);
        Open();
        Refresh();
    }

    public override void OnStandaloneRun() => Fill(
    [
        new() { title = "Light six lamps", progress = 6, target = 6, reward = SampleAdRewards.Sunstones(6) },
        new() { title = "Light twelve lamps", progress = 6, target = 12, reward = SampleAdRewards.Sunstones(10) },
    ]);

    protected override void OnClose() => Once.Take(ref _onClosed)?.Invoke();

    private void Refresh() => NetMsg.Get("errands/list").OnSuccess(OnListed).Send();

    private void OnListed(Response response)
    {
        if (this.IsAlive())
            Fill(ErrandList.In(response));
    }

    private void Fill(Errand[] errands)
    {
        emptyNote.ActiveSelf = errands.Length == 0;
        Rows.Show(errands, (row, errand) => row.Set(errand, HandIn));
    }

    private void HandIn(Errand errand)
    {
        uiMgr.AddLock(this);
        NetMsg.Post("errands/claim")
            .Param("errand", errand.key)
            .OnSuccess(response =>
            {
                uiMgr.RemoveLock(this);
                OnListed(response);
            })
            .OnError(response =>
            {
                uiMgr.RemoveLock(this);
                ErrorLogger.HandleError(response);

                // If only the reply was lost, the errand has been paid.
                Refresh();
            })
            .Send();
    }
}
