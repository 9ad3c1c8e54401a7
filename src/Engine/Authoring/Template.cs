using System.Xml.Linq;
using Engine.Assets;

namespace Engine.Authoring;

/// <summary>
/// An authored tree of objects: a panel, a widget, a room, a whole scene. It never runs itself; its instances do.
/// </summary>
public sealed class Template : Asset, IFileAsset<Template>
{
    private SceneObject? _root;
    private bool _isBeingBuilt;

    private Template(XElement source) => Source = source;

    public static string[] Extensions { get; } = [".xml"];

    /// <summary>Detached. Built when first asked for, with every parameter at its default.</summary>
    /// <exception cref="ContentException">With all that is wrong in the file.</exception>
    public SceneObject Root => _root ??= Build();

    /// <summary>True for a <c>scene</c>, whose <see cref="Root"/> only holds the true roots together.</summary>
    public bool HasSeveralRoots => Source.Name == "scene";

    internal XElement Source { get; }

    public static bool IsRootElement(XElement element) => element.Name.LocalName is "scene" or "object" or "use";

    public static Template Read(AssetFile file)
    {
        var root = file.ReadXml();
        return IsRootElement(root)
            ? new Template(root)
            : throw new ContentException(root, $"Expected <object>, <use> or <scene>, not <{root.Name}>.");
    }

    /// <inheritdoc cref="SceneObject.Instantiate"/>
    public SceneObject Instantiate(SceneObject? parent = null) => Root.Instantiate(parent);

    private SceneObject Build()
    {
        if (_isBeingBuilt)
            throw new ContentException(Source, "It needs itself, by way of the templates that it names.");

        _isBeingBuilt = true;
        try
        {
            return TreeBuilder.Build(this);
        }
        finally
        {
            _isBeingBuilt = false;
        }
    }
}
