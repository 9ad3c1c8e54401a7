namespace Game.Live;

/// <summary>Scales its object, which holds the whole fight, so that it covers a window of any shape.</summary>
public sealed class BossFightCamera : Component
{
    /// <summary>Converts a point of the world to shares of the screen, from (0, 0) at its lower left to (1, 1).</summary>
    public static Vector2 ToViewport(Vector2 worldPoint) => worldPoint / Runtime.Host.ScreenSize;

    protected override void OnEnabled() => Cover();

    protected override void OnLateFrame() => Cover();

    private void Cover()
    {
        var ratio = (Transform.Parent?.Size ?? Transform.Size) / Transform.Size;
        Transform.Scale = new Vector2(Math.Max(ratio.X, ratio.Y));
    }
}
