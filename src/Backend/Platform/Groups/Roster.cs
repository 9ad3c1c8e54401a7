/*
 * Carries out changes to one group's members and petitioners inside the caller's transaction. Add
 * and AddPetition first pass RequireRoomFor; Remove may hand on the lead through SetRole or end
 * the group through Disband. Changes finish with Announce, whose messages wait for the commit, so
 * a change that is not committed is not announced.
 */
using Backend.Http;
using Backend.Platform.Chat;
using Backend.Platform.Realtime;
using Backend.Storage;

namespace Backend.Platform.Groups;

/// <summary>Changes who is in a group, tells everybody concerned, and keeps the group's chat room to its members.</summary>
internal sealed class Roster(Realm realm, Transaction db, Group group)
{
    private const int MaxPetitions = 100;

    public void Add(long account, Role role)
    {
        RequireRoomFor(account);
        db.Execute($"INSERT INTO group_members VALUES ({account}, {group.Id}, {role}, {(long)(realm.Now * 1000)})");
        // Clears the player's petitions to all groups, not just this one, since a member of one
        // group cannot join another.
        db.Execute($"DELETE FROM group_petitions WHERE account = {account}");
        Announce(account);
    }

    public void AddPetition(long account)
    {
        RequireRoomFor(account);
        // Checked before the limit, so a player who already waits in a full queue is not refused
        // for asking again.
        if (group.Petitioners.Contains(account))
            return;
        if (group.Petitioners.Count >= MaxPetitions)
            throw Refusal.Conflict("The group has too many petitions waiting.");

        db.Execute($"INSERT INTO group_petitions VALUES ({group.Id}, {account})");
        Announce(account);
    }

    /// <summary>A group has one leader: naming another makes the present one an officer.</summary>
    public void SetRole(long account, Role role)
    {
        // The demotion must come first: it hits every leader of the group, so afterwards it would
        // demote the new one too.
        if (role == Role.Leader)
            db.Execute($"UPDATE group_members SET role = {Role.Officer} WHERE group_id = {group.Id} AND role = {Role.Leader}");
        db.Execute($"UPDATE group_members SET role = {role} WHERE account = {account}");
        Announce(account);
    }

    /// <summary>Removes a member or a petitioner. The next in rank follows a leader; the last member ends the group.</summary>
    public void Remove(long account)
    {
        if (group.RoleOf(account) == Role.Leader)
        {
            // The pattern needs two members and takes the second as successor, so it relies on
            // Members listing the leader first. A leader alone does not match, and the group is
            // disbanded.
            if (group.Members is not [_, var successor, ..])
            {
                Disband();
                return;
            }
            SetRole(successor.Account, Role.Leader);
        }

        db.Execute($"DELETE FROM group_members WHERE group_id = {group.Id} AND account = {account}");
        db.Execute($"DELETE FROM group_petitions WHERE group_id = {group.Id} AND account = {account}");
        ChatRoom.OfGroup(db, group.Id).Evict(realm, db, account);
        Announce(account);
    }

    public void Disband()
    {
        db.Execute($"DELETE FROM player_groups WHERE id = {group.Id}");
        Announce([.. group.Petitioners]);
    }

    private void RequireRoomFor(long account)
    {
        if (Group.Of(db, account) is not null)
            throw Refusal.Conflict($"Player {account} is in a group already.");
        if (group.FreeSlots <= 0)
            throw Refusal.Conflict("The group is full.");
    }

    /// <summary>
    /// The others are named because they may not be among the members, as with a petitioner. Union
    /// drops duplicates, so nobody is told twice by one call.
    /// </summary>
    private void Announce(params long[] others) =>
        realm.Notify(db, "GROUP.MEMBERSHIP", group.Members.Select(member => member.Account).Union(others));
}
