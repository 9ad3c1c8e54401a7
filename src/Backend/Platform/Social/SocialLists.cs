using Backend.Http;
using Backend.Storage;

namespace Backend.Platform.Social;

/// <summary>Friends and blocked players. Two players are friends while each has invited the other.</summary>
internal static class SocialLists
{
    private const string Topic = "SOCIAL.UPDATE";

    public static void Map(PlatformRoutes routes)
    {
        routes.Get("/social/my", List);
        routes.Post("/social/blocked/{other}", Block);
        routes.Delete("/social/blocked/{other}", Unblock);
        routes.Post("/social/friend/invite", Invite);
        routes.Delete("/social/friend/{other}", call => EndFriendship(call, Other(call, call.Request.Segment("other"))));
    }

    /// <summary>Whether either of the two has blocked the other.</summary>
    public static bool AreApart(Transaction db, long one, long other) => db.Value<long>($"""
        SELECT count(*) FROM blocks WHERE (account, other) IN (VALUES ({one}, {other}), ({other}, {one}))
        """) > 0;

    private static object List(PlatformCall call) => new
    {
        friend = call.Db.Query($"""
            SELECT other FROM invitations WHERE account = {call.Account}
            INTERSECT SELECT account FROM invitations WHERE other = {call.Account}
            """, row => row.GetInt64(0)),
        block = call.Db.Query($"SELECT other FROM blocks WHERE account = {call.Account}", row => row.GetInt64(0)),
    };

    private static object Block(PlatformCall call)
    {
        var other = Other(call, call.Request.Segment("other"));
        call.Db.Execute($"INSERT OR IGNORE INTO blocks VALUES ({call.Account}, {other})");
        EndFriendship(call, other);
        return new { playerB = other, isBlocked = true };
    }

    private static object Unblock(PlatformCall call)
    {
        var other = Other(call, call.Request.Segment("other"));
        call.Db.Execute($"DELETE FROM blocks WHERE account = {call.Account} AND other = {other}");
        call.Notify(Topic, call.Account);
        return new { playerB = other, isBlocked = false };
    }

    private static void Invite(PlatformCall call)
    {
        var other = Other(call, call.Request.Query.Text("gt"));
        if (AreApart(call.Db, call.Account, other))
            throw Refusal.Forbidden($"Player {other} cannot be invited.");

        Change(call, other, $"INSERT OR IGNORE INTO invitations VALUES ({call.Account}, {other})");
    }

    /// <summary>Withdraws both invitations, so that a new friendship needs both players again.</summary>
    private static void EndFriendship(PlatformCall call, long other) => Change(call, other,
        $"DELETE FROM invitations WHERE (account, other) IN (VALUES ({call.Account}, {other}), ({other}, {call.Account}))");

    /// <summary>
    /// The other player is told only of a real change, so that a blocked player cannot keep their client busy.
    /// </summary>
    private static void Change(PlatformCall call, long other, FormattableString sql) =>
        call.Notify(Topic, call.Db.Execute(sql) > 0 ? [call.Account, other] : [call.Account]);

    private static long Other(PlatformCall call, string text)
    {
        var other = call.ExistingPlayer(Form.ParseId("player", text));
        return other != call.Account ? other : throw Refusal.Malformed("This needs another player than yourself.");
    }
}
