using System.Collections;
using System.Collections.Concurrent;

namespace Game.Serialization;

/// <summary>What the streams need to know about a type, asked of reflection once.</summary>
internal sealed class TypeTraits
{
    private static readonly ConcurrentDictionary<Type, TypeTraits> Known = [];

    private TypeTraits(Type type)
    {
        Type = type;
        IsSerializable = type.IsAssignableTo(typeof(ISerializable));
        IsIdentifiable = type.IsAssignableTo(typeof(ISerializeIdentifiable));
        IsList = type.IsAssignableTo(typeof(IList));
    }

    public Type Type { get; }
    public bool IsSerializable { get; }
    public bool IsIdentifiable { get; }
    public bool IsList { get; }

    /// <summary>The elements of a list or an array; plain objects where the type does not say.</summary>
    public TypeTraits Element => field ??= Of(ElementTypeOf(Type));

    public static TypeTraits Of(Type type) => Known.GetOrAdd(type, static type => new TypeTraits(type));

    public static TypeTraits ElementsOf(IList list) => Of(list.GetType()).Element;

    private static Type ElementTypeOf(Type? list) => list is null
        ? typeof(object)
        : list.GetElementType() ?? list.GenericTypeArguments.FirstOrDefault() ?? ElementTypeOf(list.BaseType);
}
