namespace Game.Online.Resources;

/// <summary>One request for several definitions, from its collection to its last callback.</summary>
public interface IFetchOperation
{
    event Action<IFetchOperation>? OnComplete;

    /// <returns>Whether this operation will answer the callback.</returns>
    bool AddId(long id, IResourceCallback? callback);

    /// <inheritdoc cref="AddId"/>
    bool AddSymbol(string symbol, IResourceCallback? callback);
}
