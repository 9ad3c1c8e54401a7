namespace Play.Tests.Chaos;

internal enum Mishap
{
    RequestLost,
    ReplyLost,
    ReplyCutShort,

    /// <summary>A request of the command queue, a purchase or a trade arrives twice.</summary>
    RequestRepeated,

    ClientKilledBeforeItsBatchArrives,
    ClientKilledAfterItsBatchArrived,
    BackendKilled,
    ClockSetBack,
}
