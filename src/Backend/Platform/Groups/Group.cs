using Backend.Http;
using Backend.Storage;

namespace Backend.Platform.Groups;

/// <summary>A member's rank. Members act only on those of a lower rank.</summary>
internal enum Role
{
    Member,
    Officer,
    Leader,
}

/// <summary>How players get in: freely, by a petition that an officer accepts, or not at all.</summary>
internal enum Enrollment
{
    Open,
    Restricted,
    Closed,
}

internal sealed record GroupMember(long Account, Role Role, long Joined);

/// <summary>A group of players as it is stored, with its members in the order of their rank and seniority.</summary>
internal sealed class Group
{
    public required long Id { get; init; }

    public required string Name { get; init; }

    public required string Tag { get; init; }

    public required string Slogan { get; init; }

    /// <summary>The message of the day, which only members read.</summary>
    public required string Motd { get; init; }

    public required Enrollment Enrollment { get; init; }

    /// <summary>How many stages a player must have finished to get in.</summary>
    public required long Requirement { get; init; }

    public required int MaxSize { get; init; }

    public required long Created { get; init; }

    public required List<GroupMember> Members { get; init; }

    /// <summary>The players who wait to be let in.</summary>
    public required List<long> Petitioners { get; init; }

    public int FreeSlots => MaxSize - Members.Count;

    public static Group Get(Transaction db, long id) => db.Query(
        $"SELECT name, tag, slogan, motd, enrollment, requirement, max_size, created FROM player_groups WHERE id = {id}",
        row => new Group
        {
            Id = id,
            Name = row.GetString(0),
            Tag = row.GetString(1),
            Slogan = row.GetString(2),
            Motd = row.GetString(3),
            Enrollment = (Enrollment)row.GetInt32(4),
            Requirement = row.GetInt64(5),
            MaxSize = row.GetInt32(6),
            Created = row.GetInt64(7),
            Members = db.Query(
                $"SELECT account, role, joined FROM group_members WHERE group_id = {id} ORDER BY role DESC, joined",
                member => new GroupMember(member.GetInt64(0), (Role)member.GetInt32(1), member.GetInt64(2))),
            Petitioners = db.Query($"SELECT account FROM group_petitions WHERE group_id = {id}", asker => asker.GetInt64(0)),
        }).SingleOrDefault() ?? throw Refusal.NotFound($"There is no group {id}.");

    /// <summary>A player is in one group at most.</summary>
    public static Group? Of(Transaction db, long account) =>
        db.Value<long?>($"SELECT group_id FROM group_members WHERE account = {account}") is { } id ? Get(db, id) : null;

    public static IEnumerable<Group> All(Transaction db) =>
        db.Query($"SELECT id FROM player_groups ORDER BY id", row => row.GetInt64(0)).Select(id => Get(db, id));

    /// <summary>Reads a role or an enrollment type, which travel as their names in lower case.</summary>
    public static T Parse<T>(string word) where T : struct, Enum =>
        Enum.GetValues<T>().Cast<T?>().FirstOrDefault(choice => WordFor(choice!) == word) ?? throw Refusal.Malformed(
            $"Expected one of {string.Join(", ", Enum.GetNames<T>()).ToLowerInvariant()}, but got {Refusal.Quote(word)}.");

    /// <summary>Null for somebody who is not a member.</summary>
    public Role? RoleOf(long account) => Members.Find(member => member.Account == account)?.Role;

    public void Require(Role role, long account)
    {
        if (!(RoleOf(account) >= role))
            throw Refusal.Forbidden($"This needs the rank of {WordFor(role)} in the group.");
    }

    /// <summary>The group as one player may see it. Its officers find the petitioners in the sub-group "petitions".</summary>
    public object Record(long viewer)
    {
        var rank = RoleOf(viewer);
        var isOfficer = rank >= Role.Officer;
        var petitions = new
        {
            name = "petitions",
            requirement = Requirement,
            members = Petitioners.Select(account => new { gamerTag = account, role = "", canKick = true, canPromote = true }),
        };
        return new
        {
            id = Id,
            name = Name,
            tag = Tag,
            slogan = Slogan,
            motd = rank is null ? "" : Motd,
            enrollmentType = WordFor(Enrollment),
            requirement = Requirement,
            maxSize = MaxSize,
            members = Members.Select(member => new
            {
                gamerTag = member.Account,
                role = WordFor(member.Role),
                canKick = rank > member.Role,
                canPromote = rank == Role.Leader && member.Role != Role.Leader,
                canDemote = rank == Role.Leader && member.Role == Role.Officer,
            }),
            subGroups = isOfficer && Petitioners is not [] ? [petitions] : Array.Empty<object>(),
            created = Created,
            freeSlots = FreeSlots,
            canDisband = rank == Role.Leader,
            canUpdateEnrollment = rank == Role.Leader,
            canUpdateMOTD = isOfficer,
            canUpdateSlogan = isOfficer,
        };
    }

    private static string WordFor(Enum choice) => choice.ToString().ToLowerInvariant();
}
