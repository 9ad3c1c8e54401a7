using System.Reflection;
using Game.Ui;

namespace Game.Online.GameServer.Tutorial;

/// <summary>Finds classes by the names that tutorials use for them.</summary>
public static class TutorialUtils
{
    /// <summary>Adds the classes that have the attribute to the map, under its key. The first class of a key keeps it.</summary>
    public static void InitTypes<TAttribute, TBase>(Assembly module, Dictionary<string, Type> map)
        where TAttribute : Attribute, ITutorialTypeKey
    {
        var (attribute, required) = (typeof(TAttribute).Name, typeof(TBase).Name);
        foreach (var type in module.GetTypes())
        {
            if (type.GetCustomAttribute<TAttribute>()?.Key is not { } key)
                continue;

            if (!type.IsSubclassOf(typeof(TBase)))
                Log.Error($"InitTypesIfRequired: {attribute} attribute applied to class not descending from {required} - {key}");
            else if (!map.TryAdd(key, type))
                Log.Error($"InitTypesIfRequired: Key {key} already used for type {attribute}");
        }
    }

    /// <summary>The class in the table of panels that has this name, without its namespace.</summary>
    public static Type? FindTypeForName(string? panel) =>
        UIPanelMapping.GetEntryList().Find(entry => entry.systemType.Name == panel)?.systemType;
}
