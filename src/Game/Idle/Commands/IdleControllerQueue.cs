using System.Collections;
using Game.Online.GameServer;
using Tickwork;

namespace Game.Idle;

/// <summary>
/// Mirrors what the player does in the simulation as commands, and sends them to the server in batches. Every request that
/// touches the operation's money goes through its one slot and takes the waiting commands along, so the server sees
/// everything in the order in which it happened. A request without an answer is sent again for as long as that takes, while the
/// player plays on. Once the server has refused one, its commands are lost, and the game restarts.
/// </summary>
public sealed partial class IdleControllerQueue(Content content, ICurrencyManager currencyManager) : ILateUpdateable
{
    private const string BatchPath = "idle/process_commands";

    /// <summary>How long the player waits behind a request without an answer, before they are told and can play on.</summary>
    private const double PatienceInSeconds = 9;

    private static readonly DateTime EPOCH = DateTime.UnixEpoch;

    private readonly float _sendInterval = content.Archetype!.syncTime;
    private readonly List<ICommand> _queue = [];

    // One running total for each automated generator. They alone are no reason to call the server.
    private readonly OrderedDictionary<long, CollectCommand> _pendingCollects = [];

    private float _sendIn;
    private bool _messageInFlight;
    private bool _suppressSend;
    private bool _isChangingStage;
    private DelayedSend? _delayedSend;
    private NetMsg? _lastMessage;

    public event Action? OnBoostExpirationEvent;

    /// <summary>The queue of the operation that is being played.</summary>
    public static IdleControllerQueue Current => TickworkService.Current.ControllerQueue;

    /// <summary>Now, in seconds since 1970.</summary>
    public static double Timestamp => SecondsOf(Time.UtcNow);

    public Content Content => content;

    /// <summary>True if no request is under way or waiting, and nothing but automated collections is unsent.</summary>
    public bool IsIdle => IsSlotFree && _delayedSend is null && _queue.Count == 0;

    /// <summary>Whether commands were lost, so that only a restart helps.</summary>
    public bool IsOutOfStep { get; private set; }

    /// <summary>Whether a request would leave at once.</summary>
    public bool IsSlotFree => !_messageInFlight && !_isChangingStage;

    // After lost commands, a later collection would move the server's clock past earnings that the restart can still replay.
    private bool HasBatchToSend => !IsOutOfStep && (_queue.Count > 0 || _pendingCollects.Count > 0);

    /// <summary>Sends <paramref name="msg"/> with the waiting commands: now, or as soon as the slot is free.</summary>
    /// <param name="msg">The request, with its own parameters.</param>
    /// <param name="onSuccess">Called after the currency check, whatever came of that.</param>
    /// <param name="onError">Should end in <see cref="HandleErrorAndRestart"/>, since the commands are lost.</param>
    /// <param name="onCancel">Called if the request is dropped before its turn.</param>
    /// <param name="ignoreCurrencyCheck">A mismatch is only logged.</param>
    /// <param name="isPatient">
    /// Whether it waits for its turn however long an earlier request gets no answer. Otherwise it is dropped after some seconds,
    /// and the player can play on.
    /// </param>
    /// <exception cref="InvalidOperationException">Another request is waiting already.</exception>
    public void SendWhenReady(
        NetMsg.Builder msg, CallbackDelegate? onSuccess, CallbackDelegate? onError, Action? onCancel, bool ignoreCurrencyCheck,
        bool isPatient = false)
    {
        var deadline = isPatient ? double.MaxValue : Time.RealSinceStart + PatienceInSeconds;
        var request = new DelayedSend(msg, onSuccess, onError, onCancel, ignoreCurrencyCheck, deadline);
        if (IsSlotFree)
            Send(request);
        else if (_delayedSend is null)
            _delayedSend = request;
        else
            throw new InvalidOperationException("Multiple delayed sends not supported.");
    }

    public void CancelDelayedSend()
    {
        var cancelled = _delayedSend;
        _delayedSend = null;
        cancelled?.OnCancel?.Invoke();
    }

    /// <summary>Stops the countdown and the waiting request, but not a new request that finds the slot free.</summary>
    public void SuppressSend(bool suppress) => _suppressSend = suppress;

    /// <summary>Starts the countdown for automated collections, which otherwise wait for something else to be sent.</summary>
    public void TryFlush()
    {
        if (_sendIn <= 0 && _pendingCollects.Count > 0 && !_messageInFlight)
            _sendIn = _sendInterval;
    }

    public void FlushCollects()
    {
        _queue.AddRange(_pendingCollects.Values);
        _pendingCollects.Clear();
    }

    public void Clear()
    {
        _queue.Clear();
        _pendingCollects.Clear();
        _sendIn = 0;
    }

    public void DoLateUpdate(float deltaTime, float unscaledDeltaTime)
    {
        if (_messageInFlight && _delayedSend?.Deadline < Time.RealSinceStart)
        {
            CancelDelayedSend();
            ErrorLogger.HandleError(null);
        }
        if (_suppressSend || !IsSlotFree)
            return;

        if (_delayedSend is { } waiting)
        {
            _delayedSend = null;
            Send(waiting);
        }
        else if (_sendIn > 0)
        {
            _sendIn -= unscaledDeltaTime;
            if (_sendIn <= 0 && HasBatchToSend)
                Send(new DelayedSend(NetMsg.Post(BatchPath), OnError: OnNormalError));
        }
        else if (_queue.Count > 0)
        {
            // What arrives after an event's end does not count for its score.
            _sendIn = content.IsEventThatEndsBefore(2 * _sendInterval) ? float.Epsilon : _sendInterval;
        }
    }

    /// <summary>Sends everything with the next frame that allows it, without a countdown.</summary>
    internal void SendSoon()
    {
        FlushCollects();
        _sendIn = float.Epsilon;
    }

    /// <summary>Sends everything, and runs <paramref name="next"/> once the server has answered or refused it.</summary>
    /// <param name="orElse">Called instead after a refusal, or when no answer has come for some seconds.</param>
    internal void AfterSending(Action next, Action? orElse = null)
    {
        var deadline = orElse is null ? double.MaxValue : Time.RealSinceStart + PatienceInSeconds;
        SendSoon();
        ServiceManager.Resolve<CoroutineService>().StartRoutine(WaitUntilIdle());

        IEnumerator WaitUntilIdle()
        {
            yield return Wait.Until(() => IsIdle || IsOutOfStep || Time.RealSinceStart > deadline);
            if (orElse is null || (IsIdle && !IsOutOfStep))
                next();
            else
                orElse();
        }
    }

    /// <summary>The program ends: blocks until the server has everything, or <paramref name="patience"/> is used up.</summary>
    internal void SendBeforeQuitting(TimeSpan patience)
    {
        var start = TimeProvider.System.GetTimestamp();

        // No frame will come to read an answer, but the request under way has to arrive first.
        if (_messageInFlight)
        {
            Finish();
            _lastMessage!.Delivery.Hurry();
            Finish();
        }
        var hasArrived = !_messageInFlight || _lastMessage is { request: { IsDone: true, Error: null } };
        if (!HasBatchToSend || _isChangingStage || !hasArrived)
            return;

        FlushCollects();
        WithCommands(NetMsg.Post(BatchPath)).MakeSendExperimental().Send();
        Clear();
        Finish();

        void Finish()
        {
            if (patience - TimeProvider.System.GetElapsedTime(start) is { Ticks: > 0 } left)
                Runtime.Work.Finish(left);
        }
    }

    /// <summary>The server has moved on to the next stage, and would refuse whatever the old one still does.</summary>
    internal void BeginStageChange() => _isChangingStage = true;

    /// <summary>Drops what the old stage has left behind.</summary>
    internal void EndStageChange()
    {
        _isChangingStage = false;
        Clear();
        CancelDelayedSend();
    }

    private static double SecondsOf(DateTime time) => (time - EPOCH).TotalSeconds;

    private void Send(DelayedSend request)
    {
        // For the same reason as in HasBatchToSend, a request that was waiting leaves without its commands.
        if (IsOutOfStep)
            Clear();
        FlushCollects();
        if (!IsOutOfStep)
            PreCompensateCurrency();
        var currencyCheck = content.amount;
        var hasCommands = _queue.Count > 0;

        var msg = WithCommands(request.Msg)
            .OnSuccess(response =>
            {
                _messageInFlight = false;
                if (!IsOutOfStep)
                    OnQueueResponse(response, currencyCheck, request.IgnoreCurrencyCheck);
                request.OnSuccess?.Invoke(response);
            })
            .OnError(response =>
            {
                OnQueueError(response);
                IsOutOfStep |= hasCommands;
                request.OnError?.Invoke(response);
            });
        _messageInFlight = true;
        Clear();
        _lastMessage = msg.UntilAnswered().Send();
    }

    private NetMsg.Builder WithCommands(NetMsg.Builder msg)
    {
        foreach (var command in _queue)
            command.AddToParams(msg);
        return msg.Param("time", TextOf(Timestamp)).Param("content_id", content.id);
    }

    private sealed record DelayedSend(
        NetMsg.Builder Msg,
        CallbackDelegate? OnSuccess = null,
        CallbackDelegate? OnError = null,
        Action? OnCancel = null,
        bool IgnoreCurrencyCheck = false,
        double Deadline = double.MaxValue);
}
