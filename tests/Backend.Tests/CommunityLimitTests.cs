/*
 * Drives the platform's web interface and its message listener with several players at once, going
 * up to a limit and one step past it. Where a request is refused, the tests look at the status or
 * at the type of the answer; where it is accepted, they look at how much comes back. A ping after
 * the listener orders shows that the connection still answers and that nothing unexpected was sent
 * before.
 */
namespace Backend.Tests;

/// <summary>What one player can do to the backend, and to other players, through chat, mail, groups and friends.</summary>
public sealed class CommunityLimitTests : BackendTest
{
    /// <summary>
    /// A room that can be written to and read without being created or joined first.
    /// </summary>
    private const string GeneralRoom = "chat.1";

    [Fact]
    public async Task One_order_gets_one_history_however_often_it_names_a_room()
    {
        var client = await NewPlayer();
        using var listener = await Listener.Connect(Backend.Address, client);
        var message = $$"""{"roomId":"{{GeneralRoom}}","content":"a sh1t lamp"}""";
        await client.Platform("POST", $"/object/chatV2/{client.Id}/messages", message).Ok();

        // The same room is named 500 times in one order. A backend that answered for each name
        // would return 500 copies of the message, and Assert.Single would fail.
        var history = await listener.Ask("history", string.Join(',', Enumerable.Repeat(GeneralRoom, 500)));

        Assert.Contains("a **** lamp", Assert.Single(history.List("messages"))["message"]!.Text("messageFull"));
        // One name that is not accepted spoils the whole order, even beside a valid one. The next
        // order has 500 different names, so dropping duplicates does not make it shorter.
        Assert.Equal("error", (await listener.Ask("history", $"{GeneralRoom},game")).Text("type"));
        Assert.Equal("error", (await listener.Ask("subscribe", string.Join(',', Enumerable.Range(0, 500)))).Text("type"));
        Assert.Equal("pong", (await listener.Ask("ping", "")).Text("type"));
    }

    /// <summary>
    /// The guest is invited to 51 rooms, and the last invitation pushes one out. The room to go is
    /// the oldest in which the guest has not written, not the oldest of all.
    /// </summary>
    [Fact]
    public async Task Of_more_than_fifty_rooms_a_player_keeps_those_in_which_they_have_written()
    {
        var (host, guest, other) = (await NewPlayer(), await NewPlayer(), await NewPlayer());
        var kept = await Invite(host);
        var message = $$"""{"roomId":"{{kept}}","content":"Hello"}""";
        await guest.Platform("POST", $"/object/chatV2/{guest.Id}/messages", message).Ok();
        var silent = await Invite(host);
        // With the kept and the silent room these 48 make 50. The 51st comes from another host, so
        // the limit is counted for the guest and not for the one who invites.
        for (var count = 2; count < 50; count++)
            await Invite(host);

        var newest = await Invite(other);

        var rooms = (await guest.Platform("GET", $"/object/chatV2/{guest.Id}/rooms").Ok()).Json.List("rooms");
        // Fifty rooms come from invitations, and one more is listed that no invitation here has
        // made.
        Assert.Equal(50 + 1, rooms.Count);
        // Intersect keeps the order of the guest's list, so this also checks that the kept room
        // stands before the newest.
        Assert.Equal([kept, newest], rooms.Select(room => room.Text("id")).Intersect([kept, silent, newest]));

        async Task<string> Invite(Client inviter) => (await inviter.Platform("POST", $"/object/chatV2/{inviter.Id}/rooms",
            $$"""{"roomName":"Lamps","keepSubscribed":true,"players":[{{guest.Id}}]}""").Ok()).Json["room"]!.Text("id");
    }

    /// <summary>
    /// The block is set before the listener connects, so whatever it causes itself is not mixed up
    /// with what the pest does afterwards.
    /// </summary>
    [Fact]
    public async Task A_blocked_player_cannot_make_the_other_one_fetch_anything()
    {
        var (blocker, pest) = (await NewPlayer(), await NewPlayer());
        await blocker.Platform("POST", $"/social/blocked/{pest.Id}").Ok();
        using var listener = await Listener.Connect(Backend.Address, blocker);
        await listener.Ask("subscribe", listener.OwnChannel);

        await pest.Platform("DELETE", $"/social/friend/{blocker.Id}").Ok();
        await pest.Platform("POST", $"/social/blocked/{blocker.Id}").Ok();

        // A notice caused by either request would arrive before this answer, so getting the pong
        // shows that none was sent.
        Assert.Equal("pong", (await listener.Ask("ping", "")).Text("type"));
    }

    /// <summary>
    /// Petitions are not held to the five places of the group: a hundred may wait, and the next one
    /// gets 409.
    /// </summary>
    [Fact]
    public async Task A_group_takes_a_hundred_petitions()
    {
        var leader = await NewPlayer();
        var wish = """{"name":"Wicks","tag":"W","enrollmentType":"restricted","requirement":0,"maxSize":5}""";
        var group = (await leader.Platform("POST", $"/object/group-users/{leader.Id}/group", wish).Ok()).Json.Long("group");
        for (var count = 0; count < 100; count++)
            await Petition().Ok();

        await Petition().Refused(409);

        // Each petition comes from a newly signed-up player, so the refusal cannot be due to
        // somebody asking twice.
        async Task<Reply> Petition()
        {
            var asker = Stranger();
            await asker.SignUp();
            return await asker.Platform("POST", $"/object/groups/{group}/petition");
        }
    }

    [Fact]
    public async Task Overlong_lists_and_texts_and_an_address_of_two_lines_are_refused()
    {
        var client = await NewPlayer();
        var updates = string.Join(',', Enumerable.Repeat("""{"id":1,"update":{"state":"Read"}}""", 101));

        await client.Platform("PUT", $"/object/mail/{client.Id}/bulk", $$"""{"updateMailRequests":[{{updates}}]}""")
            .Refused(400);
        await Stranger().Platform("GET", "/dev/checkTextForProfanity?text=" + new string('f', 501)).Refused(400);
        // The quotes make the line break part of the local name, a form that a loose check of
        // addresses might let through.
        await client.PlatformForm("POST", "/basic/accounts/register",
            Field("email", "\"a\r\n b\"@varrow.example") + "password=long enough").Refused(400);
    }
}
