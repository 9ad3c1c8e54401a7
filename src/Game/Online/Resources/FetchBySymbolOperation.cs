/*
 * Keys the shared fetch cycle by full symbol, posting "symbols" to the lookup request and reading
 * results by symbol from the cache.
 */
using Game.Online.GameServer;

namespace Game.Online.Resources;

/// <summary>Fetches definitions by their full symbols.</summary>
public sealed class FetchBySymbolOperation(ResourceCache cache, IEnumerable<string>? symbols, int maxRetries)
    : AbstractFetchOperation<string>(cache, symbols, maxRetries)
{
    /// <summary>
    /// An id cannot join this request, even if its definition is among the symbols asked for.
    /// </summary>
    public override bool AddId(long id, IResourceCallback? callback) => false;

    public override bool AddSymbol(string symbol, IResourceCallback? callback) => Add(symbol, callback);

    protected override Resource? GetCached(string key) => resourceCache.GetCached(key);

    protected override NetMsg.Builder Ask(IEnumerable<string> keys) =>
        NetMsg.Post("resource/lookup").ArrayParam("symbols", keys);
}
