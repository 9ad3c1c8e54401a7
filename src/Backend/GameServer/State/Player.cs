using Backend.Definitions;

namespace Backend.GameServer.State;

/// <summary>
/// All of one player's progress, stored as one JSON document. Whatever has a setter is stored; a new property needs
/// nothing but a default that suits the players who were stored without it.
/// </summary>
internal sealed class Player
{
    /// <summary>That of the platform account, the user and the character alike.</summary>
    public required long Id { get; init; }

    public required double JoinedAt { get; init; }

    public required string Language { get; set; }

    public string Name { get; set; } = "";

    /// <summary>How many ids and rolls this player has used up.</summary>
    public long Serial { get; set; }

    /// <summary>Counts the changes of holdings, so that a client can tell the newer of two records of an item.</summary>
    public long Revision { get; set; }

    /// <summary>By the symbol of the definition.</summary>
    public Dictionary<string, Holding> Holdings { get; init; } = [];

    /// <summary>The main one first.</summary>
    public List<Operation> Operations { get; init; } = [];

    public List<IdleGrant> IdleGrants { get; init; } = [];

    public List<Gift> UnannouncedGifts { get; init; } = [];

    public Dictionary<string, Notice> Notices { get; init; } = [];

    public Dictionary<string, CalendarProgress> Calendars { get; init; } = [];

    public Operation Main => Operations[0];

    /// <summary>What is not owned is there with no quantity, at level 0.</summary>
    public Holding this[Grantable item]
    {
        get => Holdings.GetValueOrDefault(item.Symbol);
        set
        {
            Holdings[item.Symbol] = value;
            Revision++;
        }
    }

    /// <summary>An id for an object of this player, which no object of any player has had.</summary>
    public long NewId() => (Id << 32) + ++Serial;
}

/// <summary>How much of a currency or material is owned; or the level of an agent, costume or upgrade, and its shards.</summary>
internal readonly record struct Holding(int Quantity, int Level = 0, int EquippedCostume = 0);

/// <summary>
/// Idle currency that waits for the client to claim it with a command, since a balance may change in no other way. With
/// seconds, it is a time skip.
/// </summary>
internal sealed record IdleGrant(long Id, long OperationId, double Amount, int? Seconds);

/// <summary>Rewards that were granted outside a game-server request, so that only a realtime message can tell of them.</summary>
internal sealed record Gift(string Context, long ContextId, List<IssuedReward> Rewards);

/// <summary>What a player has done with an announcement.</summary>
internal readonly record struct Notice(bool IsRead, bool IsClaimed, bool IsDeleted);

internal readonly record struct CalendarProgress(int DaysClaimed, double NextClaimAt);
