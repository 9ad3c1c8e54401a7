namespace Play.Tests.Chaos;

internal enum Mishap
{
    RequestLost,
    ReplyLost,
    ReplyCutShort,

    /// <summary>The reply to a request which changes nothing is cut short. The client does not ask again by itself.</summary>
    UnrepeatedReplyCutShort,

    /// <summary>A request that may change something arrives twice.</summary>
    RequestRepeated,

    ClientKilledBeforeItsBatchArrives,
    ClientKilledAfterItsBatchArrived,
    BackendKilled,
    ClockSet,
    ClockSetBetweenStarts,
}

internal static class Mishaps
{
    extension(Mishap mishap)
    {
        /// <summary>True if the game gets over it by itself, and the player sees no dialog.</summary>
        public bool IsUnnoticed => mishap is Mishap.RequestLost or Mishap.ReplyLost or Mishap.ReplyCutShort
            or Mishap.RequestRepeated or Mishap.ClockSet or Mishap.ClockSetBetweenStarts;
    }
}
