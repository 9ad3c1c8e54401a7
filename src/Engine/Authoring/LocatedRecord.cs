using Engine.Assets;

namespace Engine.Authoring;

/// <summary>
/// An authored record that remembers where it is written, for faults that show only once the whole file has been read.
/// </summary>
public abstract class LocatedRecord
{
    internal ContentError Origin { get; set; } = new("(no file)", 0, "");

    /// <summary>Logs a warning with the record's file and line. It fails the <see cref="ContentCheck"/>, not the load.</summary>
    public void Warn(string message) => Log.Warning($"{Origin with { Message = message }}");
}
