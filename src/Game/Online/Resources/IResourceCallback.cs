namespace Game.Online.Resources;

/// <summary>Receives a definition that it has asked the <see cref="ResourceCache"/> for.</summary>
public interface IResourceCallback
{
    /// <param name="resource">Null if the server has no such definition, or could not be reached.</param>
    void OnResourceFetched(Resource? resource);
}
