using Backend.GameServer.State;

namespace Backend.GameServer.Notices;

[Stored("announcements")]
internal sealed class NoticeState
{
    /// <summary>The notices by the id of the announcement.</summary>
    public Dictionary<string, Notice> Notices { get; init; } = [];

    /// <summary>When each announcement of a stage was posted, by its id.</summary>
    public Dictionary<string, double> PostedAt { get; init; } = [];
}

/// <summary>What a player has done with an announcement.</summary>
internal readonly record struct Notice(bool IsRead, bool IsClaimed, bool IsDeleted);
