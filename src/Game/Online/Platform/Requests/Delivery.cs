using System.Collections;
using Engine.Platform;

namespace Game.Online.Platform;

/// <summary>
/// One request to the backend, sent again while no answer comes. It may have been carried out all the same, and only the reply
/// tells what has changed. All attempts carry one id, by which the backend does nothing twice.
/// </summary>
public sealed class Delivery : IWait
{
    /// <summary>
    /// How often a request is repeated even if it cannot have arrived. Without a connection, the pauses make that some 8 seconds.
    /// </summary>
    private const int LeastRepeats = 3;

    private const int LongestPauseInSeconds = 5;

    /// <summary>After so long without an answer, an attempt has failed.</summary>
    public static readonly TimeSpan Timeout = TimeSpan.FromSeconds(15);

    /// <summary>
    /// How long a GET is repeated whose reply was cut short, and whatever is sent <see cref="Persistence.Briefly"/>. Without a
    /// connection a GET fails at once, since the start-up and whoever follows a feed try again by themselves.
    /// </summary>
    private static readonly TimeSpan PatienceOfGet = TimeSpan.FromSeconds(8);

    /// <summary>
    /// How long a request is repeated that may have been carried out. Giving it up costs a restart, so that takes longer.
    /// </summary>
    private static readonly TimeSpan PatienceOnceArrived = TimeSpan.FromMinutes(1);

    /// <summary>After this time without an answer, whoever waits for it should be told.</summary>
    private static readonly TimeSpan UsualWait = TimeSpan.FromSeconds(4);

    private static readonly string RunId = Guid.NewGuid().ToString("N");
    private static readonly HashSet<Delivery> UnderWay = [];
    private static long _count;

    private readonly Func<WebRequest> _make;
    private readonly Persistence _persistence;

    // The backend reads the count at the end: a batch that comes after a newer one is refused.
    private readonly string _id;

    // The repeats end with the game that has sent the request: after a restart, another account may be signed in.
    private readonly CoroutineService? _routines = ServiceManager.Find<CoroutineService>();

    private long _firstSentAt;
    private int _repeats;
    private bool _mayHaveArrived;

    /// <param name="make">Makes the request anew for each attempt.</param>
    /// <param name="persistence">For how long it is sent again.</param>
    /// <param name="id">The id of an earlier delivery of the same request; by default a new one.</param>
    public Delivery(Func<WebRequest> make, Persistence persistence = Persistence.Usual, string? id = null)
    {
        (_make, _persistence, _id) = (make, persistence, id ?? NewId());
        Attempt = MakeAttempt();
    }

    /// <summary>For how long a request is sent again while no answer comes.</summary>
    public enum Persistence
    {
        /// <summary>For some seconds; for a minute if it may have been carried out.</summary>
        Usual,

        /// <summary>For some seconds, because it changes nothing, and the player can simply ask again.</summary>
        Briefly,

        /// <summary>Not at all, because its callers begin anew by themselves.</summary>
        Once,

        /// <summary>However long that takes, unless the game ends or restarts.</summary>
        UntilAnswered,
    }

    /// <summary>Whether a request of the running game has been without an answer for longer than usual.</summary>
    public static bool IsAnyLate
    {
        get
        {
            var routines = ServiceManager.Find<CoroutineService>();
            foreach (var delivery in UnderWay)
            {
                if (delivery._routines == routines && delivery.Elapsed > UsualWait)
                    return true;
            }
            return false;
        }
    }

    /// <summary>The attempt that is next or under way; in the end the one that was answered, or the last.</summary>
    public WebRequest Attempt { get; private set; }

    public bool IsDone { get; private set; }

    /// <summary>Whether the backend may have carried out what it has not answered. A further try could then do it twice.</summary>
    public bool MayBeDone => _mayHaveArrived && _persistence != Persistence.Briefly && IsUnanswered;

    bool IWait.KeepWaiting => !IsDone;

    private TimeSpan Elapsed => Time.Clock.GetElapsedTime(_firstSentAt);

    private bool IsUnanswered => Attempt is { Error: not null, Status: < 400 };

    private bool IsRepeatDue => IsUnanswered && _persistence switch
    {
        Persistence.Briefly => Elapsed < PatienceOfGet,
        Persistence.Once => false,
        Persistence.UntilAnswered => true,
        _ when Attempt.Method == HttpMethod.Get => !Attempt.IsUnsent && Elapsed < PatienceOfGet,
        _ => _repeats < LeastRepeats || (_mayHaveArrived && Elapsed < PatienceOnceArrived),
    };

    public static string NewId() => $"{RunId}.{++_count}";

    /// <summary>Makes the request again before it is sent, for instance with a token that has been renewed.</summary>
    public void MakeAnew() => Attempt = MakeAttempt();

    /// <param name="done">Gets the attempt that was answered, or the last.</param>
    public Delivery Send(Action<WebRequest>? done = null)
    {
        IsDone = false;
        var sentAt = Time.Clock.GetTimestamp();
        if (UnderWay.Add(this))
        {
            _firstSentAt = sentAt;
            UnderWay.RemoveWhere(each => each._routines != _routines);
        }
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
            UnderWay.Remove(this);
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
        yield return Wait.RealSeconds(Math.Min(SubscribableConsts.DelayAfter(_repeats), LongestPauseInSeconds));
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
