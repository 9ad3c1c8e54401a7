using Tickwork;

namespace Game.Idle;

/// <summary>The simulation's saved records by id, all of them server objects of one operation or copies of those.</summary>
public sealed class ServerUserData : IUserSavedData
{
    private readonly Dictionary<string, ISavedData> _savedDataLookup = [];

    public bool isNew { get; set; }

    public string contentId { get; set; } = "";

    GameStateChange ISavedData.statesToDeleteSavedDataOn => GameStateChange.None;

    public void SetContent(Content content) => StoreSavedData(content);

    /// <summary>Starts over from the operation as it stands now. What has no definition yet is left out.</summary>
    public void StoreSavedData(Content content)
    {
        _savedDataLookup.Clear();
        Store(content.Archetype?.TickworkId, content);
        Store(content.CurrencyName, content);
        Store(content.StageArchetype?.TickworkId, content);
        foreach (var generator in content.Generators)
            Store(generator.Archetype?.TickworkId, generator.CreateSavedData());
    }

    public ISavedData? GetSavedData(string id) => _savedDataLookup.GetValueOrDefault(id);

    void ISavedData.Load() { }
    void ISavedData.Save() { }
    void ISavedData.Delete() { }
    void ISavedData.Reset() { }

    private void Store(string? id, ISavedData record)
    {
        if (id is not null)
            _savedDataLookup[id] = record;
    }
}
