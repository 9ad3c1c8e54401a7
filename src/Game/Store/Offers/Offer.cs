using System.Globalization;
using Game.Live;
using Game.Online.Platform.Payments;
using Game.Serialization;
using Tickwork;

namespace Game.Store;

/// <summary>
/// A listing that is shown outside the shop. One with a "duration" has a clock of its own on this device, which starts when it
/// is first looked at and outlasts restarts.
/// </summary>
/// <param name="generator">That of an automation offer; null for a special offer.</param>
public sealed record Offer(PlayerStoreView store, PlayerListingView listing, IGenerator? generator)
{
    private static OfferData? _data;

    public static OfferData StoredData => _data ??= OfferData.Load();

    /// <summary>Setting it moves the expiry on this device. The listing's own end stays the earliest.</summary>
    public float SecondsRemaining
    {
        get => TimeRemaining(listing);
        set => StoreExpiry(listing, Now + value);
    }

    private static double Now => (Time.UtcNow - TimeUtil.epoch).TotalSeconds;

    /// <summary>Seconds until the later of the stored expiry and the listing's end; never negative.</summary>
    public static float TimeRemaining(PlayerListingView listing)
    {
        var now = Now;
        if (!StoredData.expirations.TryGetValue(listing.symbol, out var expiry))
        {
            expiry = now;
            if (int.TryParse(listing["duration"], CultureInfo.InvariantCulture, out var duration))
                StoreExpiry(listing, expiry += duration);
        }

        return Math.Max((float)(expiry - now), listing.endTime.SecondsFromNow());
    }

    public static void ClearAllData() => Forget(_ => true);

    /// <summary>Forgets the expiries of events' offers, whose symbols come again with the next event.</summary>
    public static void ClearEventData() => Forget(symbol => symbol.Contains("event", StringComparison.Ordinal));

    public static string GetKnownExpirations() =>
        string.Join('\n', StoredData.expirations.Keys.Append($"Total: {StoredData.expirations.Count}"));

    public void ClearData() => Forget(symbol => symbol == listing.symbol);

    /// <summary>Has the expiries read anew when they are next needed.</summary>
    internal static void Unload() => _data = null;

    private static void StoreExpiry(PlayerListingView listing, double expiry)
    {
        StoredData.expirations[listing.symbol] = expiry;
        StoredData.Save();
    }

    private static void Forget(Func<string, bool> isMeant)
    {
        foreach (var symbol in StoredData.expirations.Keys.Where(isMeant).ToArray())
            StoredData.expirations.Remove(symbol);

        StoredData.Save();
    }

    /// <summary>When each offer expires, by the symbol of its listing, in seconds since 1970.</summary>
    public sealed class OfferData : ISerializable
    {
        private const string Key = "Offers";

        public Dictionary<string, double> expirations = [];

        public static OfferData Load() => StoredJson.Load<OfferData>(Key);

        public void Save() => StoredJson.Save(Key, this);

        public void Serialize(IStreamSerializer s)
        {
            s.SerializeDictionary("expirations", ref expirations);
            expirations ??= [];
        }
    }
}
