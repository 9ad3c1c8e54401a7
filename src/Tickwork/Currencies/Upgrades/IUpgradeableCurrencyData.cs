namespace Tickwork;

/// <summary>The static record of an upgradeable currency.</summary>
public interface IUpgradeableCurrencyData : IUpgradeData, ICurrencyData, IModifierDataCollection;
