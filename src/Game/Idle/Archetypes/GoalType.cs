/*
 * Pins each kind of goal to an explicit number, so moving a line changes nothing, while renaming
 * or renumbering a member breaks the match with the server's data. A new kind needs an unused
 * number, because C# accepts two members with the same value without complaint.
 */
namespace Game.Idle;

/// <summary>The kinds of goals, spelt and numbered as the server sends them.</summary>
public enum GoalType
{
    automate_generators = 0,
    automate_specific_generator = 1,
    buy_specific_generator = 2,
    collect_any_upgradeable = 3,
    collect_idle_currency = 4,
    reach_cash_production = 5,
    collect_from_specific_generator = 6,
    collect_virtual_currency = 7,
    complete_missions = 8,
    complete_trades = 9,
    dynamic_collect_idle_currency = 10,
    get_generator_units_for_all_generators = 11,
    get_generator_units_for_generators = 12,
    get_generator_units_for_specific_generator = 13,
    get_total_generator_units = 14,
    hit_generator_unit_targets = 15,
    make_purchases = 16,
    spend_idle_currency = 17,
    spend_virtual_currency = 18,
    start_missions = 19,
    upgrade_specific_upgradeable = 20,
    upgrade_any_upgradeable = 21,
    forced_idle = 22,
}
