using Engine.Drawing;

namespace Game.DevConsole;

/// <summary>Commands that look into the scenes.</summary>
[VexorConsoleCommandProvider]
public sealed class OptionalConsoleCommands
{
    [VexorConsoleCommand("INSPECTOR", "Brings up a debug hierarchy/inspector window", "INSPECTOR")]
    public string Inspector(string[] args)
    {
        Overlay.Toggle<HierarchyDebugger>("console/inspector");
        return "";
    }

    /// <summary>What this engine has for cameras: the layers of the world, and the windows into them.</summary>
    [VexorConsoleCommand("ACTIVE_CAMERAS", "List active cameras.", "ACTIVE_CAMERAS")]
    public string ActiveCameras(string[] args) => string.Concat(
        from camera in Runtime.Scenes.FindAll<Visual>()
        where camera is (WorldLayer or WorldWindow) and { Enabled: true }
        select $"{camera.Owner.Name}    mask: {1 << camera.Owner.Layer}\n");
}
