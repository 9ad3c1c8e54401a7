using Backend.Definitions;
using Backend.GameServer.Replies;
using Backend.GameServer.State;
using Backend.Platform;

namespace Backend.GameServer;

/// <summary>
/// The entry point of one folder of the game server: its routes, the objects that the client holds of it, and the moments
/// at which its rules run. Every subclass is found by itself. It has no fields; what it keeps is in
/// <see cref="Player.State{T}"/>.
/// </summary>
internal abstract class Feature
{
    /// <summary>All features in the order of their names. None may rely on another's hook having run first.</summary>
    public static IReadOnlyList<Feature> All { get; } =
    [
        .. typeof(Feature).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(Feature)))
            .OrderBy(type => type.Name, StringComparer.Ordinal)
            .Select(type => (Feature)Activator.CreateInstance(type)!),
    ];

    public virtual void Map(GameRoutes routes) { }

    public virtual void Map(PlatformRoutes routes) { }

    /// <summary>
    /// Describes the feature's objects as the client is to hold them. It runs before and after every request, and the
    /// difference is what the client is told. It must not change the player.
    /// </summary>
    public virtual void Describe(Turn turn, Replicas replicas) { }

    /// <summary>Runs before every handler, to catch up with the time that has passed.</summary>
    public virtual void OnLoaded(Turn turn) { }

    public virtual void OnLogIn(Turn turn) { }

    /// <summary>Runs when a stage has been set up, also the first one of a new operation.</summary>
    public virtual void OnStageBegan(Turn turn, Operation operation) { }

    /// <summary>Runs when the player has been given their first of something that <see cref="Holdable.Joins"/>.</summary>
    public virtual void OnJoined(Turn turn, Holdable newcomer) { }

    /// <summary>Runs after every handler, for what follows from changes made anywhere, such as a gate that opens.</summary>
    public virtual void BeforeSave(Turn turn) { }

    /// <summary>
    /// Deletes what tells who the player is, such as a text that they have written, but not their progress. A feature that keeps
    /// nothing of the kind leaves the method empty.
    /// </summary>
    public abstract void ErasePersonalData(Turn turn);
}
