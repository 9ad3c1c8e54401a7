namespace Play.Tests.Chaos;

internal enum Mishap
{
    RequestLost,
    ReplyLost,
    ReplyCutShort,

    /// <summary>A request of the command queue arrives twice.</summary>
    RequestRepeated,

    ClientKilledBeforeItsBatchArrives,
    ClientKilledAfterItsBatchArrived,
    BackendKilled,
    ClockSetBack,
}
