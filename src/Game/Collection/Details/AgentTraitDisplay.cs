using Engine.Drawing;

namespace Game.Collection;

/// <summary>One trait: a dot and a name.</summary>
public sealed class AgentTraitDisplay : Component
{
    [Authored(Required = true)] public TraitDisplayConfig config = null!;
    [Authored(Required = true)] public Graphic dot = null!;
    [Authored(Required = true)] public Text nameText = null!;
    [Authored] public Graphic? plate;

    public void SetOwned(bool owned)
    {
        var mode = owned ? config.owned : config.locked;
        dot.Material = mode.dotMaterial;
        nameText.Color = mode.textColor;
        plate?.Color = mode.plateColor;
    }

    public void SetName(string text) => nameText.Value = text;
}
