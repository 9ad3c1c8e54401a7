using Tickwork;

namespace Game.Idle;

/// <summary>Hands the records of a <see cref="ServerUserData"/> to the simulation.</summary>
public sealed class ServerSavedDataManager(ServerUserData userData) : ISavedDataManager
{
    public IUserSavedData userSavedData => userData;

    public ISerializer serializer => throw new NotImplementedException("Nothing of the game is saved on the device.");

    public ISavedData? GetSavedData<T>(string id) where T : class, IStaticData, ISavedDataProvider => userData.GetSavedData(id);

    public void Load(Action<IService>? callback = null) => callback?.Invoke(this);

    public void Cleanup() { }
}
