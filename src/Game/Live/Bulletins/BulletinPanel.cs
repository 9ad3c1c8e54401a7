/*
 * Connects the announcement service, the row source and the detail view. Each delivery of the feed
 * runs UpdateList, which refreshes the rows, finds the selected bulletin again by id and redraws
 * it. A click on a row arrives in OnItemSelected, which moves the selection and marks the bulletin
 * as read. Claims and deletions only send requests; the list itself changes when the service
 * announces the next delivery.
 */
using Game.Online.GameServer;
using Game.Online.Platform.Announcements;
using Game.Shell;
using Game.Ui;

namespace Game.Live;

/// <summary>The bulletin board: the list of the platform's announcements, and the selected one in full.</summary>
public sealed class BulletinPanel : UIPanel
{
    [Authored(Required = true)] public BulletinItemDetails bulletinDetails = null!;
    [Authored(Required = true)] public AbstractVirtualList itemList = null!;
    [Authored(Required = true)] public Text readUnreadCountText = null!;
    [Authored(Required = true)] public Button deleteAllButton = null!;
    [Authored(Required = true)] public Button collectAllButton = null!;

    private readonly BulletinItemListSource _listSource = new();
    private AnnouncementView? _selectedView;

    private static GameAnnouncementService? Service => ServiceManager.Find<GameAnnouncementService>();

    /// <summary>
    /// Empty both when the service is missing and before the first delivery, so callers need no
    /// null check.
    /// </summary>
    private static List<AnnouncementView> Announcements => Service?.Announcements ?? [];

    public static void ClaimAnnouncement(AnnouncementView view) => Service?.ClaimAnnouncement(view);

    public void UpdateList()
    {
        var views = Announcements;
        if (views.Count == 0)
        {
            SetNoMessages();
            return;
        }

        // Rows are sorted anew only when a bulletin has come or gone. Otherwise the old order
        // stays, and reading a bulletin does not move it under the player's finger.
        if (!_listSource.TryRefresh(views))
            _listSource.Populate(views, OnItemSelected);
        collectAllButton.Interactable = GameAnnouncementService.HasUnclaimedAnnouncements(views);
        deleteAllButton.Interactable = true;
        // The first number counts bulletins that are unread or hold a gift. With five bulletins,
        // of which three are read and have no gift, it shows 2/5.
        readUnreadCountText.Value = $"{views.Count - GameAnnouncementService.GetReadAnnouncementsCount(views)}/{views.Count}";

        // A delivery brings new view objects, so the old selection is exchanged for the one with
        // the same id, or null if it is gone.
        _selectedView = views.Find(view => view.id == _selectedView?.id);
        // Also drops a selection whose end time has passed although the feed still lists it.
        Select(IsSelectedViewValid() ? _selectedView : null);
        // Comes after Select, because the rows read the selected id from the source when they are
        // bound.
        itemList.SetSource(_listSource);
    }

    public void SetNoMessages()
    {
        collectAllButton.Interactable = deleteAllButton.Interactable = false;
        readUnreadCountText.Value = "0/0";
        itemList.RemoveSource();
        // The order matters: Select(null) writes the text for an empty selection, which
        // SetNoMessagesView then replaces.
        Select(null);
        bulletinDetails.SetNoMessagesView();
    }

    /// <summary>A bulletin is selected that is still in the feed and has not expired.</summary>
    public bool IsSelectedViewValid() =>
        _selectedView is { } selected && Announcements.Exists(view => view.id == selected.id)
            && !selected.endDateTime.IsComplete();

    public void OnItemSelected(BulletinItem item)
    {
        var view = item.View;
        // Picking the same bulletin again neither redraws the list nor sends another read mark.
        if (view.id == _selectedView?.id)
            return;

        // The source must know the new id before Invalidate, or the redrawn rows would still mark
        // the old one.
        Select(view);
        itemList.Invalidate();
        if (!view.isRead)
            Service?.AnnouncementsService.MarkRead(view.id);
    }

    public void CollectAllRewards()
    {
        // Works on the whole feed, not on the selection, and sends all the gifts as one claim.
        var unclaimed = Announcements.FindAll(view => view.HasClaimsAvailable());
        if (unclaimed.Count == 0)
            return;

        Service?.ClaimAnnouncements(unclaimed);
        bulletinDetails.rewardContainer.ActiveSelf = false;
    }

    /// <summary>Asks first, and refuses while a gift is unclaimed.</summary>
    public void DeleteAllAnnoucements()
    {
        if (GameAnnouncementService.HasUnclaimedAnnouncements(Announcements))
        {
            ConfirmationPopupPanel.BuildNotice()
                .TTitle("UnclaimedRewards").TMessage("UnclaimedRewardsMessage").TConfirmText("Back").Open();
            return;
        }

        // Unread bulletins do not prevent deletion; they only change the wording of the question.
        var hasUnread = GameAnnouncementService.HasUnreadAnnouncements(Announcements);
        ConfirmationPopupPanel.Build()
            .TTitle("ConfirmDeleteAll")
            .TMessage(hasUnread ? "ConfirmDeleteAllUnreadMessage" : "ConfirmDeleteAllMessage")
            .TConfirmText("Okay")
            .TCancelText("Cancel")
            .StartOnCancel()
            .OnConfirm(ConfirmDeleteAll)
            .Open();
    }

    /// <summary>The list empties when the platform has agreed. A gift that has arrived during the question is kept.</summary>
    public void ConfirmDeleteAll() => Service?.AnnouncementsService
        .MarkDeleted([.. Announcements.Where(view => !view.HasClaimsAvailable()).Select(view => view.id)])
        .Error(ErrorLogger.HandlePlatformError);

    protected override void OnCreated()
    {
        base.OnCreated();
        bulletinDetails.Init(ClaimAnnouncement);
        deleteAllButton.Clicked.Add(DeleteAllAnnoucements);
        collectAllButton.Clicked.Add(CollectAllRewards);
    }

    protected override void OnOpen()
    {
        // Listening covers later deliveries only, so UpdateList also runs once for what has
        // already arrived.
        WhileOpen.Listen(GameAnnouncementService.ChangedAnnouncements, UpdateList);
        UpdateList();
    }

    protected override void OnCloseClicked() => CloseWith(() => uiMgr.GotoPanel<GameSettingsMenu>());

    /// <summary>
    /// Forgets just the field; the details and the rows stay filled until OnExitComplete clears
    /// them.
    /// </summary>
    protected override void OnClose() => _selectedView = null;

    protected override void OnExitComplete()
    {
        Select(null);
        itemList.Clear();
    }

    /// <summary>
    /// The one place that keeps field, row source and details in step. Setting only the field would
    /// leave the other two on the old bulletin.
    /// </summary>
    private void Select(AnnouncementView? view)
    {
        _selectedView = view;
        _listSource.SetSelected(view?.id);
        bulletinDetails.SetView(view);
    }
}
