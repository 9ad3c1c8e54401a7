using Backend.GameServer.State;

namespace Backend.GameServer.Rules;

/// <summary>
/// How long a player has stayed away from the game. The client says so, and it counts as far as the gaps between the batches
/// have room for it.
/// </summary>
internal static class Rest
{
    /// <summary>
    /// The shortest pause that counts as absence, for the client as well. Somebody who plays sends a batch every few seconds.
    /// </summary>
    private const double LeastAbsence = 10;

    /// <summary>
    /// Counts the time since the last batch as rest. A log-in does not end it: the client counts until it has loaded the game.
    /// </summary>
    public static void NoteBatch(this Turn turn)
    {
        var gap = turn.Now - turn.Player.LastBatchAt;
        if (gap > LeastAbsence)
            turn.Player.UncountedRest += gap;
        turn.Player.LastBatchAt = turn.Now;
    }

    /// <summary>Takes so many seconds of rest, or as many as there are. No second counts twice.</summary>
    public static double TakeRest(this Player player, double seconds)
    {
        var taken = Math.Min(seconds, player.UncountedRest);
        player.UncountedRest -= taken;
        return taken;
    }
}
