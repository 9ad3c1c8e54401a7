using Engine.Drawing;

namespace Game.Collection;

/// <summary>How a trait looks when the agent has it, and when it comes with a costume that is not owned yet.</summary>
public sealed class TraitDisplayConfig : DataAsset
{
    [Authored(Required = true)] public Mode owned = null!, locked = null!;

    [Authored]
    public sealed class Mode
    {
        public Material? dotMaterial;
        public Color textColor;
        public Color plateColor;
    }
}
