/*
 * Adds bonuses to a cost table so that it can serve as a generator's upgrade. The bonuses are read
 * without a generator and bound to one by BonusesFor.
 */
using Backend.Definitions.Idle;
using Backend.Definitions.Reading;
using Tickwork;

namespace Backend.Definitions.Collection;

/// <summary>The levels of a generator's upgrade: their costs, and the bonuses that each gives to that generator.</summary>
internal sealed class Upgrades : LevelCosts
{
    private readonly Bonus[] _bonuses;

    public Upgrades(Source source) : base(source)
    {
        _bonuses = Bonus.ReadAll(source);
        // BonusesFor sets the generator itself and would overwrite an authored one.
        if (_bonuses is [] || _bonuses.Any(bonus => bonus.Generator is not null))
            throw source.Problem("at least one <bonus> is needed, and none may have a \"for\"");
        if (_bonuses.Any(bonus => bonus.Category.Operation != ModifierOperator.MULTIPLY || bonus.Amounts[0] != 1))
            throw source.Problem("every machine has the first level for free, so it must multiply by 1");
    }

    /// <summary>
    /// Returns copies, so the bonuses held here stay unbound and the table can be used for several
    /// generators.
    /// </summary>
    public Bonus[] BonusesFor(GeneratorDefinition generator) =>
        [.. _bonuses.Select(bonus => bonus with { Generator = generator })];
}
