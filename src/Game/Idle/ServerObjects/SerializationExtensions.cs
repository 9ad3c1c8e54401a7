using Game.Serialization;

namespace Game.Idle;

/// <summary>The binding for the times in idle records, which are seconds since 1970 and not seconds from now.</summary>
public static class SerializationExtensions
{
    /// <summary>Reads such a time, and never writes one. Null is read as undefined.</summary>
    public static bool SerializeIdleAbsoluteTimestamp(this IStreamSerializer s, string key, ref Timestamp target)
    {
        if (!s.isLoading || !s.HasKey(key))
            return false;
        target = s.GetValue(key) is { } seconds
            ? Timestamp.FromDateTime(DateTime.UnixEpoch.AddSeconds(Node.ToDouble(seconds)))
            : default;
        return true;
    }
}
