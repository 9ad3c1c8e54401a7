namespace Game.Online.Platform.Groups;

/// <summary>The groups that one player is in.</summary>
public sealed record GroupUser(long gamerTag, GroupMemberships member, long updated);

public sealed record GroupMemberships(List<GroupMembership> guild);

public sealed record GroupMembership(long id, List<long> subGroups, long joined);

/// <summary>A group of players. What begins with "can" tells what the player who asked may do.</summary>
public sealed class Group
{
    public long id;
    public string name = "";
    public string tag = "";
    public string slogan = "";

    /// <summary>The message of the day.</summary>
    public string motd = "";

    /// <summary>"open", "restricted" (by petition) or "closed".</summary>
    public string enrollmentType = "";

    public long requirement;
    public int maxSize;
    public List<Member> members = [];
    public List<SubGroup> subGroups = [];
    public long created;
    public int freeSlots;
    public bool canDisband;
    public bool canUpdateEnrollment;
    public bool canUpdateMOTD;
    public bool canUpdateSlogan;
}

/// <summary>A member of a group, whose role is "leader", "officer" or "member".</summary>
public sealed record Member(long gamerTag, string role, bool canKick, bool canPromote, bool canDemote);

public sealed record SubGroup(string name, long requirement, List<Member> members);

public sealed record GroupSearchResponse(List<Group> groups);

/// <summary>Tells whether the player is a member now.</summary>
public sealed record GroupMembershipResponse(bool member);

public sealed record GroupCreateResponse(long group);

/// <summary>Tells whether a name and a tag are still free.</summary>
public sealed record AvailabilityResponse(bool name, bool tag);

public sealed record GroupMembershipRequest(long group);

public sealed record GroupCreateRequest(string name, string tag, string enrollmentType, long requirement, int maxSize);

public sealed record UpdateGroupMotd(string motd);

public sealed record UpdateGroupSlogan(string slogan);

public sealed record UpdateGroupEnrollmentType(string enrollmentType);

public sealed record UpdateGroupRequirement(long requirement);

public sealed record KickRequest(long gamerTag);

public sealed record RoleChangeRequest(long gamerTag, string role);
