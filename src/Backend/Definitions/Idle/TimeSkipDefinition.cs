using Backend.Definitions.Reading;

namespace Backend.Definitions.Idle;

/// <summary>A nap: it pays what the automated generators make in so many seconds.</summary>
internal sealed class TimeSkipDefinition(Source source) : Grantable(source, "time_skip_preset", $"time_skip.{source.Key}")
{
    public int Seconds { get; } = source.Integer("seconds");

    protected override object Fields(string language) => new { symbol = Symbol, seconds = Seconds };
}
