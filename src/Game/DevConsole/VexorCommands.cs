namespace Game.DevConsole;

/// <summary>Stand-in: the console's front end in the "Loading" scene. There is no console to open yet.</summary>
public sealed class VexorCommands : SceneLoadedServiceResolver<VexorCommands>
{
    public void Initialize()
    {
    }
}
