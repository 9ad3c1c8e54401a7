namespace Play.Tests.Chaos;

internal enum Mishap
{
    RequestLost,
    ReplyLost,
    ReplyCutShort,

    /// <summary>The reply to a GET or to signing in is cut short, which may happen so often that the client gives up.</summary>
    ReplyWithoutIdCutShort,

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
