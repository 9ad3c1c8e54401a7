namespace Play.Tests.Chaos;

internal enum Mishap
{
    RequestLost,
    ReplyLost,
    ReplyCutShort,

    /// <summary>A request to the game server, or a step of a payment, arrives twice.</summary>
    RequestRepeated,

    ClientKilledBeforeItsBatchArrives,
    ClientKilledAfterItsBatchArrived,
    BackendKilled,
    ClockSet,
    ClockSetBetweenStarts,
}
