namespace Tickwork;

/// <summary>The static record of a currency.</summary>
public interface ICurrencyData : IStaticData, ISavedDataProvider
{
    string rarityId { get; }
}
