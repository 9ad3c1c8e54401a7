namespace Game.Serialization;

/// <summary>Deep copies, and the bindings for enumerations.</summary>
public static class ISerializableExtension
{
    /// <summary>A deep copy of the persistent fields. Only raw dictionary fields are shared with the original.</summary>
    public static T Copy<T>(this T from) where T : ISerializable, new()
    {
        ISerializable copy = new T();
        JsonSerializable.Deserialize(copy, JsonSerializable.Serialize(from), ListMode.kReplace);
        return (T)copy;
    }

    /// <summary>Saves the member's name; loads a name in any letter case, or a number.</summary>
    public static bool SerializeEnum<T>(this IStreamSerializer s, string key, ref T value) where T : struct, Enum
    {
        if (s.isSaving)
        {
            s.SetValue(key, value.ToString());
            return true;
        }
        if (!s.HasKey(key) || s.GetValue(key) is not IConvertible node)
            return false;
        if (node is not string name)
        {
            value = (T)Node.ToEnum(node, typeof(T));
            return true;
        }

        try
        {
            value = Enum.Parse<T>(name, ignoreCase: true);
            return true;
        }
        catch (Exception error) when (error is ArgumentException or OverflowException)
        {
            Log.Error($"Could not parse enum : {key} {name}\n{error.Message}");
            return false;
        }
    }

    /// <summary>Binds a set of flags as its integer value.</summary>
    public static bool SerializeBitfield<T>(this IStreamSerializer s, string key, ref T value) where T : struct, Enum
    {
        var bits = unchecked((int)Node.ToLong(value));
        var handled = s.Serialize(key, ref bits);
        if (handled && s.isLoading)
            value = (T)Enum.ToObject(typeof(T), bits);
        return handled;
    }
}
