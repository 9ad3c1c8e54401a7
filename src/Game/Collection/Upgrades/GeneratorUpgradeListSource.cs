using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Ui;

namespace Game.Collection;

/// <summary>The order of the upgrades screen: as built, or those that can be bought first.</summary>
public enum GeneratorFilterType { Standard, CanUpgrade }

/// <summary>The rows of the upgrades screen: the current stage's generators, the other known ones, then the locked.</summary>
public sealed class GeneratorUpgradeListSource(IGeneratorUpgradeDelegate screen) : IListSource
{
    private List<GeneratorUpgrade> _upgrades = [];
    private List<GeneratorArchetype> _locked = [];

    public int Count => _upgrades.Count + _locked.Count;

    /// <summary>Whether an upgrade can be bought that does something in the current stage.</summary>
    public bool HasGoodBuy { get; private set; }

    /// <summary>The row at which tutorials point: that of the first good buy, or else the first.</summary>
    public int MarkedIndex { get; private set; }

    public void Populate(IEnumerable<GeneratorUpgrade> upgrades, long[] archetypeIds, GeneratorFilterType filter)
    {
        var operation = TickworkService.Current.ServerContent;
        var rows = operation.Generators
            .Select(generator => RootObjectStore.Held<GeneratorUpgrade>(generator.Archetype?.id ?? 0))
            .OfType<GeneratorUpgrade>()
            .Union(upgrades.Where(upgrade => upgrade.ContentArchetypeId == operation.ArchetypeId));
        _upgrades = [.. filter == GeneratorFilterType.CanUpgrade ? rows.OrderBy(ReadinessRank) : rows];
        var goodBuy = _upgrades.FindIndex(upgrade => upgrade.CanBeRaised() && upgrade.RaisingHelps());
        (HasGoodBuy, MarkedIndex) = (goodBuy >= 0, Math.Max(0, goodBuy));
        _locked =
        [
            .. archetypeIds.Where(id => RootObjectStore.Held<GeneratorUpgrade>(id) is null)
                .Select(id => ResourceCache.Current.GetCached(id))
                .OfType<GeneratorArchetype>()
                .OrderBy(archetype => archetype.unlockStage < 0 ? int.MaxValue : archetype.unlockStage),
        ];
    }

    public int IndexOf(GeneratorUpgrade upgrade) => _upgrades.IndexOf(upgrade);

    public void SetItem(SceneObject view, int index)
    {
        var cell = view.Get<GeneratorUpgradeUI>()!;
        var isLocked = index >= _upgrades.Count;
        cell.SetDelegate(isLocked ? null : screen);
        if (isLocked)
            cell.SetLocked(_locked[index - _upgrades.Count]);
        else
            cell.Set(_upgrades[index]);
        cell.ApplyTutorialId(index - MarkedIndex);
    }

    private static int ReadinessRank(GeneratorUpgrade upgrade) => upgrade.NextLevelCost switch
    {
        null => 3,
        _ when upgrade.CanBeRaised() => 1,
        _ => 2,
    };
}
