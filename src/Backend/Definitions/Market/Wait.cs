using Backend.Definitions.Reading;
using Backend.GameServer.State;

namespace Backend.Definitions.Market;

/// <summary>A number of seconds in an attribute, which each &lt;wait&gt; child replaces once its gate has opened.</summary>
internal sealed class Wait(Source source, string name)
{
    private readonly int _first = source.Integer(name);

    private readonly (Gate Gate, int Seconds)[] _later =
        [.. source.Children("wait").Select(wait => (new Gate(wait), wait.Integer("seconds")))];

    public int For(Player player) =>
        _later.Where(step => step.Gate.IsOpenTo(player)).Select(step => step.Seconds).LastOrDefault(_first);
}
