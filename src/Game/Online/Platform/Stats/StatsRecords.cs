/*
 * Carries stats to and from the platform as lists of key and value, which the reply types turn
 * into dictionaries.
 */
namespace Game.Online.Platform.Stats;

public sealed record StatEntry(string k, string v);

public sealed record StatUpdates(List<StatEntry> set);

public sealed class BatchReadEntry
{
    public long id;
    public List<StatEntry> stats = [];

    public Dictionary<string, string> ToStatsDictionary() => stats.ToLatest(stat => stat.k, stat => stat.v);
}

public sealed class BatchReadStatsResponse
{
    public List<BatchReadEntry> results = [];

    /// <summary>
    /// Entries with the same id are not merged: the last one's stats replace the earlier ones.
    /// </summary>
    public Dictionary<long, Dictionary<string, string>> ToDictionary() =>
        results.ToLatest(entry => entry.id, entry => entry.ToStatsDictionary());
}
