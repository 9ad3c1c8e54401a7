namespace Tickwork;

/// <summary>Finds static records by kind and id. A failed lookup is reported on the bus and answered with null.</summary>
public interface IStaticDataManager : IService
{
    bool HasData<T>(string id) where T : class;
    T? GetData<T>(string id) where T : class;
    IEnumerable<T> GetData<T>(Func<T, bool> predicate) where T : class;
    T[]? GetDataForIds<T>(string[] ids) where T : class;
    T[] GetAllData<T>() where T : class;

    /// <summary>Enters a record under <typeparamref name="T"/> and its interfaces, but not its base classes.</summary>
    void AddData<T>(T data) where T : class, IStaticData;

    void AddDataCollection<T>(string[] ids, T[] data) where T : class;
    void AddDataCollection(string[] ids, object[] data, Type entityType);
}
