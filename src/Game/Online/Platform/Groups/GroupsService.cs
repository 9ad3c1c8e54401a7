namespace Game.Online.Platform.Groups;

/// <summary>Stand-in: the groups that players found and join. It offers no request yet.</summary>
public sealed class GroupsService;
