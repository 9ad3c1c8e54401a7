namespace Game.Serialization;

/// <summary>The binding for deadlines, which servers send as seconds from now.</summary>
public static class JsonSerializableExtensions
{
    /// <summary>Only loads: a timestamp means nothing to another run of the program. Null loads as undefined.</summary>
    public static bool SerializeTimestamp(this IStreamSerializer s, string key, ref Timestamp target)
    {
        if (!s.isLoading || !s.HasKey(key))
            return false;

        var node = s.GetValue(key);
        if (!Node.IsScalar(node))
            return false;
        target = node is null ? default : Timestamp.FromOffset(Node.ToFloat(node));
        return true;
    }
}
