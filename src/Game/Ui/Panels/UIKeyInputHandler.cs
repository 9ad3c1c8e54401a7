using Engine.Interaction;

namespace Game.Ui;

/// <summary>Hands the back key to the panels. Tab and the arrows are served by the engine's keyboard focus.</summary>
public sealed class UIKeyInputHandler : Component
{
    protected override void OnFrame()
    {
        if (Input.WasBackReleased)
            ServiceManager.Find<UIMgr>()?.OnEscapeKeyPressed();
    }
}
