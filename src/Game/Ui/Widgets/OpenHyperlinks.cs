using Engine.Hosting;
using Engine.Interaction;
using Engine.Platform;

namespace Game.Ui;

/// <summary>Opens the links in the label of its object, whose ids are web addresses.</summary>
public sealed class OpenHyperlinks : Component, IPressHandler, ICursorSource
{
    public void OnPointerDown(PointerEvent pointer)
    {
        if (LinkAt(pointer.Position) is { } address)
            Links.Open(address);
    }

    public void OnPointerUp(PointerEvent pointer) { }

    public CursorShape? CursorAt(Vector2 position) => LinkAt(position) is null ? null : CursorShape.Hand;

    private string? LinkAt(Vector2 position) => Owner.Get<Text>()?.LinkAt(position);
}
