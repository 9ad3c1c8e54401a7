/*
 * Exercises the social side of the platform by letting one player act and reading the result
 * through another. The constructor signs in the three players; tests then await calls on their
 * services and use Host.Run to give pushed messages time to arrive. Requests that must be turned
 * down go through Refused, which checks the status code. Chat tests first build a provider for a
 * player with ChatOf, and send with Say, which waits for delivery.
 */
using Engine;
using Game.Online.Platform;
using Game.Online.Platform.Chat;
using Game.Online.Platform.Groups;
using Game.Online.Platform.Mail;
using Game.Online.Platform.Realtime;

namespace Game.Tests.Online.Platform;

/// <summary>Groups, mail, friends and chat, between three real clients of one backend.</summary>
public sealed class CommunityTests : BackendGame
{
    private readonly PlatformService _ann, _ben, _cat;

    /// <summary>
    /// Ann has to come first, because AnotherPlayer deletes the stored token through her client.
    /// </summary>
    public CommunityTests()
    {
        _ann = SignIn();
        _ben = AnotherPlayer();
        _cat = AnotherPlayer();
        Host.Run(seconds: 1);
    }

    [Fact]
    public void A_group_is_found_by_its_name_and_ruled_by_its_leader()
    {
        // The & and = in the name would break a query string if they were sent unescaped, so the
        // searches below also prove the escaping.
        var id = Found("Wick & Wax=1", "open");
        // The name counts as taken although its case differs; the tag is free because Found uses
        // another one.
        Assert.Equal(
            new AvailabilityResponse(name: false, tag: true), Await(_ben.Groups.CheckAvailability("wick & wax=1", "X")));
        // The group is open, so a search limited to the other enrollment types misses it. The
        // empty list on the next line sets no such limit.
        Assert.Empty(Await(_ben.Groups.Search("& Wax", enrollmentTypes: ["closed", "restricted"])).groups);
        Assert.Equal(id, Await(_ben.Groups.Search("& Wax=", [], hasSlots: true, sortValue: -1)).groups.Single().id);
        Assert.Single(Await(_ben.Groups.GetRecommendations()).groups);
        Assert.True(Await(_ben.Groups.JoinGroup(id)).member);
        Assert.Equal(id, Await(_cat.Groups.GetUser(_ben.User.id)).member.guild.Single().id);

        // Found allows two members, and Ann and Ben fill the group, so Cat meets a conflict, not a
        // lack of rights.
        Refused(409, _cat.Groups.JoinGroup(id));
        Refused(403, _ben.Groups.Kick(id, _ann.User.id));
        Refused(403, _ben.Groups.SetMotd(id, "Mine now"));
        Refused(403, _ben.Groups.SetRole(id, _ben.User.id, "leader"));
        Refused(403, _ben.Groups.DisbandGroup(id));
        Refused(400, _ann.Groups.SetSlogan(id, new string('a', 201)));

        Await(_ann.Groups.SetMotd(id, "Ladders at eight"));
        Assert.Equal("Ladders at eight", Await(_ben.Groups.GetGroup(id)).motd);
        Assert.False(Await(_ann.Groups.Kick(id, _ben.User.id)).member);
        // After the kick Ben can still read the group, but its message of the day comes back
        // empty.
        Assert.Equal("", Await(_ben.Groups.GetGroup(id)).motd);
        Await(_ann.Groups.DisbandGroup(id));
        Refused(404, _ann.Groups.GetGroup(id));
    }

    [Fact]
    public void A_petitioner_waits_to_be_let_in_and_inherits_the_group()
    {
        var id = Found("Night Owls", "restricted");
        Await(_ben.Groups.Petition(id));
        // Joining a restricted group succeeds as a request but leaves Cat waiting, like Ben after
        // his petition. That makes two in the only subgroup.
        Assert.False(Await(_cat.Groups.JoinGroup(id)).member);
        Refused(403, _ben.Groups.SetRole(id, _ben.User.id, "member"));
        Assert.Equal(2, Await(_ann.Groups.GetGroup(id)).subGroups.Single().members.Count);

        // Giving the role of member is how the leader lets a petitioner in; Ben could not do it
        // for himself above.
        Await(_ann.Groups.SetRole(id, _ben.User.id, "member"));
        // When the leader leaves, the remaining member takes over. Cat is still waiting and does
        // not count among the members.
        Await(_ann.Groups.LeaveGroup(id));
        Assert.Equal("leader", Await(_ben.Groups.GetGroup(id)).members.Single().role);

        Await(_ben.Groups.SetRequirement(id, 3));
        Refused(403, _ann.Groups.JoinGroup(id));
        // The requirement goes back to 0 so that the last refusal can only come from the closed
        // enrollment.
        Await(_ben.Groups.SetRequirement(id, 0));
        Await(_ben.Groups.SetEnrollmentType(id, "closed"));
        Refused(403, _ann.Groups.Petition(id));
    }

    [Fact]
    public void An_attachment_pays_once_and_only_its_receiver()
    {
        var (unread, grants) = (new List<int>(), 0);
        _ann.Mail.Subscribe(mail => unread.Add(mail.unreadCount));
        _ann.Notification.Subscribe("GAME_REWARD.ISSUED", _ => grants++);
        var letter = Await(_ann.Mail.GetMail("guild")).result!.Single();
        Assert.True(letter.HasNewAttachments);

        var accept = new MailUpdateRequest().Add(letter.id, MailState.Read, acceptAttachments: true);
        // To Ben, Ann's letter does not exist, hence 404 and not 403. His attempt must not use up
        // the attachment either.
        Refused(404, _ben.Mail.Update(accept));
        // The letter is named twice in one request, and then the request is sent once more, yet
        // only one reward may be issued.
        Await(_ann.Mail.Update(accept.Add(letter.id, MailState.Read, acceptAttachments: true)));
        Await(_ann.Mail.Update(accept));
        Host.Run(seconds: 3);
        // The same count may be reported several times, so only the distinct values are compared:
        // one unread letter, then none.
        Assert.Equal([1, 0], unread.Distinct());
        Assert.Equal(1, grants);
        // The search includes the letter whose id it starts from, so Single finds that letter
        // again.
        Assert.False(Await(_ann.Mail.GetMail("guild", startId: letter.id)).result!.Single().HasNewAttachments);

        Await(_ann.Mail.Update(new MailUpdateRequest().Add(letter.id, MailState.Deleted, acceptAttachments: false)));
        Assert.Empty(Await(_ann.Mail.GetMail("guild")).result!);
    }

    [Fact]
    public void Invitations_that_cross_make_friends_until_one_blocks_the_other()
    {
        Await(_ann.Social.SendFriendRequest(_ben.User.id));
        Assert.False(Knows(_ann, _ben));
        // Get hands out the same promise while nothing has changed, so a friendship can only show
        // up once that cached answer has been replaced.
        Assert.Same(_ann.Social.Get(), _ann.Social.Get());

        Await(_ben.Social.SendFriendRequest(_ann.User.id));
        Assert.True(Knows(_ann, _ben));

        Await(_ben.Social.BlockPlayer(_ann.User.id));
        Assert.False(Knows(_ann, _ben));
        // The block holds against the blocked side: Ben blocked Ann, and it is Ann's invitation
        // that is refused.
        Refused(403, _ann.Social.SendFriendRequest(_ben.User.id));
        Assert.False(Await(_ben.Social.UnblockPlayer(_ann.User.id)).isBlocked);
        Refused(404, _ann.Social.RemoveFriend(999));

        bool Knows(PlatformService player, PlatformService other)
        {
            // Gives the change time to reach this client; without it the cached answer from before
            // could be read.
            Host.Run(seconds: 2);
            return Await(player.Social.Get()).IsFriend(other.User.id);
        }
    }

    [Fact]
    public void A_new_alias_is_read_back_despite_the_cache()
    {
        // This first read matters: it gives the client an empty answer to cache, which the last
        // read must not return.
        Assert.Empty(Await(_ann.Stats.GetStats("game", "public", "player", _ann.User.id)));
        Await(_ann.Tag.UpdateAlias("Ann of Wick"));
        // Markup and a swear word disguised with a digit are both refused, and neither may replace
        // the accepted alias.
        Refused(400, _ann.Tag.UpdateAlias("<b>Ann</b>"));
        Refused(400, _ann.Tag.UpdateAlias("sh1t"));
        Assert.Equal("Ann of Wick", Await(_ann.Stats.GetStats("game", "public", "player", _ann.User.id))["alias"]);
    }

    [Fact]
    public void A_room_that_is_left_and_joined_again_in_one_go_is_heard()
    {
        var general = new RealtimeRoom(_ben, ChatOf(_ben).GeneralRoom!.Id, "", keepSubscribed: false);
        Await(general.Join());

        // The first operation keeps the channel busy, so that the leaving has to wait.
        _ben.RealtimeSubscriptionManager.EnqueueOperation(new(RealtimeOp.Kind.OpSubscribe, "game"), shouldRunNextOp: true);
        // The leaving is not awaited, so the new join is asked for while it is still waiting. If
        // the two were mixed up, the room would end up unsubscribed and the message below would be
        // missed.
        general.Leave();
        Await(general.Join());
        Host.Run(seconds: 3);

        Await(_ann.Chat.SendMessage(general.Id, "Good evening"));
        Host.Run(seconds: 3);
        Assert.Single(general.Messages);
    }

    [Fact]
    public void A_test_message_comes_back_to_its_sender_alone()
    {
        var heard = new List<string>();
        // The published arguments arrive as a list, here with one element.
        _ann.Notification.Subscribe("hello", payload => heard.Add($"Ann: {((List<object?>)payload!).Single()}"));
        _ben.Notification.Subscribe("hello", _ => heard.Add("Ben"));
        Await(_ann.QA.Publish("hello", ["there"]));
        Host.Run(seconds: 2);
        Assert.Equal(["Ann: there"], heard);
        Assert.NotNull(Await(_ann.QA.GetSubscriberDetails()).authneticationKey);
    }

    [Fact]
    public void A_direct_message_arrives_once_outlives_the_backend_and_stays_between_the_two()
    {
        var (anns, bens) = (ChatOf(_ann), ChatOf(_ben));
        var room = Await(anns.CreatePrivateRoom([_ben.User.id]));
        Host.Run(seconds: 3);
        // Ben asks for a room with Ann and gets the one she made, so a pair shares one room
        // whoever starts it.
        Assert.Equal(room.Id, Await(bens.CreatePrivateRoom([_ann.User.id])).Id);
        Host.Run(seconds: 3);

        var bensRoom = Assert.Single(bens.DirectMessageRooms);
        Say(room, "Mind the shit step");
        // The message keeps its original content, as the later comparison shows, and carries the
        // masked text beside it.
        Assert.Equal("Mind the **** step", Assert.Single(bensRoom.Messages).censoredContent);
        Assert.Empty(bens.GeneralRoom!.Messages);

        StopBackend();
        StartBackend();
        // Leaves the clients time to reconnect after the restart.
        Host.Run(seconds: 10);
        Say(room, "Still there?");
        // Reading the history again must not double messages that have already been heard.
        Await(bensRoom.Sync());
        Assert.Equal(["Mind the shit step", "Still there?"], bensRoom.Messages.Select(message => message.content));

        // Cat builds the room from its id, without being one of its players, so only the backend
        // can keep her out.
        var intruder = new RealtimeRoom(_cat, room.Id, room.Name, keepSubscribed: false);
        Refused(403, intruder.SendMessage("Boo"));
        Assert.Throws<ErrorCode>(() => Await(intruder.Sync()));
        Refused(403, _cat.Chat.CreateRoom(room.Name, keepSubscribed: true, [_ann.User.id]));
        Refused(400, room.SendMessage(new string('a', 501)));

        // After the block Ann's message is still accepted without a failure, but Ben does not get
        // it. His provider now lists a room without messages, while the room object from before
        // keeps its two.
        Await(_ben.Social.BlockPlayer(_ann.User.id));
        Host.Run(seconds: 3);
        Say(room, "Hello?");
        Assert.Empty(bens.DirectMessageRooms.Single().Messages);
        Assert.Equal(2, bensRoom.Messages.Count);
    }

    [Fact]
    public void What_was_said_while_the_realtime_channel_was_down_is_read_back()
    {
        var bens = ChatOf(_ben);
        Say(bens.GeneralRoom!, "Good evening");

        // Ann speaks right after the restart, before Ben's client gets its 40 seconds to
        // reconnect, so her message has to come from the history. It must be added behind the one
        // already held, not replace it.
        StopBackend();
        Host.Run(seconds: 10);
        StartBackend();
        Await(_ann.Chat.SendMessage(bens.GeneralRoom!.Id, "Is anybody there?"));
        Host.Run(seconds: 40);

        Assert.Equal(["Good evening", "Is anybody there?"], bens.GeneralRoom!.Messages.Select(message => message.content));
    }

    [Fact]
    public void Whoever_is_kicked_stops_hearing_the_group_even_without_unsubscribing()
    {
        var anns = ChatOf(_ann);
        var id = Found("Night Owls", "open");
        Await(_ben.Groups.JoinGroup(id));
        Host.Run(seconds: 3);
        // Ben listens through a room object of his own, which nobody tells to leave. That he
        // misses the second message must therefore be the backend's doing.
        var overheard = Await(new RealtimeRoom(_ben, anns.GuildRoom!.Id, "", keepSubscribed: true).Join());
        Host.Run(seconds: 1);
        Say(anns.GuildRoom, "Welcome");

        Await(_ann.Groups.Kick(id, _ben.User.id));
        Say(anns.GuildRoom, "He has gone");
        Assert.Equal("Welcome", Assert.Single(overheard.Messages).content);
    }

    /// <summary>
    /// As text "12" sorts before "3"; sorted as numbers, the name would be direct-3-9-12. Both
    /// players must arrive at the same name, whatever order they list the tags in.
    /// </summary>
    [Fact]
    public void A_direct_room_is_named_by_its_players_in_text_order() =>
        Assert.Equal("direct-12-3-9", ChatProvider.CreateRoomNameFromGamerTags([9, 12, 3]));

    public override void Dispose()
    {
        // The extra clients go before the base class takes down what they are connected to.
        _ben.Dispose();
        _cat.Dispose();
        base.Dispose();
    }

    /// <summary>The clients share one computer, so the stored token has to go before the next can become a guest.</summary>
    private PlatformService AnotherPlayer()
    {
        _ann.AccessToken!.Delete();
        var player = new PlatformService();
        Await(player.Initialize("EN"));
        return player;
    }

    private ChatProvider ChatOf(PlatformService player)
    {
        var chat = new SceneObject("Chat").Add<RealtimeChatProvider>();
        chat.Initialize(player);
        // Tests read GeneralRoom straight after this call, so the provider gets a second to set up
        // its rooms.
        Host.Run(seconds: 1);
        return chat;
    }

    /// <summary>
    /// Ann is the leader, and there is room for just one more member, which the test of the full
    /// group relies on.
    /// </summary>
    private long Found(string name, string enrollment) =>
        Await(_ann.Groups.CreateGroup(new GroupCreateRequest(name, "WW", enrollment, requirement: 0, maxSize: 2))).group;

    private void Say(Room room, string text)
    {
        Await(room.SendMessage(text));
        Host.Run(seconds: 2);
    }

    private void Refused<T>(int status, Promise<T> request)
    {
        // Await rethrows the failure of the promise, so a request that succeeds fails the test
        // here. Taking the errors marks what was logged as expected.
        Assert.Equal(status, Assert.Throws<ErrorCode>(() => Await(request)).Code);
        TakeErrors();
    }
}
