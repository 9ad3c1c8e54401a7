/*
 * Draws one announcement as a row and reports when the player picks it. Set binds a view and
 * derives the row's state, from which UpdateView sets the dot and the backgrounds. A click goes
 * through OnSelected, which changes the state before it runs the callback given to Set. Set can be
 * called again on the same row and replaces view and callback each time.
 */
using System.Globalization;
using Engine.Drawing;
using Game.Online.Platform.Announcements;
using Game.Ui;
using Game.Ui.UISystem;

namespace Game.Live;

/// <summary>One row of the bulletin board.</summary>
public sealed class BulletinItem : Component
{
    private const string READ_BG_HEX = "#50515E";
    private const string UNREAD_BG_HEX = "#094D76";

    private static readonly Dictionary<string, ImageRef> IconsByChannel = new()
    {
        [GameAnnouncementService.AnyChannel] = Icon("icon_insight"),
        [GameAnnouncementService.DowntimeChannel] = Icon("lootbox_closed_04"),
        [GameAnnouncementService.EventPromoChannel] = Icon("icon_currency_premium_large"),
        [GameAnnouncementService.GameUpdateChannel] = Icon("ad_icon"),
        [GameAnnouncementService.ServerMaintenanceChannel] = Icon("icon_settings"),
    };

    [Authored(Required = true)] public Button selectButton = null!;
    [Authored(Required = true)] public Text titleText = null!;
    [Authored(Required = true)] public SimpleTimerDisplay expiresInText = null!;
    [Authored(Required = true)] public Text receivedDateText = null!;
    [Authored(Required = true)] public Graphic notificationDot = null!;
    [Authored(Required = true)] public WebSprite announcementIcon = null!;
    [Authored(Required = true)] public Graphic readUnreadBg = null!;
    [Authored(Required = true)] public SceneObject selectedBg = null!;

    private Action<BulletinItem>? _onSelected;

    public enum ItemState { Read, Unread, Selected }

    public AnnouncementView View { get; private set; } = new();

    public ItemState itemState { get; private set; } = ItemState.Unread;

    /// <summary>
    /// A gift keeps a bulletin in the Unread state even after it has been read, since
    /// NeedsAttention covers both.
    /// </summary>
    private ItemState UnselectedState => View.NeedsAttention() ? ItemState.Unread : ItemState.Read;

    public void Set(AnnouncementView view, Action<BulletinItem>? callback, bool selected)
    {
        View = view;
        _onSelected = callback;
        titleText.Value = view.title;
        var timeFormat = TimeFormatters.WithFormat(LanguageManager.Get("ExpiresIn"), TimeFormatters.LargestUnit);
        expiresInText.Set(view.endDateTime.IntoTimestamp(), onComplete: null, timeFormat);

        // A bulletin with a gift stays until that is taken.
        expiresInText.Owner.ActiveSelf = !view.HasClaimsAvailable();

        // If parsing fails, date holds the default value, day 1 of month 1 of year 1. The text is
        // still formatted without error, but its object is hidden.
        var hasDate = DateTime.TryParse(view.startDate, CultureInfo.InvariantCulture, out var date);
        receivedDateText.Owner.ActiveSelf = hasDate;
        receivedDateText.Value = LanguageManager.Get("BulletinDate", date.Day, date.Month, date.Year);

        // The caller's selection wins over the read state, so a selected row is not marked Unread
        // even if it has a gift.
        itemState = selected ? ItemState.Selected : UnselectedState;
        UpdateView();
        SetIcon();
    }

    public void UpdateView()
    {
        var isSelected = itemState == ItemState.Selected;
        selectedBg.ActiveSelf = isSelected;
        // A selected row has the dot only for a gift, another row for a gift or an unread text. An
        // unread bulletin without a gift therefore loses its dot on selection, while one with a
        // gift keeps it.
        notificationDot.Owner.ActiveSelf = isSelected ? View.HasClaimsAvailable() : itemState == ItemState.Unread;
        // The colour is left alone while the row is selected; the next update in another state
        // sets it.
        if (!isSelected && Color.TryParse(itemState == ItemState.Unread ? UNREAD_BG_HEX : READ_BG_HEX, out var color))
            readUnreadBg.Color = color;
    }

    /// <summary>An unknown channel leaves the icon as it is.</summary>
    public void SetIcon()
    {
        if (IconsByChannel.TryGetValue(View.channel, out var icon))
            announcementIcon.ImageRef = icon;
    }

    /// <summary>
    /// Derives the state from the view as it is now, rather than restoring the one from before the
    /// selection.
    /// </summary>
    public void Deselect()
    {
        itemState = UnselectedState;
        UpdateView();
    }

    public void OnSelected()
    {
        // A click on the selected row does nothing, so the callback runs only when the selection
        // changes.
        if (itemState == ItemState.Selected)
            return;

        itemState = ItemState.Selected;
        UpdateView();
        _onSelected?.Invoke(this);
    }

    protected override void OnCreated() => selectButton.Clicked.Add(OnSelected);

    private static ImageRef Icon(string name) => new(name, "ui_icons_general");
}
