using Game.Online.Platform.Announcements;
using Game.Ui;

namespace Game.Live;

/// <summary>
/// The rows of the bulletin board: first the unread bulletins without a gift, then all others, each in feed order.
/// </summary>
public sealed class BulletinItemListSource : IListSource
{
    private List<AnnouncementView> _rows = [];

    public string? selectedId;
    public Action<BulletinItem>? itemSelectedCallback;

    public int Count => _rows.Count;

    public void Populate(List<AnnouncementView> views, Action<BulletinItem> callback)
    {
        _rows = [.. views.OrderBy(view => view.isRead || view.HasClaimsAvailable())];
        itemSelectedCallback = callback;
    }

    /// <summary>Takes newer views of the same bulletins and keeps their order, so that no row moves as it is read.</summary>
    /// <returns>False, with nothing changed, if a bulletin has come or gone.</returns>
    public bool TryRefresh(List<AnnouncementView> views)
    {
        List<AnnouncementView> rows = [.. _rows.Join(views, row => row.id, view => view.id, (_, view) => view)];
        if (rows.Count != _rows.Count || rows.Count != views.Count)
            return false;

        _rows = rows;
        return true;
    }

    public void SetSelected(string? id) => selectedId = id;

    public void SetItem(SceneObject view, int index) =>
        view.Get<BulletinItem>()?.Set(_rows[index], itemSelectedCallback, selected: _rows[index].id == selectedId);
}
