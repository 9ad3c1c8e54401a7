/*
 * Reads and manages one group, named in the path. Each handler loads the group through Named and
 * checks the caller's rank with Group.Require before it changes anything. Settings are written
 * straight to the table, while changes of membership go through a Roster. Petitioners are not
 * members and have no rank, so Kick and SetRole treat them apart: the one turns a petition down,
 * the other accepts it.
 */
using Backend.Http;
using Backend.Platform.Social;

namespace Backend.Platform.Groups;

/// <summary>Reading a group, and what only its officers and its leader may do with it.</summary>
internal static class GroupOffices
{
    private const string Root = "/object/groups/{group}";
    private const int MaxNoticeLength = 200;

    public static void Map(PlatformRoutes routes)
    {
        // The record depends on the viewer: outsiders get an empty message of the day, and
        // petitioners are listed for officers and the leader only.
        routes.Get(Root, call => Named(call).Record(call.Account));
        routes.Put(Root, Change);
        routes.Delete(Root, Disband);
        routes.Delete($"{Root}/member", Kick);
        routes.Put($"{Root}/role", SetRole);
    }

    private static void Change(PlatformCall call)
    {
        var group = Named(call);
        var change = call.Request.Json<Settings>();
        // Records compare by value, so a request that sets none of the four fields equals an empty
        // Settings and is refused.
        if (change == new Settings() || change.Requirement < 0)
            throw Refusal.Malformed("Expected a message of the day, a slogan, an enrollment type or a requirement from 0 on.");

        // Officers may change the two texts. As soon as the enrollment type or the requirement is
        // present, even beside a text, the leader's rank is needed.
        group.Require(change is { EnrollmentType: null, Requirement: null } ? Role.Officer : Role.Leader, call.Account);
        var enrollment = change.EnrollmentType is { } word ? Group.Parse<Enrollment>(word) : group.Enrollment;
        // A field left out keeps its stored value, while an empty text is not null and so clears
        // the old one.
        call.Db.Execute($"""
            UPDATE player_groups
            SET motd = {Notice("message", change.Motd ?? group.Motd)},
                slogan = {Notice("slogan", change.Slogan ?? group.Slogan)},
                enrollment = {enrollment}, requirement = {change.Requirement ?? group.Requirement}
            WHERE id = {group.Id}
            """);
    }

    private static void Disband(PlatformCall call)
    {
        var group = Named(call);
        group.Require(Role.Leader, call.Account);
        new Roster(call.Realm, call.Db, group).Disband();
    }

    /// <summary>Kicking a petitioner turns the petition down.</summary>
    private static object Kick(PlatformCall call)
    {
        var group = Named(call);
        var target = call.Request.Json<Target>().GamerTag;
        group.Require(Role.Officer, call.Account);
        // RoleOf is null for a petitioner as well as for a stranger, so the petitions decide which
        // of them this is.
        if (group.RoleOf(target) is null && !group.Petitioners.Contains(target))
            throw NoSuchMember(target);
        // A comparison with null is false, so petitioners pass. Equal ranks are refused, which
        // keeps officers from kicking each other and anybody from kicking themselves.
        if (group.RoleOf(target) >= group.RoleOf(call.Account))
            throw Refusal.Forbidden("Only a member of a lower rank can be kicked.");

        new Roster(call.Realm, call.Db, group).Remove(target);
        return new { member = false };
    }

    /// <summary>Giving a petitioner the role "member" accepts the petition, which officers may do too.</summary>
    private static void SetRole(PlatformCall call)
    {
        var group = Named(call);
        var (target, word) = call.Request.Json<Appointment>();
        var role = Group.Parse<Role>(word);
        var roster = new Roster(call.Realm, call.Db, group);
        // This comes before the checks for leaders because a petitioner has no role and would be
        // reported as missing there. That is also what happens when a petitioner is offered a
        // higher role: they must be accepted as a member first.
        if (role == Role.Member && group.Petitioners.Contains(target))
        {
            group.Require(Role.Officer, call.Account);
            // The finished stages are not measured again when a petition is accepted.
            roster.Add(target, role);
            return;
        }

        group.Require(Role.Leader, call.Account);
        if (group.RoleOf(target) is null)
            throw NoSuchMember(target);
        // Past this point the target is a member other than the calling leader.
        if (target == call.Account)
            throw Refusal.Conflict("A leader steps down by naming another.");
        roster.SetRole(target, role);
    }

    private static Group Named(PlatformCall call) => Group.Get(call.Db, Form.ParseId("group", call.Request.Segment("group")));

    /// <summary>
    /// The length is checked on the text as written, before censoring. The minimum of 0 is what
    /// lets a notice be emptied. Only the censored text is stored, so what was written cannot be
    /// recovered from the group.
    /// </summary>
    private static string Notice(string what, string text) =>
        PublicText.Censor(PublicText.Line(what, text, MaxNoticeLength, minLength: 0));

    private static Refusal NoSuchMember(long account) => Refusal.NotFound($"Player {account} is not in this group.");

    private sealed record Settings(
        string? Motd = null, string? Slogan = null, string? EnrollmentType = null, long? Requirement = null);

    private sealed record Target(long GamerTag);

    private sealed record Appointment(long GamerTag, string Role);
}
