namespace Tickwork;

/// <summary>The four states of a generator.</summary>
public enum GeneratorStateType
{
    WaitToBuy = 0,
    Produce = 1,
    WaitToCollect = 2,
    AutoCollect = 3,
}
