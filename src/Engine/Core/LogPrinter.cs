namespace Engine;

/// <summary>
/// Prints the log while it exists. A line that comes again and again, as a fault in every frame does, is printed ever more
/// rarely.
/// </summary>
public sealed class LogPrinter : IDisposable
{
    private const int MostRemembered = 1000;

    private readonly TextWriter _output;
    private readonly Dictionary<string, int> _counts = [];

    public LogPrinter(TextWriter output)
    {
        _output = output;
        Log.Written += Print;
    }

    /// <summary>Entries below this level are not printed.</summary>
    public LogLevel Threshold { get; init; }

    public void Dispose() => Log.Written -= Print;

    private void Print(LogEntry entry)
    {
        if (entry.Level < Threshold)
            return;
        if (_counts.Count >= MostRemembered)
            _counts.Clear();

        var line = entry.ToString();
        var count = _counts[line] = entry.Level == LogLevel.Info ? 1 : _counts.GetValueOrDefault(line) + 1;
        if (count <= 3)
            _output.WriteLine(line);
        else if (double.IsInteger(Math.Log10(count)))
            _output.WriteLine($"{entry with { Exception = null }} ({count} times so far)");
    }
}
