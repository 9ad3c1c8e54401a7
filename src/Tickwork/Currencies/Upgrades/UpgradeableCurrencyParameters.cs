/*
 * Hands UpgradeableCurrency its records and managers in one object; required makes the compiler
 * refuse a creation that leaves one out.
 */
namespace Tickwork;

/// <summary>What an upgradeable currency is built from.</summary>
public class UpgradeableCurrencyParameters
{
    public required IActionManager actionManager { get; set; }
    public required IUpgradeableCurrencyManager currencyManager { get; set; }
    public required IUpgradeableCurrencyData currencyData { get; set; }
    public required IUpgradeableCurrencySavedData currencySavedData { get; set; }
    public required IModifierManager modifierManager { get; set; }
}
