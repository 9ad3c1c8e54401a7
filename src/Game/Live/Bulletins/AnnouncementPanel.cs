/*
 * Shows one announcement with its title, text and optional picture. OpenWith puts the announcement
 * and the follow-up into fields and opens the panel, OnOpen copies the announcement to the
 * widgets, and closing hands the follow-up to CloseWith. OnClose empties both fields, so neither
 * outlasts one opening.
 */
using Game.Online.Platform.Announcements;
using Game.Ui;

namespace Game.Live;

/// <summary>A popup that shows a single announcement.</summary>
public sealed class AnnouncementPanel : UIPanel
{
    [Authored(Required = true)] public Button actionButton = null!;
    [Authored(Required = true)] public Text actionButtonText = null!;
    [Authored(Required = true)] public Text titleText = null!;
    [Authored(Required = true)] public Text bodyText = null!;
    [Authored(Required = true)] public WebSprite image = null!;

    private AnnouncementView? _announcement;
    private Action? _next;

    protected override Selectable FirstFocus => actionButton;

    /// <param name="next">Runs after the player has closed the popup with either button, or if it cannot be loaded.</param>
    public static void OpenWith(AnnouncementView announcement, Action? next) =>
        UIMgr.Current.EnsurePanel<AnnouncementPanel>(panel =>
        {
            // Both fields must be set before Open, because OnOpen reads the announcement and shows
            // blank texts without it.
            panel._announcement = announcement;
            panel._next = next;
            panel.Open();
        }).Else(next);

    public override void OnStandaloneRun() => _announcement = new AnnouncementView
    {
        title = "Lost property",
        body = "Found on the harbour steps: one tide. The owner has since collected it, twice.",
        clientDataList = [new("image.file", "room/tide_wheel")],
    };

    protected override void OnCreated()
    {
        base.OnCreated();
        actionButton.Clicked.Add(OnCloseClicked);
    }

    protected override void OnOpen()
    {
        titleText.Value = _announcement?.title ?? "";
        bodyText.Value = _announcement?.body ?? "";
        image.ImageRef = _announcement?.ToImageRef();
        // Switches the parent, not just the image, so whatever surrounds the picture is hidden too
        // when the client data names no file.
        image.Owner.Parent?.ActiveSelf = image.ImageRef is not null;
        actionButtonText.Value = LanguageManager.Get("Confirm");
    }

    /// <summary>
    /// The follow-up is read here as an argument, before OnClose sets the field to null.
    /// </summary>
    protected override void OnCloseClicked() => CloseWith(_next);

    protected override void OnClose()
    {
        _announcement = null;
        _next = null;
    }
}
