namespace Game.Framework;

/// <summary>Disables the components of a scene that are not meant for the platform the game runs on.</summary>
public sealed class DisableComponentsOnPlatform : Component
{
    private const Platform Current = Platform.Standalone;

    public enum Platform { Editor, Standalone, iOS, Android, WebGL }

    [Authored] public PlatformSensitiveComponent[] disableComponents { get; set; } = [];

    protected override void OnCreated()
    {
        foreach (var entry in disableComponents)
        {
            if (entry.platformToDisableOn == Current && entry.component.IsAlive())
                entry.component.Enabled = false;
        }
    }

    [Authored]
    public sealed class PlatformSensitiveComponent
    {
        [Authored] public Component? component { get; set; }

        [Authored] public Platform platformToDisableOn { get; set; }
    }
}
