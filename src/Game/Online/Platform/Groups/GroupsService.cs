/*
 * Turns each group operation into one request and returns the requester's promise for the reply.
 * Addresses come in two families: UserUrl names a player and GroupUrl names a group. Creating,
 * joining, leaving, searching and checking names go through the current player's address, while
 * settings, petitions, roles and kicks go to the group's. ChangeMembership and Update hold the
 * request shapes that several methods share, and Query builds the search strings.
 */
namespace Game.Online.Platform.Groups;

/// <summary>The groups that players found, find, join and lead. It keeps no state: every call is one request.</summary>
public sealed class GroupsService(PlatformService platform, PlatformRequester requester)
{
    /// <summary>
    /// Worked out at each use and not stored, so a request goes out for whoever platform.User is at
    /// that moment.
    /// </summary>
    private string OwnUrl => UserUrl(platform.User.id);

    public Promise<GroupUser> GetUser(long gamerTag) => requester.Request<GroupUser>(Method.GET, UserUrl(gamerTag));

    public Promise<Group> GetGroup(long groupId) => requester.Request<Group>(Method.GET, GroupUrl(groupId));

    /// <summary>
    /// Posted under the player's address because the group has no id yet; the reply brings the id
    /// that the other methods take.
    /// </summary>
    public Promise<GroupCreateResponse> CreateGroup(GroupCreateRequest request) =>
        requester.Request<GroupCreateResponse>(Method.POST, OwnUrl + "/group", request);

    /// <summary>
    /// The address is the one GetGroup reads; only the DELETE method makes this a removal.
    /// </summary>
    public Promise<EmptyResponse> DisbandGroup(long group) => requester.Request<EmptyResponse>(Method.DELETE, GroupUrl(group));

    public Promise<GroupMembershipResponse> JoinGroup(long group) => ChangeMembership(Method.POST, group);

    public Promise<GroupMembershipResponse> LeaveGroup(long group) => ChangeMembership(Method.DELETE, group);

    /// <summary>Asks to be let into a group. An officer answers with <see cref="SetRole"/> or <see cref="Kick"/>.</summary>
    public Promise<EmptyResponse> Petition(long group) =>
        requester.Request<EmptyResponse>(Method.POST, GroupUrl(group) + "/petition", new object());

    public Promise<GroupSearchResponse> GetRecommendations() =>
        requester.Request<GroupSearchResponse>(Method.GET, OwnUrl + "/recommended");

    /// <summary>
    /// Finds the groups that meet all the conditions that are given. A negative sort value reverses the order.
    /// </summary>
    public Promise<GroupSearchResponse> Search(
        string? name = null, List<string>? enrollmentTypes = null, bool? hasSlots = null, long? scoreMin = null,
        long? scoreMax = null, string? sortField = null, int? sortValue = null, int? offset = null, int? limit = null)
    {
        // Query drops only nulls, so an empty name or sort field is turned into null here to keep
        // it from being sent as a condition. False and 0 are values and are sent: offset 0 with
        // limit 20 gives "offset=0&limit=20".
        var query = Query(
            ("name", name is "" ? null : name),
            ("offset", offset),
            ("limit", limit),
            ("enrollmentTypes", enrollmentTypes),
            ("hasSlots", hasSlots),
            ("scoreMin", scoreMin),
            ("scoreMax", scoreMax),
            ("sortField", sortField is "" ? null : sortField),
            ("sortValue", sortValue));
        // Plain interpolation, because Query has already escaped the values. With no condition
        // given, the address simply ends in "search?".
        return requester.Request<GroupSearchResponse>(Method.GET, $"{OwnUrl}/search?{query}");
    }

    /// <summary>
    /// A null name or tag is left out of the question, so either can be checked alone.
    /// </summary>
    public Promise<AvailabilityResponse> CheckAvailability(string? name, string? tag) =>
        requester.Request<AvailabilityResponse>(Method.GET, $"{OwnUrl}/availability?{Query(("name", name), ("tag", tag))}");

    public Promise<EmptyResponse> SetMotd(long group, string motd) => Update(group, new UpdateGroupMotd(motd));

    public Promise<EmptyResponse> SetSlogan(long group, string slogan) => Update(group, new UpdateGroupSlogan(slogan));

    public Promise<EmptyResponse> SetEnrollmentType(long group, string enrollmentType) =>
        Update(group, new UpdateGroupEnrollmentType(enrollmentType));

    public Promise<EmptyResponse> SetRequirement(long group, long requirement) =>
        Update(group, new UpdateGroupRequirement(requirement));

    /// <summary>
    /// The address names the group and the body names the player to remove, so this DELETE needs
    /// its body.
    /// </summary>
    public Promise<GroupMembershipResponse> Kick(long group, long gamerTag) =>
        requester.Request<GroupMembershipResponse>(Method.DELETE, GroupUrl(group) + "/member", new KickRequest(gamerTag));

    /// <summary>
    /// The role goes out as given, without a check here.
    /// </summary>
    public Promise<EmptyResponse> SetRole(long group, long gamerTag, string role) =>
        requester.Request<EmptyResponse>(Method.PUT, GroupUrl(group) + "/role", new RoleChangeRequest(gamerTag, role));

    private static string UserUrl(long gamerTag) => Wire.Url($"/object/group-users/{gamerTag}");

    private static string GroupUrl(long group) => Wire.Url($"/object/groups/{group}");

    /// <summary>Joins the pairs that have a value, each value escaped.</summary>
    private static string Query(params (string Key, object? Value)[] pairs) => pairs
        .Where(pair => pair.Value is not null)
        .Aggregate("", (query, pair) => AddQuery(query, pair.Key, Wire.Url($"{pair.Value}")));

    /// <summary>
    /// Only the first pair goes without "&amp;": "" becomes "offset=0", then
    /// "offset=0&amp;limit=20". Keys are not escaped, so they have to be plain names.
    /// </summary>
    private static string AddQuery(string query, string key, string value) =>
        query is "" ? $"{key}={value}" : $"{query}&{key}={value}";

    /// <summary>
    /// Joining and leaving share the address and the body, and differ only in the method: POST or
    /// DELETE.
    /// </summary>
    private Promise<GroupMembershipResponse> ChangeMembership(Method method, long group) =>
        requester.Request<GroupMembershipResponse>(method, OwnUrl + "/join", new GroupMembershipRequest(group));

    /// <summary>
    /// The address is the same for all settings, so only the record that is passed tells which one
    /// is to change.
    /// </summary>
    private Promise<EmptyResponse> Update(long group, object setting) =>
        requester.Request<EmptyResponse>(Method.PUT, GroupUrl(group), setting);
}
