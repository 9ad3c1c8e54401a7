using System.Collections;

namespace Game.Framework;

/// <summary>Runs routines for code that is not a component, in named groups, and beats the second for every countdown.</summary>
public class CoroutineService : Component
{
    private const string EverySecondGroup = "everySecond";

    private readonly Dictionary<string, List<IEnumerator>> _groups = [];
    private Action? _everySecond;

    /// <summary>Raised once a second of scaled time, counted from the first subscription. All subscribers share it.</summary>
    public event Action EverySecond
    {
        add
        {
            if (_everySecond is null)
                StartNew(EverySecondGroup, FireEverySecond());
            _everySecond += value;
        }
        remove
        {
            _everySecond -= value;
            if (_everySecond is null)
                StopAll(EverySecondGroup);
        }
    }

    /// <summary>
    /// Starts a routine beside the others of the group <paramref name="context"/>. Its first step runs at once.
    /// </summary>
    public virtual Routine StartNew(string context, IEnumerator enumerator)
    {
        if (!_groups.TryGetValue(context, out var group))
            _groups[context] = group = [];

        // Listed before it starts: its first step may already stop the group.
        IEnumerator? member = null;
        member = RunCoroutine();
        group.Add(member);
        return StartRoutine(member);

        IEnumerator RunCoroutine()
        {
            try
            {
                yield return enumerator;
            }
            finally
            {
                group.Remove(member!);
            }
        }
    }

    public void StopAll(string context)
    {
        if (!_groups.Remove(context, out var group))
            return;

        foreach (var member in group.ToArray())
            StopRoutine(member);
    }

    private IEnumerator FireEverySecond()
    {
        // Each is due a second after the last was due, not after the frame in which that came: countdowns would skip numbers.
        var next = Time.SinceStart + 1;
        var beat = Wait.Until(() => Time.SinceStart >= next);
        while (true)
        {
            yield return beat;
            next = Time.SinceStart < next + 1 ? next + 1 : Time.SinceStart + 1;
            Guard.Raise(_everySecond);
        }
    }
}
