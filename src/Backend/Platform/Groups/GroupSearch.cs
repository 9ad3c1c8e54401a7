/*
 * Answers two queries about groups; both read them through Group.All and narrow them down in
 * memory. Search applies the request's filters, then order, direction and page, while Recommend
 * goes by what the player may enter. Both end in Reply, whose lazy sequence runs only when the
 * routes serialize it, still inside the request's transaction.
 */
using Backend.Http;

namespace Backend.Platform.Groups;

/// <summary>Finding a group. A group's score is its entry requirement.</summary>
internal static class GroupSearch
{
    private const int MaxResults = 100;
    private const int MaxRecommendations = 10;

    public static void Map(PlatformRoutes routes)
    {
        routes.Get("/object/group-users/{player}/search", Search);
        routes.Get("/object/group-users/{player}/recommended", Recommend);
    }

    private static object Search(PlatformCall call)
    {
        var query = call.Request.Query;
        // Every name contains the empty string, so a request without a name is not filtered by it.
        var name = query.Optional("name") ?? "";
        var types = query.Optional("enrollmentTypes")?.Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(Group.Parse<Enrollment>).ToList();
        bool? hasSlots = query.Optional("hasSlots") switch
        {
            null => null,
            var text => bool.TryParse(text, out var wanted) ? wanted : throw Refusal.Malformed("\"hasSlots\" is True or False."),
        };
        var (lowest, highest) = (query.OptionalId("scoreMin") ?? 0, query.OptionalId("scoreMax") ?? long.MaxValue);

        // In the slots test > binds tighter than ==, so hasSlots is compared with the outcome of
        // FreeSlots > 0, and False finds the full groups.
        var found = Group.All(call.Db).Where(group =>
            group.Name.Contains(name, StringComparison.OrdinalIgnoreCase)
            && (types is null or [] || types.Contains(group.Enrollment))
            && (hasSlots is null || hasSlots == group.FreeSlots > 0)
            && group.Requirement >= lowest && group.Requirement <= highest);
        var sorted = Sort(found, query.Optional("sortField"));
        // Without a sortValue this compares null with 0, which is false, so the order stays
        // ascending. Reversing also turns round groups that tie.
        if (Number("sortValue", int.MinValue) < 0)
            sorted = sorted.Reverse();
        // MaxResults is both default and ceiling: a limit of 500 gives 100 groups, a limit of 0
        // none.
        return Reply(call, sorted.Skip(Number("offset", 0) ?? 0).Take(Math.Min(Number("limit", 0) ?? MaxResults, MaxResults)));

        int? Number(string key, int min) => query.Optional(key) is null ? null : query.Integer(key, min, int.MaxValue);
    }

    /// <summary>The largest groups that the player could join at once.</summary>
    private static object Recommend(PlatformCall call)
    {
        var stages = GroupMembership.StagesFinished(call);
        return Reply(call, Group.All(call.Db)
            .Where(group => group is { Enrollment: Enrollment.Open, FreeSlots: > 0 } && group.Requirement <= stages)
            .Where(group => group.RoleOf(call.Account) is null)
            .OrderByDescending(group => group.Members.Count)
            .Take(MaxRecommendations));
    }

    /// <summary>
    /// Sorting by "created" relies on the order in which Group.All yields the groups. OrderBy is
    /// stable, so ties keep that order too.
    /// </summary>
    private static IEnumerable<Group> Sort(IEnumerable<Group> groups, string? field) => field switch
    {
        null or "created" => groups,
        "name" => groups.OrderBy(group => group.Name, StringComparer.OrdinalIgnoreCase),
        "score" => groups.OrderBy(group => group.Requirement),
        "freeSlots" => groups.OrderBy(group => group.FreeSlots),
        _ => throw Refusal.Malformed($"Groups sort by created, name, score or freeSlots, not by {Refusal.Quote(field)}."),
    };

    private static object Reply(PlatformCall call, IEnumerable<Group> groups) =>
        new { groups = groups.Select(group => group.Record(call.Account)) };
}
