/*
 * Keys the shared fetch cycle by number, posting "ids" to the batch update and looking results up
 * by id.
 */
using Game.Online.GameServer;

namespace Game.Online.Resources;

/// <summary>Fetches definitions by their ids.</summary>
public sealed class FetchByIdOperation(ResourceCache cache, IEnumerable<long>? ids, int maxRetries)
    : AbstractFetchOperation<long>(cache, ids, maxRetries)
{
    public override bool AddId(long id, IResourceCallback? callback) => Add(id, callback);

    /// <summary>
    /// False lets the cache's search for a pending operation pass on to the next one.
    /// </summary>
    public override bool AddSymbol(string symbol, IResourceCallback? callback) => false;

    protected override Resource? GetCached(long key) => resourceCache.GetCached(key);

    protected override NetMsg.Builder Ask(IEnumerable<long> keys) =>
        NetMsg.Post("resource/batch_update").ArrayParam("ids", keys);
}
