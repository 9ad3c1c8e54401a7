using System.Globalization;
using Game.Serialization;

namespace Game.Online.GameServer.Tutorial;

/// <summary>The binding for conditions, whose class depends on their record.</summary>
public static class TutorialConditions
{
    /// <summary>Only loads. Without a record under the key, both are left as they were.</summary>
    /// <exception cref="InvalidDataException">The record's "event" names no condition.</exception>
    public static void SerializeCondition(
        IStreamSerializer s, string key, ref Dictionary<string, string?>? match, ref TutorialCondition? condition)
    {
        if (!s.isLoading || s.GetValue(key) is not IDictionary<string, object?> record)
            return;

        match = record.Keys.ToDictionary(name => name, name => Convert.ToString(record[name], CultureInfo.InvariantCulture));
        condition = TutorialManager.Current.TryCreateCondition(record);
        condition.Match = match;
        JsonSerializable.Deserialize(condition, record);
    }
}
