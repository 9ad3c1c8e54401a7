using System.Xml.Linq;
using Engine.Assets;

namespace Engine.Authoring;

/// <summary>Gathers what is wrong in a file, so that its author hears all of it at once.</summary>
public sealed class Problems
{
    private readonly List<ContentError> _errors = [];

    public void Add(XObject node, string message) => _errors.Add(ContentError.At(node, message));

    /// <summary>Whatever <paramref name="read"/> throws becomes an error at that node.</summary>
    public void Try(XObject node, Action read)
    {
        try
        {
            read();
        }
        catch (ContentException problem)
        {
            _errors.AddRange(problem.Errors);
        }
        catch (Exception problem)
        {
            Add(node, node is XAttribute attribute ? $"{attribute.Name}: {problem.Message}" : problem.Message);
        }
    }

    public void ThrowIfAny()
    {
        if (_errors.Count > 0)
            throw new ContentException([.. _errors.Distinct().OrderBy(error => (error.File, error.Line))]);
    }
}
