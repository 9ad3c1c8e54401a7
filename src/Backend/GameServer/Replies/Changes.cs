using System.Text.Json.Nodes;

namespace Backend.GameServer.Replies;

/// <summary>The comparison of two descriptions of a player, and the update and delete records that follow from it.</summary>
internal sealed class Changes
{
    private readonly Dictionary<Place, string> _before;
    private readonly Dictionary<Place, string> _after;
    private readonly Replicas _replicas;

    /// <param name="before">The snapshot of what the client holds.</param>
    /// <param name="replicas">What it is to hold.</param>
    public Changes(Dictionary<Place, string> before, Replicas replicas)
    {
        _before = before;
        _after = replicas.Snapshot();
        _replicas = replicas;
        Places = [.. _after.Keys.Union(before.Keys).Where(place => before.GetValueOrDefault(place) != Now(place))];
    }

    /// <summary>The places whose values differ.</summary>
    public HashSet<Place> Places { get; }

    /// <summary>The records of a log-in: every object whole, and none marked as new.</summary>
    public static IEnumerable<object> All(Replicas replicas) => replicas.All
        .Where(replica => replica.IsSentAtLogIn)
        .Select(replica => Records.Update(replica.Type, replica.Whole(isNew: _ => false)));

    /// <summary>What the client holds at a place that has changed, to be compared again when it can be told.</summary>
    public Untold Postpone(Place place) => new(place, _before.GetValueOrDefault(place));

    /// <summary>The records that tell how things stand at these places. Deletions come first.</summary>
    public IEnumerable<object> At(IReadOnlySet<Place> places)
    {
        foreach (var place in places.Where(IsDeleted))
            yield return Records.Delete(place.Type, Deletion(place));

        foreach (var replica in _replicas.All)
        {
            if (places.Contains(replica.Place))
                yield return Records.Update(replica.Type, replica.Whole(IsNew));
            else if (replica.Members.Where(member => places.Contains(member.Place)).ToList() is [_, ..] members)
                yield return Records.Update(replica.Type, replica.Partial(members, IsNew));
        }
    }

    private static JsonObject Deletion(Place place)
    {
        var record = new JsonObject { ["id"] = place.Id };
        if (place is { Key: { } key, NestedId: { } id })
        {
            var nested = new JsonObject { ["id"] = id };
            record[key] = place.IsInList ? new JsonArray(nested) : nested;
        }

        return record;
    }

    private string? Now(Place place) => _after.GetValueOrDefault(place);

    private bool IsNew(Place place) => !_before.ContainsKey(place);

    /// <summary>Whether the client must delete what it holds there: an object, or a nested one whose owner stays.</summary>
    private bool IsDeleted(Place place) => Now(place) is null && !IsNew(place)
        && (place.Key is null || (place.NestedId is not null && Now(new Place(place.Type, place.Id)) is not null));
}

/// <summary>A change that the client has not heard of, with the value that it still holds there: null for none.</summary>
internal sealed record Untold(Place Place, string? Held);
