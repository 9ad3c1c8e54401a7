using Engine;
using Engine.Authoring;
using Engine.Drawing;

namespace Game.Tests.Ui;

/// <summary>Shows what is written as it would be in a file, on a canvas.</summary>
public abstract class CanvasTest : TestGame
{
    private int _shown;

    protected SceneObject Show(string xml)
    {
        var bundle = $"shown{_shown++}";
        Mount(bundle, ("it.xml", xml));
        return Runtime.Assets.Load<Template>($"{bundle}/it").Instantiate(Spawn<Canvas>().Owner);
    }
}
