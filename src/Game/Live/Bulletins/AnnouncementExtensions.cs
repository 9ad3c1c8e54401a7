using Game.Online.Platform.Announcements;
using Game.Ui.UISystem;

namespace Game.Live;

/// <summary>What the game reads from an announcement, beyond its fields.</summary>
public static class AnnouncementExtensions
{
    /// <summary>The picture that its client data names, if any.</summary>
    public static ImageRef? ToImageRef(this AnnouncementView view) =>
        view["image.file"] is { Length: > 0 } file ? new ImageRef(file, view["image.atlas_info"]) : null;

    /// <summary>True if it is unread, or has a gift to claim.</summary>
    public static bool NeedsAttention(this AnnouncementView view) => !view.isRead || view.HasClaimsAvailable();
}
