namespace Engine.Widgets;

public class Button : Clickable
{
    public Button() => Clicked = new Signal(this);

    /// <summary>Code may raise it too, whether the button is interactable or not.</summary>
    public Signal Clicked { get; }

    protected override void Activate() => Clicked.Raise();
}
