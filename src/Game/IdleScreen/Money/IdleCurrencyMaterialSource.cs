using Engine.Drawing;

namespace Game.IdleScreen;

/// <summary>Says with which material the icon of the idle currency is drawn, wherever it appears.</summary>
public sealed class IdleCurrencyMaterialSource : SceneLoadedServiceResolver<IdleCurrencyMaterialSource>
{
    [Authored] public Material? material;

    /// <summary>Null for the icon as it is, which is also the answer while no idle screen is loaded.</summary>
    public static Material? GetMaterial() => ServiceManager.Find<IdleCurrencyMaterialSource>()?.material;
}
