/*
 * Lets players look up memberships, found groups, and enter or leave them. Handlers load the group
 * fresh through Group.Get, check the caller against it, and pass the change to a Roster built on
 * that group. Join and Petition share RosterToEnter, which holds the conditions of entry, so a new
 * way in should get its roster there too. Founding bypasses those conditions, and creates the
 * group, its chat room and its leader in that order.
 */
using Backend.Http;
using Backend.Platform.Chat;
using Backend.Platform.Social;

namespace Backend.Platform.Groups;

/// <summary>What any player can do about groups: found one, join it or petition it, and leave.</summary>
internal static class GroupMembership
{
    private const string Root = "/object/group-users/{player}";
    private const int MaxNameLength = 30;
    private const int MaxTagLength = 5;
    private const int LargestGroup = 100;

    public static void Map(PlatformRoutes routes)
    {
        // The segment may name somebody other than the caller, so Memberships parses it and looks
        // up that account instead of call.Account.
        routes.Get("/object/group-users/{anybody}", Memberships);
        routes.Get($"{Root}/availability", Availability);
        routes.Post($"{Root}/group", Found);
        routes.Post($"{Root}/join", Join);
        routes.Delete($"{Root}/join", Leave);
        routes.Post("/object/groups/{group}/petition", Petition);
    }

    /// <summary>What a group's requirement is measured against.</summary>
    public static int StagesFinished(PlatformCall call) => (int)call.ReadPlayer(turn => turn.Player.Main.StageIndex);

    private static object Memberships(PlatformCall call)
    {
        var account = call.ExistingPlayer(Form.ParseId("player", call.Request.Segment("anybody")));
        var guild = call.Db.Query(
            $"SELECT group_id, joined FROM group_members WHERE account = {account}",
            row => new { id = row.GetInt64(0), subGroups = Array.Empty<long>(), joined = row.GetInt64(1) });
        // The list is empty for a player without a group, and "updated" is then 0; otherwise it is
        // the time of joining.
        return new { gamerTag = account, member = new { guild }, updated = guild.FirstOrDefault()?.joined ?? 0 };
    }

    /// <summary>
    /// A value left out becomes null, which equals no stored value in SQL, so it is reported as
    /// free. Only uniqueness is tested here; the rules for length and wording are applied when the
    /// group is founded.
    /// </summary>
    private static object Availability(PlatformCall call) => new
    {
        name = IsNameFree(call, call.Request.Query.Optional("name")?.Trim()),
        tag = IsTagFree(call, call.Request.Query.Optional("tag")?.Trim()),
    };

    private static object Found(PlatformCall call)
    {
        var wish = call.Request.Json<Founding>();
        var name = PublicText.Name("name", wish.Name, MaxNameLength);
        var tag = PublicText.Name("tag", wish.Tag, MaxTagLength);
        if (wish is not { MaxSize: >= 1 and <= LargestGroup, Requirement: >= 0 })
            throw Refusal.Malformed($"A group has 1 to {LargestGroup} places, and a requirement that is not negative.");
        // Name and tag are compared in the form PublicText returned, which is also the form that
        // is stored.
        if (!IsNameFree(call, name) || !IsTagFree(call, tag))
            throw Refusal.Conflict("Another group has this name or this tag.");

        var enrollment = Group.Parse<Enrollment>(wish.EnrollmentType);
        // The slogan and the message of the day are not set here and come from the column
        // defaults. Those must not be null, since Group.Get reads both as strings.
        var id = call.Db.Value<long>($"""
            INSERT INTO player_groups (name, tag, enrollment, requirement, max_size, created)
            VALUES ({name}, {tag}, {enrollment}, {wish.Requirement}, {wish.MaxSize}, {call.NowMilliseconds}) RETURNING id
            """);
        // ChatRoom.OfGroup expects exactly one room for a group, so each group needs its room from
        // the start.
        ChatRoom.Create(call.Db, $"group-{id}", keepSubscribed: true, group: id);
        // The group is read back without members, and the founder becomes its first. The founder
        // is not measured against the group's own requirement.
        new Roster(call.Realm, call.Db, Group.Get(call.Db, id)).Add(call.Account, Role.Leader);
        return new { group = id };
    }

    /// <summary>Joining a restricted group is a petition, and does not yet make a member.</summary>
    private static object Join(PlatformCall call)
    {
        var group = Group.Get(call.Db, call.Request.Json<Choice>().Group);
        // Asking again changes nothing and succeeds, even if the group has been closed or its
        // requirement raised since.
        if (group.RoleOf(call.Account) is not null)
            return new { member = true };

        // Closed groups are refused here, so the else branch below deals with restricted ones
        // alone.
        var roster = RosterToEnter(call, group);
        if (group.Enrollment == Enrollment.Open)
            roster.Add(call.Account, Role.Member);
        else
            roster.AddPetition(call.Account);
        return new { member = group.Enrollment == Enrollment.Open };
    }

    private static void Petition(PlatformCall call)
    {
        var group = Group.Get(call.Db, Form.ParseId("group", call.Request.Segment("group")));
        // The conditions of entry are those of Join, but the caller becomes a petitioner even if
        // the group is open.
        RosterToEnter(call, group).AddPetition(call.Account);
    }

    private static object Leave(PlatformCall call)
    {
        var group = Group.Get(call.Db, call.Request.Json<Choice>().Group);
        // Petitioners pass as well, so the same request withdraws a petition.
        if (group.RoleOf(call.Account) is null && !group.Petitioners.Contains(call.Account))
            throw Refusal.Conflict("You are not in this group.");

        new Roster(call.Realm, call.Db, group).Remove(call.Account);
        return new { member = false };
    }

    private static Roster RosterToEnter(PlatformCall call, Group group)
    {
        if (group.Enrollment == Enrollment.Closed)
            throw Refusal.Forbidden("The group is closed.");
        // Meeting the requirement exactly is enough: for a requirement of 10, a player with 9
        // finished stages is refused and one with 10 gets in.
        if (StagesFinished(call) < group.Requirement)
            throw Refusal.Forbidden($"The group asks for {group.Requirement} finished stages.");
        return new Roster(call.Realm, call.Db, group);
    }

    private static bool IsNameFree(PlatformCall call, string? name) =>
        call.Db.Value<long?>($"SELECT id FROM player_groups WHERE name = {name}") is null;

    private static bool IsTagFree(PlatformCall call, string? tag) =>
        call.Db.Value<long?>($"SELECT id FROM player_groups WHERE tag = {tag}") is null;

    private sealed record Founding(string Name, string Tag, string EnrollmentType, long Requirement, int MaxSize);

    private sealed record Choice(long Group);
}
