using Backend.Definitions.Idle;
using Backend.Definitions.Reading;
using Tickwork;

namespace Backend.Definitions.Collection;

/// <summary>The levels of a generator's upgrade: their costs, and the bonus that each gives to that generator.</summary>
internal sealed class Upgrades : LevelCosts
{
    public Upgrades(Source source) : base(source)
    {
        Category = source.Reference<CategoryDefinition>("category");
        Amounts = source.Numbers("amounts");
        if (Category.Operation != ModifierOperator.MULTIPLY || Amounts[0] != 1)
            throw source.Problem("every machine has the first level for free, so it must multiply by 1");
    }

    public CategoryDefinition Category { get; }

    public IReadOnlyList<double> Amounts { get; }
}
