using Game.Store;

namespace Game.Collection;

/// <summary>The screen that a <see cref="GeneratorUpgradeUI"/> reports its taps to.</summary>
public interface IGeneratorUpgradeDelegate : IShopReturn
{
    void TryUpgrade(GeneratorUpgrade upgrade);

    void ShowInfo(GeneratorUpgrade upgrade);
}
