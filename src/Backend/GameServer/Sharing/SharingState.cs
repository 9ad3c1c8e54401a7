using Backend.GameServer.State;

namespace Backend.GameServer.Sharing;

[Stored("sharing")]
internal sealed class SharingState
{
    /// <summary>Whether the player has signed the noticeboard, and so may post on it.</summary>
    public bool IsLinked { get; set; }

    public int PaidPosts { get; set; }

    /// <summary>How many agents, costumes and collectors have ever joined. Those of an event join anew in each.</summary>
    public int Arrivals { get; set; }

    /// <summary>The symbols of those that were there after the last request.</summary>
    public List<string> Present { get; set; } = [];

    /// <summary>The ids of the follow rewards that have been paid.</summary>
    public List<string> Followed { get; init; } = [];
}
