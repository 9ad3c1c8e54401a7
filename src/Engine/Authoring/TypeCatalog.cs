using System.Reflection;
using System.Xml.Linq;
using Engine.Assets;

namespace Engine.Authoring;

/// <summary>The classes that content may name: those of the engine and of the assemblies that the program registers.</summary>
public static class TypeCatalog
{
    private static readonly HashSet<Assembly> Assemblies = [typeof(TypeCatalog).Assembly];
    private static readonly Dictionary<Type, Type> Refinements = [];
    private static ILookup<string, Type>? _byName;
    private static AssetKind[]? _assetKinds;

    private static ILookup<string, Type> ByName => _byName ??= Assemblies
        .SelectMany(assembly => assembly.GetTypes())
        .Where(type => type is { IsClass: true, IsAbstract: false, ContainsGenericParameters: false })
        .ToLookup(type => type.Name);

    internal static AssetKind[] AssetKinds => _assetKinds ??= Assemblies
        .SelectMany(assembly => assembly.GetTypes())
        .Where(type => type.IsAssignableTo(typeof(Asset)))
        .Select(AssetKind.Of)
        .OfType<AssetKind>()
        .Distinct()
        .ToArray();

    public static void Register(Assembly assembly)
    {
        if (Assemblies.Add(assembly))
            (_byName, _assetKinds) = (null, null);
    }

    /// <summary>Wherever content names <typeparamref name="T"/>, it gets the program's own kind of it.</summary>
    public static void Refine<T, TRefined>() where TRefined : T => Refinements[typeof(T)] = typeof(TRefined);

    /// <summary>
    /// The subclass that an element is named after. Where two share a name, the end of the namespace goes before it.
    /// </summary>
    internal static Type Resolve(XElement element, Type baseType)
    {
        var name = element.Name.LocalName;
        var matches = ByName[name.Split('.')[^1]]
            .Where(type => type.IsAssignableTo(baseType)
                && $".{type.Namespace}.{type.Name}".EndsWith($".{name}", StringComparison.Ordinal))
            .ToArray();
        if (matches is [var only])
            return Refinements.GetValueOrDefault(only, only);

        var known = ByName.Where(types => types.Any(baseType.IsAssignableFrom)).Select(types => types.Key);
        var meanings = string.Join(" or ", matches.Select(type => type.FullName));
        throw new ContentException(element, matches.Length == 0
            ? $"Expected a kind of {baseType.Name}, but there is none called \"{name}\".{Spelling.Suggest(name, known)}"
            : $"\"{name}\" may be {meanings}: write the end of its namespace before it.");
    }
}
