/*
 * Turns the id of a static record into its saved record and caches the result by name.
 * GetSavedData looks up the static record, forms the name and returns the cached object, or has
 * the record create one, which is loaded before it enters the cache. The user record lives outside
 * that cache and supplies the content id for the names.
 */
namespace Tickwork;

/// <summary>Loads each saved record once. The current content's id is part of the name of a content-specific one.</summary>
public class SavedDataManager(IStaticDataManager staticDataManager, ISerializer serializer) : ISavedDataManager
{
    private IUserSavedData? _userSavedData;

    public virtual IUserSavedData userSavedData => _userSavedData ??= Loaded(new UserSavedData("user_saved_data", serializer));

    public virtual ISerializer serializer { get; } = serializer;

    protected virtual Dictionary<string, ISavedData> savedDataCollection { get; } = [];

    public virtual void Load(Action<IService>? callback = null) => callback?.Invoke(this);

    public virtual void Cleanup() => savedDataCollection.Clear();

    public virtual ISavedData? GetSavedData<T>(string id) where T : class, IStaticData, ISavedDataProvider
    {
        if (staticDataManager.GetData<T>(id) is not { } record)
            return null;

        // With contentId "c1" the id "bob" becomes "c1_bob"; once contentId is "c2", the same id
        // leads to a separate entry.
        var savedId = record.isContentSpecific ? $"{userSavedData.contentId}_{id}" : id;
        if (savedDataCollection.TryGetValue(savedId, out var known))
            return known;

        if (record.CreateSavedData(savedId, serializer) is not { } created)
            return null;

        return savedDataCollection[savedId] = Loaded(created);
    }

    private static T Loaded<T>(T record) where T : ISavedData
    {
        record.Load();
        return record;
    }
}
