namespace Tickwork;

/// <summary>Hands out the one saved record that belongs to a static record.</summary>
public interface ISavedDataManager : IService
{
    ISerializer serializer { get; }
    IUserSavedData userSavedData { get; }

    /// <summary>The saved record for the static record of kind <typeparamref name="T"/> with this id.</summary>
    ISavedData? GetSavedData<T>(string id) where T : class, IStaticData, ISavedDataProvider;
}
