using Backend.Http;

namespace Backend.Platform;

/// <summary>Texts that are kept for a player under keys, in scopes such as "client.private".</summary>
internal static class Stats
{
    private const int MaxStats = 500;
    private const int MaxKeyLength = 100;
    private const int MaxValueLength = 2000;
    private const int MaxObjects = 200;
    private const int MaxReplyCharacters = 200_000;

    public static void Map(PlatformRoutes routes)
    {
        routes.Get("/basic/stats/client/batch", Read);
        routes.Post("/object/stats/{object}/client/stringlist", Write);
    }

    private static object Read(PlatformCall call)
    {
        var objects = call.Request.Query.Text("objectIds").Split(',').Select(StatsObject.Parse).Distinct().ToList();
        if (objects.Count > MaxObjects)
            throw Refusal.Malformed($"A request names at most {MaxObjects} objects.");

        var results = new List<object>();
        var characters = 0;
        foreach (var asked in objects)
        {
            if (asked.Access == "private")
                call.RequireSelf(asked.Account);

            var stats = call.Db.Query(
                $"SELECT key, value FROM stats WHERE account = {asked.Account} AND scope = {asked.Scope}",
                row => new { k = row.GetString(0), v = row.GetString(1) });
            characters += stats.Sum(stat => stat.k.Length + stat.v.Length);
            if (characters > MaxReplyCharacters)
                throw Refusal.Malformed($"These stats have more than {MaxReplyCharacters} characters in all.");
            results.Add(new { id = asked.Account, stats });
        }

        return new { results };
    }

    private static void Write(PlatformCall call)
    {
        var target = StatsObject.Parse(call.Request.Segment("object"));
        call.RequireSelf(target.Account);
        if (target.Domain != "client")
            throw Refusal.Forbidden("A client writes only the stats of the domain \"client\".");

        var updates = call.Request.Json<Updates>().Set;
        if (updates.Length > MaxStats)
            throw TooMany();

        foreach (var stat in updates)
        {
            if (stat is not { K.Length: > 0 and <= MaxKeyLength, V: null or { Length: <= MaxValueLength } })
                throw Refusal.Malformed($"A key has 1 to {MaxKeyLength} characters, a value up to {MaxValueLength}.");
            call.Db.Execute($"REPLACE INTO stats VALUES ({call.Account}, {target.Scope}, {stat.K}, {stat.V ?? ""})");
        }

        if (call.Db.Value<long>($"SELECT count(*) FROM stats WHERE account = {call.Account}") > MaxStats)
            throw TooMany();
    }

    private static Refusal TooMany() => Refusal.Malformed($"A player has at most {MaxStats} stats.");

    private sealed record Updates(Stat?[] Set);

    private sealed record Stat(string K, string? V = null);

    private sealed record StatsObject(string Domain, string Access, long Account)
    {
        public string Scope => $"{Domain}.{Access}";

        public static StatsObject Parse(string text) =>
            text.Split('.') is [("client" or "game") and var domain, ("public" or "private") and var access, "player", var id]
                ? new StatsObject(domain, access, Form.ParseId("player", id))
                : throw Refusal.Malformed($"Expected an id like \"client.private.player.7\", but got {Refusal.Quote(text)}.");
    }
}
