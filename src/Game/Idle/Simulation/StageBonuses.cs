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
            ? SavesHits(bonus.GainAt(level))
            : bonus.HelpsInStage()) is true;

    /// <summary>The factor by which a level, counted from 0, raises the bonus.</summary>
    public static double GainAt(this IModifierData bonus, int level) =>
        bonus.GetAmount(level) / (level == 0 ? 1 : bonus.GetAmount(level - 1));

    /// <summary>The damage of a hit in the boss fight, once the bonuses for the lantern are applied.</summary>
    public static double DamageWithBonuses(double damage)
    {
        if (ServiceManager.Find<TickworkService>() is { CurrentStage: { } stage } host)
            host.ModifierManager.ApplyModifiers<AscensionPowerModifierCategoryData>(stage, ref damage);

        return damage;
    }

    /// <summary>Whether the current stage has that generator. Without a stage, as in a specimen, each counts.</summary>
    public static bool IsInStage(string? generatorId) => ServiceManager.Find<TickworkService>()?.CurrentStage is not { } stage
        || stage.generators.Any(generator => generator.generatorData.id == generatorId);

    /// <summary>Whether any enemy of the boss fight takes fewer hits if each does so many times the damage.</summary>
    private static bool SavesHits(double gain)
    {
        var damage = DamageWithBonuses(PlainDamage);
        return ToughGloamlings?.Any(hitPoints => Hits(hitPoints, damage * gain) < Hits(hitPoints, damage)) ?? true;
    }

    /// <summary>Only whole points of damage count. A product that should be whole may lie just below, so it is rounded first.</summary>
    private static double Hits(double hitPoints, double damage) => Math.Ceiling(hitPoints / Math.Floor(Math.Round(damage, 6)));
}
