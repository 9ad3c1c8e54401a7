using Engine.Drawing;

namespace Game.Framework;

/// <summary>Shorthands for parts of the interface.</summary>
public static class UIExtensions
{
    /// <summary>Shows or hides a group for the eye and for the pointer alike, without switching its objects off.</summary>
    public static void SetVisible(this CanvasGroup group, bool visible) =>
        (group.Alpha, group.Interactable, group.BlocksPointer) = (visible ? 1 : 0, visible, visible);
}
