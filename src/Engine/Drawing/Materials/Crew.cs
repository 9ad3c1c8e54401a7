namespace Engine.Drawing;

/// <summary>
/// Does the pieces of one job on all cores and waits for them: <see cref="Parallel"/> without its allocations.
/// </summary>
internal sealed class Crew(Action<int> doPiece) : IThreadPoolWorkItem
{
    private int _untaken;
    private int _unfinished;

    public void Run(int pieces)
    {
        _unfinished = pieces;
        Volatile.Write(ref _untaken, pieces);
        for (var others = Math.Min(pieces, Environment.ProcessorCount) - 1; others > 0; others--)
            ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);

        // The caller works too, so a busy pool makes the job slower, but never holds it up.
        Execute();
        for (var wait = new SpinWait(); Volatile.Read(ref _unfinished) > 0;)
            wait.SpinOnce(sleep1Threshold: -1);
    }

    public void Execute()
    {
        while (Interlocked.Decrement(ref _untaken) is >= 0 and var piece)
        {
            doPiece(piece);
            Interlocked.Decrement(ref _unfinished);
        }
    }
}
