namespace Tickwork;

/// <summary>A read-only record that is the same for every player.</summary>
public interface IStaticData
{
    string id { get; }

    /// <summary>Whether the player has a separate saved record of it in each content.</summary>
    bool isContentSpecific { get; }
}
