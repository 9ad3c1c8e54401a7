using Tickwork;

namespace Game.Idle;

/// <summary>
/// Tells which bonuses do something in the current stage. What is for all generators, or for the boss fight, does so everywhere.
/// </summary>
public static class StageBonuses
{
    /// <summary>The first bonus that does something here; null if none does.</summary>
    public static IModifierData? FindBonusForStage(this IModifierDataCollection? bonuses) =>
        bonuses?.modifierDatas.FirstOrDefault(HelpsInStage);

    public static bool HelpsInStage(this IModifierDataCollection? bonuses) => bonuses.FindBonusForStage() is not null;

    public static bool HelpsInStage(this IModifierData bonus) => bonus.affectAll || IsInStage(bonus.modifiableId);

    /// <summary>Whether the current stage has that generator. Without a stage, as in a specimen, each counts.</summary>
    public static bool IsInStage(string? generatorId) => ServiceManager.Find<TickworkService>()?.CurrentStage is not { } stage
        || stage.generators.Any(generator => generator.generatorData.id == generatorId);
}
