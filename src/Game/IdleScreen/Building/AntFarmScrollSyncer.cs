using Engine.Drawing;

namespace Game.IdleScreen;

/// <summary>Scrolls the building along with the list of rows, and shades what has slid under the top of the screen.</summary>
public sealed class AntFarmScrollSyncer : Component
{
    [Authored(Required = true)] public ScrollView scrollRect = null!;
    [Authored(Required = true)] public WorldLayer cam = null!;
    [Authored(Required = true)] public CanvasGroup shade = null!;

    /// <summary>How far the list has scrolled when the shade is at its darkest.</summary>
    [Authored] public float shadeDistance = 100;

    protected override void OnEnabled()
    {
        cam.Follows = scrollRect.Content;
        scrollRect.ValueChanged.Add(Sync);
        Sync(default);
    }

    protected override void OnDisabled()
    {
        cam.Follows = null;
        scrollRect.ValueChanged.Remove(Sync);
    }

    private void Sync(Vector2 _) => shade.Alpha = Math.Clamp(scrollRect.Content.Position.Y / shadeDistance, 0, 1);
}
