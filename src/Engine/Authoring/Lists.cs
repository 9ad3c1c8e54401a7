/*
 * Builds arrays and lists through reflection; ItemType both tests for such a type and tells Create
 * what its items are.
 */
using System.Collections;

namespace Engine.Authoring;

/// <summary>Arrays and <see cref="List{T}"/>s, for code that has only their <see cref="Type"/>.</summary>
internal static class Lists
{
    public static Type? ItemType(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GenericTypeArguments[0]
        : null;

    public static IList Create(Type type, object?[] items)
    {
        var array = Array.CreateInstance(
            ItemType(type) ?? throw new ArgumentException($"{type} is neither an array nor a list."), items.Length);
        // SetValue checks each item's type; null among value types becomes their default, such as
        // 0.
        for (var index = 0; index < items.Length; index++)
            array.SetValue(items[index], index);
        // The list's constructor copies the typed array.
        return type.IsArray ? array : (IList)Activator.CreateInstance(type, [array])!;
    }
}
