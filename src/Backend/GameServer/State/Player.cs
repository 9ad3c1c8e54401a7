using System.Text.Json.Serialization;
using Backend.Definitions;
using Backend.Definitions.Idle;
using Backend.GameServer.Replies;

namespace Backend.GameServer.State;

/// <summary>
/// All of one player's progress, stored as one JSON document. It holds what all features share; each keeps the rest in
/// its <see cref="State{T}"/>. Whatever has a setter is stored, and needs a default that suits older saves. What is marked as
/// <see cref="JsonRequiredAttribute">required</see> is in every save, and one without it is damaged.
/// </summary>
internal sealed class Player
{
    /// <summary>The id of the platform account, the user and the character alike.</summary>
    public required long Id { get; init; }

    public required double JoinedAt { get; init; }

    public required string Language { get; set; }

    [JsonRequired]
    public string Name { get; set; } = "";

    /// <summary>The session of the last log-in: the only one whose commands are taken.</summary>
    public string? Session { get; set; }

    /// <summary>The number of the last request in that session that carried commands.</summary>
    [Simulated]
    public long LastBatch { get; set; }

    /// <summary>The time of the last request that carried commands; at first, that of joining.</summary>
    [Simulated]
    public double LastBatchAt { get; set; }

    /// <summary>Seconds of absence that no goal has counted.</summary>
    [Simulated]
    public double UncountedRest { get; set; }

    /// <summary>How many ids and rolls this player has used up.</summary>
    [JsonRequired]
    public long Serial { get; set; }

    /// <summary>Counts the changes of holdings, so that a client can tell the newer of two records of an item.</summary>
    [JsonRequired]
    public long Revision { get; set; }

    /// <summary>What the player holds, by the symbol of the definition.</summary>
    [JsonRequired]
    public Dictionary<string, Holding> Holdings { get; init; } = [];

    /// <summary>The operations that the player runs, the main one first.</summary>
    [JsonRequired]
    public List<Operation> Operations { get; init; } = [];

    [JsonRequired]
    public List<IdleGrant> IdleGrants { get; init; } = [];

    [JsonRequired]
    public List<Gift> UnannouncedGifts { get; init; } = [];

    /// <summary>Gifts that were announced, but perhaps not heard. Each connection of the client announces them again.</summary>
    public List<Gift> UnacknowledgedGifts { get; set; } = [];

    /// <summary>What has changed outside the game server's requests, and goes with the next reply.</summary>
    public List<Untold> Untold { get; set; } = [];

    [JsonRequired]
    public FeatureStates Features { get; init; } = new();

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

    /// <summary>The state of a feature: a class with a <see cref="StoredAttribute"/>, made when it is first asked for.</summary>
    public T State<T>() where T : class, new() => Features.Get<T>();

    /// <summary>The player's run of this operation; null if there is none.</summary>
    public Operation? Find(OperationDefinition definition) => Operations.Find(operation => operation.Definition == definition);

    /// <summary>Whether the goal has been claimed or left behind, in an operation that the player runs.</summary>
    public bool HasPassed(GoalDefinition goal) => Operations.Exists(operation => operation.HasPassed(goal));

    /// <summary>An id for an object of this player, which no object of any player has had.</summary>
    public long NewId() => (Id << 32) + ++Serial;
}

/// <summary>How much of a currency or material is owned; or the level of an agent, costume or upgrade, and its shards.</summary>
/// <remarks>Only an agent has an <c>EquippedCostume</c>, and only a collector the time <c>FullAt</c>.</remarks>
internal readonly record struct Holding(int Quantity, int Level = 0, int EquippedCostume = 0, double FullAt = 0);

/// <summary>
/// Idle currency that waits for the client to claim it with a command, since a balance may change in no other way. With
/// seconds, it is a time skip.
/// </summary>
internal sealed record IdleGrant(long Id, long OperationId, double Amount, int? Seconds, double GivenAt = 0);
