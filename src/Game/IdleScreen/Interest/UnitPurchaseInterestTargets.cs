namespace Game.IdleScreen;

/// <summary>A service while there are rows: lets a tutorial point the list's arrows at the button that buys units.</summary>
public sealed class UnitPurchaseInterestTargets(InterestIndicatorSet set, IEnumerable<IdleGeneratorUI> generatorUIs)
{
    private readonly InterestTarget[] _targets = [.. generatorUIs.Select(row => set.Register(row.purchaseUnitButton.Transform))];

    public InterestTarget? Get(int generatorIndex) => _targets.ElementAtOrDefault(generatorIndex);
}
