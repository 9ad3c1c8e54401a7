using Game.Idle;
using Game.Ui;

namespace Game.Live;

/// <summary>The icon and the name of a live event.</summary>
public sealed class EventHeader : Component
{
    [Authored(Required = true)] public WebSprite icon = null!;
    [Authored] public Text? titleText;

    public void Set(ContentArchetype.EventOverride eventOverride)
    {
        icon.ImageRef = eventOverride.icon;
        titleText?.Value = eventOverride.name;
    }
}
