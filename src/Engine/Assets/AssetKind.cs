using System.Reflection;
using Engine.Authoring;

namespace Engine.Assets;

/// <summary>
/// The static side of an <see cref="IFileAsset{TSelf}"/>, for code that has only a <see cref="Type"/> in hand.
/// </summary>
internal sealed record AssetKind(Type Type, string[] Extensions, Func<AssetFile, Asset> Read, Func<Asset?> Placeholder)
{
    private static readonly Dictionary<Type, AssetKind?> Known = [];

    /// <summary>The kind that the type belongs to, or null if nothing says how to read it.</summary>
    public static AssetKind? Of(Type? type)
    {
        if (type is null)
            return null;
        if (Known.TryGetValue(type, out var kind))
            return kind;

        var readsItself = type.GetInterfaces().Any(contract =>
            contract.IsGenericType && contract.GetGenericTypeDefinition() == typeof(IFileAsset<>)
                && contract.GenericTypeArguments[0] == type);
        return Known[type] = readsItself
            ? (AssetKind?)typeof(AssetKind).GetMethod(nameof(Describe), BindingFlags.Static | BindingFlags.NonPublic)!
                .MakeGenericMethod(type).Invoke(null, null)
            : Of(type.BaseType);
    }

    /// <summary>The kind that reads the file, for callers who do not know it. Plain text is the last resort.</summary>
    public static AssetKind? Of(AssetFile file)
    {
        var kinds = TypeCatalog.AssetKinds.Where(kind => kind.Extensions.Contains(file.Extension));
        if (file.Extension != ".xml")
            return kinds.MinBy(kind => kind.Type == typeof(TextAsset));

        // A root in lower case that is no template's is named after its kind, as <theme> is.
        var root = file.ReadXml();
        if (Template.IsRootElement(root))
            return Of(typeof(Template));
        return kinds.FirstOrDefault(kind => kind.Type.Name.ToLowerInvariant() == root.Name.LocalName)
            ?? Of(typeof(DataAsset));
    }

    private static AssetKind Describe<T>() where T : Asset, IFileAsset<T> =>
        new(typeof(T), T.Extensions, T.Read, () => T.Placeholder);
}
