using System.Collections;
using Engine.Platform;

namespace Game.Online.Platform;

/// <summary>
/// One request to the backend, sent again while no answer comes. It may have been carried out all the same, and only the reply
/// tells what has changed. All attempts carry one id, by which the backend does nothing twice. A GET changes nothing, and is
/// sent once.
/// </summary>
public sealed class Delivery : IWait
{
    private const int MostRepeats = 3;

    private static readonly string RunId = Guid.NewGuid().ToString("N");
    private static long _count;

    private readonly Func<WebRequest> _make;
    private readonly int _mostRepeats;

    // The backend reads the count at the end: a batch that comes after a newer one is refused.
    private readonly string _id;

    // The repeats end with the game that has sent the request: after a restart, another account may be signed in.
    private readonly CoroutineService? _routines = ServiceManager.Find<CoroutineService>();

    private int _repeats;
    private bool _mayHaveArrived;

    /// <param name="make">Makes the request anew for each attempt.</param>
    /// <param name="isOnlyOnce">Whether it is never sent again, because its callers begin anew by themselves.</param>
    /// <param name="id">The id of an earlier delivery of the same request; by default a new one.</param>
    public Delivery(Func<WebRequest> make, bool isOnlyOnce = false, string? id = null)
    {
        (_make, _id) = (make, id ?? NewId());
        Attempt = MakeAttempt();
        _mostRepeats = isOnlyOnce || Attempt.Method == HttpMethod.Get ? 0 : MostRepeats;
    }

    /// <summary>The attempt that is next or under way; in the end the one that was answered, or the last.</summary>
    public WebRequest Attempt { get; private set; }

    public bool IsDone { get; private set; }

    /// <summary>Whether the backend may have carried out what it has not answered. A further try could then do it twice.</summary>
    public bool MayBeDone => _mayHaveArrived && IsUnanswered;

    bool IWait.KeepWaiting => !IsDone;

    private bool IsUnanswered => Attempt is { Error: not null, Status: < 400 };

    private bool IsRepeatDue => IsUnanswered && _repeats < _mostRepeats;

    public static string NewId() => $"{RunId}.{++_count}";

    /// <summary>Makes the request again before it is sent, for instance with a token that has been renewed.</summary>
    public void MakeAnew() => Attempt = MakeAttempt();

    /// <param name="done">Gets the attempt that was answered, or the last.</param>
    public Delivery Send(Action<WebRequest>? done = null)
    {
        IsDone = false;
        var sentAt = Time.Clock.GetTimestamp();
        Attempt.Send(reply =>
        {
            (Time.Clock as ServerClock)?.Hear(reply, sentAt);
            _mayHaveArrived |= reply.Method != HttpMethod.Get && !reply.IsUnsent;
            if (IsRepeatDue && _routines is not null && _routines == ServiceManager.Find<CoroutineService>())
            {
                _routines.StartRoutine(SendAgain(done));
                return;
            }

            IsDone = true;
            done?.Invoke(reply);
        });
        return this;
    }

    /// <summary>Skips the pause before a repeat that is due, at the end of the program, when no frame will come.</summary>
    public void Hurry()
    {
        if (!IsDone && IsRepeatDue)
            (Attempt = MakeAttempt()).Send();
    }

    /// <summary>Sends again after a pause in real time, since the game's own may stand still.</summary>
    private IEnumerator SendAgain(Action<WebRequest>? done)
    {
        yield return Wait.RealSeconds(SubscribableConsts.DelayAfter(_repeats));
        _repeats++;
        Attempt = MakeAttempt();
        Send(done);
    }

    private WebRequest MakeAttempt()
    {
        var request = _make();
        if (request.Method != HttpMethod.Get)
            request.Headers["X-Request-Id"] = _id;
        return request;
    }
}
