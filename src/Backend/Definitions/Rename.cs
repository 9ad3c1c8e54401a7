using Backend.Definitions.Reading;

namespace Backend.Definitions;

/// <summary>Says that the element with this id once had another, so that saves which know the old id are carried over.</summary>
internal sealed class Rename
{
    public Rename(Source source)
    {
        OldKey = source.Key;
        Target = source.Reference<object>("to");
        NewKey = source.Text("to");
    }

    public string OldKey { get; }

    public string NewKey { get; }

    public object Target { get; }
}
