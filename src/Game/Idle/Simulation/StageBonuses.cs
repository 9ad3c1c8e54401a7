using Tickwork;

namespace Game.Idle;

/// <summary>
/// Tells which bonuses do something in the current stage. What is for all generators does so everywhere, and what makes the
/// lantern of the boss fight stronger where that saves a hit.
/// </summary>
public static class StageBonuses
{
    /// <summary>The category of the bonuses for the lantern.</summary>
    public const string AscensionPowerCategory = "idle_modifier_category.ascension_power_multiplicative";

    /// <summary>The damage of the lantern without bonuses, as the fight has it.</summary>
    public const int PlainDamage = 10;

    /// <summary>False where the first hit of the plain lantern drives everybody off.</summary>
    public static bool StrongerLanternHelps => ToughGloamlings is not { Length: 0 };

    private static double[]? ToughGloamlings => ServiceManager.Find<TickworkService>()?.CurrentStage is { } stage
        ? StageArchetype.FindArchetypeForStage(stage)?.toughGloamlings
        : null;

    /// <summary>The first bonus that does something here; null if none does.</summary>
    public static IModifierData? FindBonusForStage(this IModifierDataCollection? bonuses) =>
        bonuses?.modifierDatas.FirstOrDefault(HelpsInStage);

    public static bool HelpsInStage(this IModifierDataCollection? bonuses) => bonuses.FindBonusForStage() is not null;

    public static bool HelpsInStage(this IModifierData bonus) => bonus.modifierCategoryId == AscensionPowerCategory
        ? StrongerLanternHelps
        : bonus.affectAll || IsInStage(bonus.modifiableId);

    /// <summary>Whether one level more does something here.</summary>
    /// <param name="level">The present level; 0 for a costume that is not owned.</param>
    public static bool RaisingHelps(this IModifierDataCollection? bonuses, int level) =>
        bonuses?.modifierDatas.Any(bonus => bonus.modifierCategoryId == AscensionPowerCategory
            ? SavesHits(level == 0 ? 1 : bonus.GetAmount(level - 1), bonus.GetAmount(level))
            : bonus.HelpsInStage()) is true;

    /// <summary>Whether the current stage has that generator. Without a stage, as in a specimen, each counts.</summary>
    public static bool IsInStage(string? generatorId) => ServiceManager.Find<TickworkService>()?.CurrentStage is not { } stage
        || stage.generators.Any(generator => generator.generatorData.id == generatorId);

    /// <summary>Whether any enemy of the boss fight takes fewer hits once a bonus for the lantern has risen.</summary>
    private static bool SavesHits(double bonus, double risenBonus)
    {
        if (ToughGloamlings is not { } toughGloamlings)
            return true;

        double damage = PlainDamage;
        var host = TickworkService.Current;
        host.ModifierManager.ApplyModifiers<AscensionPowerModifierCategoryData>(host.CurrentStage!, ref damage);
        var risenDamage = damage / bonus * risenBonus;
        return toughGloamlings.Any(hitPoints => Hits(hitPoints, risenDamage) < Hits(hitPoints, damage));
    }

    /// <summary>The fight cuts fractions of the damage off, but not those that a division has left.</summary>
    private static double Hits(double hitPoints, double damage) => Math.Ceiling(hitPoints / Math.Floor(Math.Round(damage, 6)));
}
