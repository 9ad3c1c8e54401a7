using Game.DevConsole;

namespace Game.Shell;

/// <summary>Tells a tester which server and which build this is. In production only the console brings it up.</summary>
public sealed class VersionOverlay : Component
{
    [Authored(Required = true)] public Text server = null!, p4Revision = null!;

    /// <returns>Whether it can now be seen.</returns>
    public bool Toggle()
    {
        server.Value = ConfigDatabase.GetString("server");
        return Owner.ActiveSelf = !Owner.ActiveSelf;
    }

    protected override void OnFirstFrame()
    {
        (server.Value, p4Revision.Value) = (ConfigDatabase.GetString("server"), BuildVersion.Revision);
        GameCommands.versionOverlay = this;
        Owner.ActiveSelf = !ConfigDatabase.IsProduction;
    }
}
