/*
 * Handles the chat requests of the calling player, with ChatRoom doing the storing and publishing.
 * Sending and leaving first go through OwnRoom, which finds a room only among those the caller is
 * in. Opening either finds a direct room by a name derived from its players or creates a room,
 * then adds the players one by one and makes place for those with too many rooms. Departures,
 * forced or wanted, run through Remove, so that membership, empty rooms and subscriptions stay in
 * step.
 */
using System.Globalization;
using Backend.Http;
using Backend.Platform.Social;

namespace Backend.Platform.Chat;

/// <summary>Listing, opening and leaving chat rooms, and writing in them. Messages are read over the realtime channel.</summary>
internal static class ChatRequests
{
    private const string Root = "/object/chatV2/{player}";
    private const int MaxMessageLength = 500;
    private const int MaxNameLength = 40;
    private const int MaxPlayers = 20;
    private const int MaxRoomsOfPlayer = 50;

    public static void Map(PlatformRoutes routes)
    {
        routes.Get($"{Root}/rooms", call =>
            new { rooms = ChatRoom.Of(call.Db, call.Account).Select(room => room.Record(call.Db)) });
        routes.Post($"{Root}/rooms", Open);
        routes.Delete($"{Root}/rooms", Leave);
        routes.Post($"{Root}/messages", Send);
    }

    private static object Send(PlatformCall call)
    {
        var (roomId, content) = call.Request.Json<Draft>();
        // Membership is checked before the text, so an outsider is refused whatever the message
        // holds.
        return new { message = OwnRoom(call, roomId).Post(call, PublicText.Line("message", content, MaxMessageLength)) };
    }

    /// <summary>The same players get the same direct room again, whoever of them asks.</summary>
    private static object Open(PlatformCall call)
    {
        var wish = call.Request.Json<NewRoom>();
        // Union drops repeated players and adds the caller, who therefore counts towards the
        // limit.
        var players = wish.Players.Union([call.Account]).ToList();
        if (players.Count > MaxPlayers)
            throw Refusal.Malformed($"A room has at most {MaxPlayers} players.");
        if (players.Exists(player => SocialLists.AreApart(call.Db, call.Account, call.ExistingPlayer(player))))
            throw Refusal.Forbidden("One of these players cannot be invited.");

        // A direct room is recognised by its name matching the one derived from the players. If it
        // exists, it is reused and keeps its own KeepSubscribed, whatever the request says. Any
        // other name beginning with "direct" ends in the refusal of FreeName.
        var room = wish.RoomName == DirectName(players)
            ? ChatRoom.Named(call.Db, wish.RoomName) ?? ChatRoom.Create(call.Db, wish.RoomName, wish.KeepSubscribed)
            : ChatRoom.Create(call.Db, FreeName(wish.RoomName), wish.KeepSubscribed);
        foreach (var player in players)
        {
            // In a reused direct room this leaves present members alone and brings back one who
            // had left. It must come before MakePlace, because Remove deletes rooms without
            // members and would take a new, still empty room with them.
            call.Db.Execute($"INSERT OR IGNORE INTO chat_members VALUES ({room.Id}, {player})");
            // The count includes the room just joined, so a player with 50 rooms reaches 51 here
            // and has to give one up.
            if (call.Db.Value<long>($"SELECT count(*) FROM chat_members WHERE account = {player}") > MaxRoomsOfPlayer)
                MakePlace(call, player, room);
        }

        call.Notify("CHAT.ROOM_CREATED", players);
        return new { room = room.Record(call.Db) };
    }

    /// <summary>
    /// Takes a player with too many rooms out of the oldest in which they have said nothing, so that strangers cannot fill up
    /// somebody's list.
    /// </summary>
    private static void MakePlace(PlatformCall call, long player, ChatRoom newRoom)
    {
        // Rooms come in the order of their ids, so Find meets the oldest first. Only stored
        // messages count, and a room keeps just its newest ones, so a player whose messages have
        // all been pushed out passes for silent.
        var silent = ChatRoom.Of(call.Db, player).Find(room => room.HasOwnList && room != newRoom
            && call.Db.Value<long?>($"SELECT 1 FROM chat_messages WHERE room = {room.Id} AND sender = {player}") is null);
        // If the player has written in all their other listed rooms, the whole request to open a
        // room fails.
        Remove(call, player, silent ?? throw Refusal.Conflict($"Player {player} is in {MaxRoomsOfPlayer} rooms already."));
    }

    private static void Leave(PlatformCall call)
    {
        var room = OwnRoom(call, call.Request.Query.Text("roomId"));
        // Membership of these two kinds does not come from chat_members, so deleting a row there
        // would not take the player out.
        if (!room.HasOwnList)
            throw Refusal.Conflict("The general room cannot be left, and a group's room only with the group.");

        Remove(call, call.Account, room);
    }

    private static void Remove(PlatformCall call, long player, ChatRoom room)
    {
        call.Db.Execute($"DELETE FROM chat_members WHERE room = {room.Id} AND account = {player}");
        // This has to follow the delete, which may have removed the last player. The eviction
        // below waits for the commit, so a transaction that fails leaves subscriptions as they
        // were.
        ChatRoom.RemoveDeserted(call.Db);
        room.Evict(call.Realm, call.Db, player);
    }

    /// <summary>
    /// The id is the channel, such as "chat.17". A room that does not exist and one the caller is
    /// not in get the same answer.
    /// </summary>
    private static ChatRoom OwnRoom(PlatformCall call, string roomId) =>
        ChatRoom.Find(call.Db, roomId, call.Account) ?? throw Refusal.Forbidden($"You are in no room {Refusal.Quote(roomId)}.");

    /// <summary>
    /// The ids are sorted as text, so that the name does not depend on who asks: players 7, 12 and
    /// 100 give "direct-100-12-7". Clients must build the same order, or their request is not taken
    /// for a direct room.
    /// </summary>
    private static string DirectName(List<long> players) => "direct-" + string.Join(
        '-', players.Select(player => player.ToString(CultureInfo.InvariantCulture)).Order(StringComparer.Ordinal));

    /// <summary>Clients tell a room's kind by how its name begins, so nobody may pose as one of those kinds.</summary>
    private static string FreeName(string text)
    {
        // The test is on the beginning alone and ignores case, so "Groupies" is refused as well.
        var name = PublicText.Name("name", text, MaxNameLength);
        return Array.Exists(["general", "group", "direct"], kind => name.StartsWith(kind, StringComparison.OrdinalIgnoreCase))
            ? throw Refusal.Forbidden($"The name {Refusal.Quote(name)} is reserved.")
            : name;
    }

    private sealed record Draft(string RoomId, string Content);

    private sealed record NewRoom(string RoomName, bool KeepSubscribed, long[] Players);
}
