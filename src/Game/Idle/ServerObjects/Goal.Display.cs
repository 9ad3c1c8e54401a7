using System.Globalization;
using Game.IdleScreen;
using Game.Online.Resources;
using Game.Rewards;
using Game.Serialization;
using Game.Social;
using Game.Ui.UISystem;

namespace Game.Idle;

// How a goal reads and looks.
public sealed partial class Goal
{
    private const string IconAtlas = "ui_icons_general";

    private static readonly ImageRef InsightIcon = new("icon_insight_contacts", IconAtlas);
    private static readonly ImageRef PurchasesIcon = new("icon_store", IconAtlas);
    private static readonly ImageRef AutomateIcon = new("icon_automate_color", IconAtlas);
    private static readonly ImageRef ShardsIcon = new("icon_shards", IconAtlas);
    private static readonly ImageRef ClockIcon = new("icon_clock", IconAtlas);
    private static readonly ImageRef MissionsIcon = new("icon_exclamation", IconAtlas);

    private string? _name;
    private ImageRef? _icon;

    /// <summary>Empty until the goal's definition, and that of its target, have arrived.</summary>
    public string Name => (_name ??= GetName()) ?? "";

    public ImageRef? Icon => _icon ??= GetIcon();

    public Engine.Drawing.Material? Material => GetMaterial();

    public string ProgressionLocalized => Format(progression, addUnits: false);

    public string TargetProgressionLocalized => Format(dynamicTargetProgression, addUnits: true);

    public IDisplayableResource? TargetResource => Archetype is { Target: { Length: > 0 } symbol }
        ? ResourceCache.Current.GetCached(symbol) as IDisplayableResource
        : null;

    private bool CountsIdleCurrency => Archetype?.GoalType
        is GoalType.collect_idle_currency or GoalType.dynamic_collect_idle_currency or GoalType.spend_idle_currency;

    private bool IsMeasuredInIdleCurrency => CountsIdleCurrency || Archetype?.GoalType is GoalType.reach_cash_production;

    public void OnGoalIndexChanged() => (_name, _icon) = (null, null);

    private string? GetName()
    {
        if (Archetype is not { } goal)
            return null;

        var (count, target) = ((int)goal.Amount, TargetResource?.Name);
        var targets = TargetResource?.NameFor(count);
        return goal.GoalType switch
        {
            GoalType.automate_generators => Text("GoalAutomateGenerators", count),
            GoalType.automate_specific_generator => Text("GoalAutomateSpecificGenerator", target),
            GoalType.buy_specific_generator => Text("GoalBuySpecificGenerator", target),
            GoalType.collect_any_upgradeable => Text("GoalCollectAnyUpgradeable", count),
            GoalType.collect_idle_currency => Text("GoalCollectIdleCurrency", Unbroken(goal.Amount)),
            GoalType.reach_cash_production => Text("GoalReachCashProduction", Unbroken(goal.Amount)),
            GoalType.collect_from_specific_generator => Text("GoalCollectFromSpecificGenerator", target, count),
            GoalType.collect_virtual_currency => Text("GoalCollectVirtualCurrency", goal.Amount, targets),
            GoalType.complete_missions => Text("GoalCompleteMissions", count),
            GoalType.complete_trades => Times("GoalCompleteTrades", count),
            GoalType.dynamic_collect_idle_currency => Text("GoalDynamicCollectIdleCurrency", Unbroken(dynamicTargetProgression)),
            GoalType.get_generator_units_for_all_generators => Text("GoalGetGeneratorUnitsForAllGenerators", count),
            GoalType.get_generator_units_for_generators =>
                Text("GoalGetGeneratorUnitsForGenerators", (int)goal.OtherAmount, count),
            GoalType.get_generator_units_for_specific_generator =>
                Text("GoalGetGeneratorUnitsForSpecificGenerator", count, targets),
            GoalType.get_total_generator_units => Text("GoalGetTotalGeneratorUnits", count),
            GoalType.hit_generator_unit_targets => Times("GoalHitGeneratorUnitTargets", (int)dynamicTargetProgression),
            GoalType.make_purchases => Times("GoalMakePurchases", count),
            GoalType.spend_idle_currency => Text("GoalSpendIdleCurrency", Unbroken(goal.Amount)),
            GoalType.spend_virtual_currency => Text("GoalSpendVirtualCurrency", count, targets),
            GoalType.start_missions => Text("GoalStartMissions", count),
            GoalType.upgrade_specific_upgradeable => Times(UpgradeKey(goal.Target), count, target),
            GoalType.upgrade_any_upgradeable => Times(UpgradeAnyKey(goal.Target), count),
            GoalType.forced_idle => Text("GoalForcedIdle", Timestamp.FormatHumanLong(count)),
            _ => "",
        };
    }

    private ImageRef? GetIcon() => Archetype?.GoalType switch
    {
        null => null,
        _ when IsMeasuredInIdleCurrency => ContentArchetype.IdleCurrencyIcon,
        GoalType.automate_generators => AutomateIcon,
        GoalType.collect_any_upgradeable or GoalType.upgrade_any_upgradeable => ShardsIcon,
        GoalType.start_missions or GoalType.complete_missions or GoalType.complete_trades => MissionsIcon,
        GoalType.get_generator_units_for_all_generators or GoalType.get_generator_units_for_generators
            or GoalType.get_total_generator_units or GoalType.hit_generator_unit_targets => InsightIcon,
        GoalType.make_purchases => PurchasesIcon,
        GoalType.forced_idle => ClockIcon,
        { } type when Enum.IsDefined(type) => TargetResource?.Icon,
        _ => new ImageRef("bug_icon", "generic_icon_atlas_info"),
    };

    private Engine.Drawing.Material? GetMaterial() => CountsIdleCurrency ? IdleCurrencyMaterialSource.GetMaterial() : null;

    private string Format(double value, bool addUnits)
    {
        if (IsMeasuredInIdleCurrency)
            return Util.ToIdleCurrencyString(value);
        return Archetype?.GoalType is GoalType.forced_idle
            ? ForcedIdleGoal.GetProgression(value, dynamicTargetProgression, addUnits)
            : value.ToString(CultureInfo.CurrentCulture);
    }

    /// <summary>An amount of idle currency whose suffix stays on its line.</summary>
    private static string Unbroken(double amount) => Util.ToIdleCurrencyString(amount).Replace(' ', '\u00A0');

    private static string UpgradeKey(string symbol) =>
        symbol.StartsWith("agent.", StringComparison.Ordinal) ? "GoalUpgradeSpecificAgent" : "GoalUpgradeSpecificUpgradeable";

    private static string UpgradeAnyKey(string kind) => kind switch
    {
        "agent" => "GoalUpgradeAnyAgent",
        "costume" => "GoalUpgradeAnyCostume",
        "idle_generator" => "GoalUpgradeAnyGenerator",
        _ => "GoalUpgradeAnyUpgradeable",
    };

    /// <summary>Words a count, where once has a text of its own: "Make the next swap", but "Make 2 swaps".</summary>
    private static string? Times(string key, int count, params object?[] words) =>
        count == 1 ? Text($"{key}Once", words) : Text(key, [.. words, count]);

    /// <summary>Null while a word is missing, so that half a sentence is never kept.</summary>
    private static string? Text(string key, params object?[] words) =>
        words.Contains(null) ? null : LanguageManager.Get(key, words);
}
