/*
 * Identifies a rarity by id alone; a copy keeps that id, while the parameterless constructor takes
 * a fresh one.
 */
namespace Tickwork;

/// <summary>A plain rarity record.</summary>
public class RarityData(string id) : IRarityData
{
    public RarityData() : this(FreshId.Next()) { }

    public RarityData(RarityData other) : this(other.id) { }

    public virtual string id { get; } = id;
    public virtual bool isContentSpecific => false;
}
