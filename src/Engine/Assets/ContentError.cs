using System.Xml;
using System.Xml.Linq;

namespace Engine.Assets;

/// <summary>Something wrong in authored content. It prints as compilers do, so that editors can jump to it.</summary>
/// <param name="Line">0 if it is about the whole file.</param>
public sealed record ContentError(string File, int Line, string Message)
{
    public static ContentError At(XObject node, string message) =>
        new(node.Document?.Annotation<AssetFile>()?.Location ?? "(no file)", ((IXmlLineInfo)node).LineNumber, message);

    public override string ToString() => Line > 0 ? $"{File}({Line}): {Message}" : $"{File}: {Message}";
}

/// <summary>An asset cannot be had. It lists all that is wrong with the file, not just the first thing.</summary>
public sealed class ContentException(params IReadOnlyList<ContentError> errors) : Exception(string.Join('\n', errors))
{
    public ContentException(XObject node, string message) : this(ContentError.At(node, message)) { }

    public IReadOnlyList<ContentError> Errors => errors;
}
