using Engine.Drawing;
using Game.Idle;
using Game.Online.Resources;
using Game.Ui.UISystem;
using Tickwork;

namespace Game.IdleScreen;

/// <summary>The words and pictures of bonuses: what a category is called, and whom a modifier helps.</summary>
public static class ModifierDisplayUtil
{
    public const string GeneratorPayoutCategory = "idle_modifier_category.generator_payout_multiplicative";
    public const string GeneratorSpeedCategory = "idle_modifier_category.generator_speed_multiplicative";
    public const string AscensionPowerCategory = StageBonuses.AscensionPowerCategory;

    private const string Atlas = "ui_icons_general";

    private static readonly ImageRef sPayoutIcon = new("icon_idle_currency", Atlas);
    private static readonly ImageRef sSpeedIcon = new("icon_clock", Atlas);
    private static readonly ImageRef sShootoutIcon = new("icon_shootout", Atlas);

    public static string? GetBonusKey(string categoryId) => Describe(categoryId)?.Key;

    public static string? GetShortBonusKey(string categoryId) => GetBonusKey(categoryId) is { } key ? key + "Short" : null;

    public static string? GetNameKey(string categoryId) => GetBonusKey(categoryId) is { } key ? key + "Name" : null;

    public static string GetName(string categoryId) => GetNameKey(categoryId) is { } key ? LanguageManager.Get(key) : "";

    public static ImageRef? GetBonusIcon(string categoryId) => Describe(categoryId)?.Icon;

    public static Material? GetBonusMaterial(string categoryId) =>
        categoryId == GeneratorPayoutCategory ? IdleCurrencyMaterialSource.GetMaterial() : null;

    public static string FormatBonus(IModifierData data, int index) =>
        FormatBonus(data.modifierCategoryId, data.GetAmount(index));

    public static string FormatBonus(string categoryId, double bonus) => Format(GetBonusKey(categoryId), bonus);

    public static string FormatBonusShort(IModifierData data, int index) =>
        Format(GetShortBonusKey(data.modifierCategoryId), data.GetAmount(index));

    /// <summary>"x1.5".</summary>
    public static string FormatFactor(double bonus) => "x" + Util.ToIdleBonusString(bonus);

    public static IDisplayableResource? FindTarget(IModifierData data) =>
        data.affectAll ? GlobalModifierTarget.Instance : FindDisplayableResource(data.modifiableId);

    /// <param name="modifiableId">Null stands for all generators.</param>
    public static IDisplayableResource? FindTarget(string? modifiableId) =>
        modifiableId is null ? GlobalModifierTarget.Instance : FindDisplayableResource(modifiableId);

    public static IDisplayableResource? FindDisplayableResource(string? modifiableId) =>
        modifiableId is null ? null : ResourceCache.Current.GetCached(modifiableId) as IDisplayableResource;

    public static IDisplayableResource? FindFirstTarget(IModifier modifier) =>
        modifier.modifierDataCollection.modifierDatas is [var first, ..] ? FindTarget(first) : null;

    public static IModifierData? FindModifierOfCategory(IModifierDataCollection collection, string categoryId) =>
        collection.modifierDatas.FirstOrDefault(data => data.modifierCategoryId == categoryId);

    public static bool AffectsGenerator(string modifiableId, IModifierData data) =>
        data.modifiableId == modifiableId || (data.affectAll && data.modifierCategoryId != AscensionPowerCategory);

    private static string Format(string? key, double bonus) =>
        key is null ? "" : LanguageManager.Get(key, Util.ToIdleBonusString(bonus));

    private static (string Key, ImageRef Icon)? Describe(string categoryId) => categoryId switch
    {
        GeneratorPayoutCategory => ("BonusGeneratorPayout", sPayoutIcon),
        GeneratorSpeedCategory => ("BonusGeneratorSpeed", sSpeedIcon),
        AscensionPowerCategory => ("BonusAscensionPower", sShootoutIcon),
        _ => null,
    };

    /// <summary>Stands for all generators at once.</summary>
    public sealed class GlobalModifierTarget : IDisplayableResource
    {
        private GlobalModifierTarget()
        {
        }

        public static GlobalModifierTarget Instance { get; } = new();

        public ImageRef Icon { get; } = new("icon_HQ", Atlas);

        public string Name => LanguageManager.Get("GlobalModifierTarget");

        public string ShortName => Name;
    }
}
