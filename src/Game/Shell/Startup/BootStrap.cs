namespace Game.Shell;

/// <summary>All of the boot scene: chooses the configuration, which a restart keeps, and goes on to "Loading".</summary>
public sealed class BootStrap : Component
{
    protected override void OnFirstFrame()
    {
        LoadConfig();
        GameClientApiVersion.Register();
        Runtime.Scenes.Load("Loading");
    }

    private static void LoadConfig()
    {
        var server = DeepLink.GetParameter("server", "");
        if (server.Length > 0 && ConfigDatabase.HasConfigFile($"config-{server}"))
            ConfigDatabase.SetConfigValuesFromFile($"config-{server}");
        else
            ConfigDatabase.Init();
    }
}
