/*
 * Stores a currency's amount and saves it on every set or reset.
 */
using System.Text.Json.Serialization;

namespace Tickwork;

/// <summary>The amount of a currency.</summary>
public class CurrencySavedData(double amount, string savedId, ISerializer? serializer)
    : SavedRecord(savedId, serializer), ICurrencySavedData
{
    public CurrencySavedData() : this("", null) { }

    public CurrencySavedData(string savedId, ISerializer? serializer) : this(0, savedId, serializer) { }

    /// <summary>
    /// JsonInclude lets the serializer use the protected setter.
    /// </summary>
    [JsonInclude, JsonPropertyName("_amount")]
    public virtual double amount { get; protected set; } = amount;

    /// <summary>
    /// Without a stored record the current amount stays. Nothing is saved, as loading changes
    /// nothing worth writing.
    /// </summary>
    public override void Load() => amount = Stored<CurrencySavedData>()?.amount ?? amount;

    public override void Reset()
    {
        amount = 0;
        Save();
    }

    public virtual void SetAmount(double amount)
    {
        this.amount = amount;
        Save();
    }
}
