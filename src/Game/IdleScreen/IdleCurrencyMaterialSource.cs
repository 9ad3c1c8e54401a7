using Engine.Drawing;

namespace Game.IdleScreen;

/// <summary>Stand-in: the material that makes the icon of the idle currency glow. The icon is drawn plain.</summary>
public sealed class IdleCurrencyMaterialSource
{
    public static Material? GetMaterial() => null;
}
