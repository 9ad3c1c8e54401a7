/*
 * Fills the detail side of the bulletin board from one announcement view, or with a placeholder
 * text when there is none. SetView stores the view, writes its texts and calls RefreshDisplay,
 * which picks a layout by channel. Each layout sets the gifts, the store link and the promotion
 * together, so nothing from the previous bulletin stays visible. Claiming is left to the callback
 * from Init, which has to be given before the claim button can have an effect.
 */
using Game.Online.Platform.Announcements;
using Game.Ui;

namespace Game.Live;

/// <summary>The selected bulletin in full. Its channel decides what stands under the text: gifts, a link, or an event.</summary>
public sealed class BulletinItemDetails : Component
{
    [Authored(Required = true)] public AbstractVirtualList rewardItemList = null!;
    [Authored(Required = true)] public WebSprite eventPromoImage = null!;
    [Authored(Required = true)] public Text itemTitleText = null!;
    [Authored(Required = true)] public Text summaryText = null!;
    [Authored(Required = true)] public Text bodyText = null!;
    [Authored(Required = true)] public SceneObject rewardContainer = null!;
    [Authored(Required = true)] public SceneObject eventPromoContainer = null!;
    [Authored(Required = true)] public Button claimRewardButton = null!;
    [Authored(Required = true)] public Button patchNotesButton = null!;
    [Authored] public BulletinEventPromoButton? bulletinEventPromoButton;

    /// <summary>Shows while there is no bulletin to show.</summary>
    [Authored] public SceneObject? nothingSelected;

    private AnnouncementView? _view;
    private Action<AnnouncementView>? _onClaimButtonClicked;

    public void Init(Action<AnnouncementView> onClaimButtonClicked)
    {
        _onClaimButtonClicked = onClaimButtonClicked;
        SetUnselected();
    }

    /// <summary>Redraws even for the view that it shows already, since the platform changes views in place.</summary>
    public void SetView(AnnouncementView? view)
    {
        // The view is stored first, because the layouts below read the field and not the
        // parameter.
        _view = view;
        nothingSelected?.ActiveSelf = view is null;
        // For null no texts are written here; RefreshDisplay reaches SetUnselected, which writes
        // the placeholder.
        if (view is not null)
            ShowTexts(view.title, view.summary, view.body);
        RefreshDisplay();
    }

    /// <summary>An unknown channel leaves what stands under the text as it is.</summary>
    public void RefreshDisplay()
    {
        // The null case covers a missing view as well as a view whose channel is null.
        switch (_view?.channel)
        {
            case null:
                SetUnselected();
                break;
            case GameAnnouncementService.AnyChannel:
                ShowGenericView();
                break;
            case GameAnnouncementService.DowntimeChannel:
                ShowDowntimeCompensationView();
                break;
            case GameAnnouncementService.EventPromoChannel:
                ShowEventPromoView();
                break;
            case GameAnnouncementService.GameUpdateChannel or GameAnnouncementService.ServerMaintenanceChannel:
                ShowPatchInfoView();
                break;
        }
    }

    public void SetUnselected() =>
        ShowNothingBut(LanguageManager.Get("BulletinsUnselectedHeader"), LanguageManager.Get("BulletinsUnselected"));

    /// <summary>
    /// Differs from SetUnselected only in its texts: here the feed is empty, there nothing is
    /// picked from it.
    /// </summary>
    public void SetNoMessagesView() =>
        ShowNothingBut(LanguageManager.Get("BulletinsNoMessagesHeader"), LanguageManager.Get("BulletinsNoMessages"));

    public void ShowGenericView() => ShowWithoutPromotion(hasStoreLink: false);

    public void ShowDowntimeCompensationView() => ShowWithoutPromotion(hasStoreLink: true);

    public void ShowPatchInfoView() => ShowWithoutPromotion(hasStoreLink: true);

    public void ShowEventPromoView()
    {
        // Gifts are not offered in this layout, even if the view has some, because DisplayReward
        // is not called.
        rewardContainer.ActiveSelf = patchNotesButton.Owner.ActiveSelf = false;
        eventPromoContainer.ActiveSelf = true;
        eventPromoImage.ImageRef = _view?.ToImageRef();
        // The content entry is the symbol that the button compares with the running event. Without
        // that entry the result is null, and the button is hidden.
        Promote(_view?["content"]);
    }

    /// <summary>A bulletin that has been claimed shows no gifts.</summary>
    public void DisplayReward()
    {
        // The comparison with true turns the null of a missing view into false, so the container
        // is hidden then. It also means that _view is not null where the list is filled.
        var hasGift = _view?.HasClaimsAvailable() is true;
        claimRewardButton.Interactable = rewardContainer.ActiveSelf = hasGift;
        if (hasGift)
            rewardItemList.SetSourceAndCenterOn(
                new SimpleSource<AnnouncementAttachment, BulletinRewardItem>(_view!.attachments), 0);
    }

    public void OnClaimButtonClicked()
    {
        // Checks again at the click, since the view may have changed since it was drawn.
        if (_view is not { } view || !view.HasClaimsAvailable())
            return;

        // The gifts disappear before the claim is answered, so the same button cannot send a
        // second claim meanwhile. A later SetView shows them again if the view still has claims.
        claimRewardButton.Interactable = rewardContainer.ActiveSelf = false;
        _onClaimButtonClicked?.Invoke(view);
    }

    protected override void OnCreated()
    {
        patchNotesButton.Clicked.Add(AppStoreUtility.OpenGamePage);
        claimRewardButton.Clicked.Add(OnClaimButtonClicked);
    }

    private void ShowNothingBut(string title, string body)
    {
        // Must be cleared before ShowWithoutPromotion, whose DisplayReward would otherwise show
        // the gifts of the previous bulletin under the placeholder.
        _view = null;
        nothingSelected?.ActiveSelf = true;
        ShowTexts(title, summary: "", body);
        ShowWithoutPromotion(hasStoreLink: false);
    }

    private void ShowTexts(string title, string summary, string body)
    {
        itemTitleText.Value = title;
        summaryText.Value = summary;
        // An empty summary or body is switched off as an object, not just left blank.
        summaryText.Owner.ActiveSelf = summary.Length > 0;
        bodyText.Value = body;
        bodyText.Owner.ActiveSelf = body.Length > 0;
    }

    private void ShowWithoutPromotion(bool hasStoreLink)
    {
        DisplayReward();
        // The link needs both a layout that wants it and a known game page; without a page id the
        // button would have nothing to open.
        patchNotesButton.Owner.ActiveSelf = hasStoreLink && AppStoreUtility.HasGamePageId();
        eventPromoContainer.ActiveSelf = false;
        Promote(null);
    }

    private void Promote(string? contentSymbol)
    {
        // The promotion button is optional in the layout, so without it there is nothing to
        // update.
        if (bulletinEventPromoButton is not { } button)
            return;

        // Set before Subscribe, because the button's UpdateUI compares this symbol with the
        // running event and hides the button if they differ.
        button.overrideThemeContentSymbol = contentSymbol;
        if (contentSymbol is not null)
        {
            button.Subscribe();
            return;
        }

        button.Unsubscribe();
        button.Owner.ActiveSelf = false;
    }
}
