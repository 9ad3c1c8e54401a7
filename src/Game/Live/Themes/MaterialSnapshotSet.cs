using Engine.Drawing;

namespace Game.Live;

/// <summary>Copies of shared materials, from which those can be put back as they were.</summary>
public sealed class MaterialSnapshotSet
{
    private readonly List<MaterialEntry> _entries = [];

    public void Add(Material material) => _entries.Add(new MaterialEntry(material, material.Copy()));

    /// <summary>Goes from the last to the first, so that the oldest copy of a material wins.</summary>
    public void Restore()
    {
        foreach (var entry in Enumerable.Reverse(_entries))
            entry.source.CopyPropertiesFrom(entry.snapshot);
    }

    private sealed record MaterialEntry(Material source, Material snapshot);
}
