namespace Game.DevConsole;

/// <summary>Puts the console's displays on the screen. Each is a built-in template with a canvas of its own.</summary>
internal static class Overlay
{
    /// <summary>Instantiates a template so that it outlives a restart, and returns the component on its root.</summary>
    public static T Create<T>(string template) where T : Component
    {
        var root = Runtime.Assets.Load<Template>(template).Instantiate();
        root.KeepAcrossScenes();
        return root.GetInChildren<T>(includeInactive: true)!;
    }

    public static T? Find<T>() where T : Component => Runtime.Scenes.FindAll<T>().FirstOrDefault();

    /// <summary>Removes the display if it is there, and otherwise creates it.</summary>
    public static void Toggle<T>(string template) where T : Component
    {
        if (Find<T>() is { } shown)
            shown.Owner.GetInParents<Engine.Drawing.Canvas>()!.Root.Owner.DestroyNow();
        else
            Create<T>(template);
    }
}
