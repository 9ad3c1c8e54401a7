/*
 * Sends the request as a coroutine: SendRoutine starts an attempt, AwaitAnswer watches it each
 * frame until it answers or its deadline passes, and Complete marks the end and calls back.
 * Attempts that timed out stay in _prevRequests, where CheckRequestStates looks for late answers,
 * while _currRequest is the one whose result is shown. Send may be repeated once the previous run
 * has ended.
 */
using System.Collections;
using Engine.Platform;

namespace Game.Analytics.Core;

// The attempts, their deadlines and the pauses between them.
public sealed partial class QorWebRequest
{
    public const float MIN_WAIT_BETWEEN_REQUESTS = 0.5f;
    public const float MIN_REQUEST_DURATION = 1;

    private readonly List<Attempt> _prevRequests = [];
    private Attempt? _currRequest;
    private Action<QorWebRequest>? _onComplete;
    private Task? _task;

    private float Pause => Math.Max(MIN_WAIT_BETWEEN_REQUESTS, parameters.secondsBetweenRetries);

    /// <summary>
    /// At least 1, so that the later cast to whole seconds cannot give 0.
    /// </summary>
    private float Timeout => Math.Max(MIN_REQUEST_DURATION, parameters.timeoutSeconds);

    /// <param name="onComplete">Called once, also after <see cref="Abort"/>.</param>
    /// <param name="onRetryRequestFired">Called when an attempt has failed and another will follow.</param>
    /// <param name="isPreviousPending">Whether a good reply means "not ready yet, ask again".</param>
    /// <returns>What to yield to wait for the end.</returns>
    /// <exception cref="InvalidOperationException">It is being sent already.</exception>
    public Routine Send(
        Action<QorWebRequest>? onComplete = null,
        Action<QorWebRequest>? onRetryRequestFired = null,
        Func<WebRequest, bool>? isPreviousPending = null,
        Func<DownloadHandler>? createDownloadHandler = null,
        Func<UploadHandler>? createUploadHandler = null)
    {
        if (_task is { Running: true } && !isDone)
        {
            throw new InvalidOperationException(
                "[QorWebRequest] Cannot send an alreading sending request. Wait until 'isActive' is false");
        }

        isDone = isPending = aborted = false;
        _onComplete = onComplete;
        ClearAllRequests();
        // The handlers are made through the factories for each attempt, because one that timed out
        // may still receive its reply while the next is running.
        _task = new Task(SendRoutine(
            () => SetupNewRequest(createDownloadHandler?.Invoke(), createUploadHandler?.Invoke()),
            isPreviousPending ?? (_ => false),
            onRetryRequestFired));
        return _task.Routine!;
    }

    /// <returns>False if it was done already.</returns>
    public bool Abort()
    {
        if (isDone)
            return false;

        aborted = true;
        didTimeOut = false;
        // Stopped first, so that the routine does not go on to complete the request too. The
        // attempts are released only after the callback has run, so it can still read them.
        _task?.Stop();
        Complete();
        ClearAllRequests();
        return true;
    }

    /// <summary>
    /// Unlike Abort, this neither calls onComplete nor sets isDone. Afterwards responseCode is 0
    /// and error is null.
    /// </summary>
    public void Dispose()
    {
        _task?.Stop();
        ClearAllRequests();
        _currRequest = null;
    }

    public void ClearAllRequests()
    {
        _prevRequests.ForEach(attempt => attempt.Request.Dispose());
        _prevRequests.Clear();
    }

    private IEnumerator SendRoutine(
        Func<Attempt> startAttempt, Func<WebRequest, bool> meansPending, Action<QorWebRequest>? onRetry)
    {
        var retries = parameters.maxRetries;
        // The limit for the whole run, which applies once a reply was pending. With 2 retries, a
        // timeout of 3 and a pause of 0.5 it is 3 * 3 + 0.5 * 2 = 10 seconds.
        var finalTimeout = Time.UtcNow.AddSeconds((int)(Timeout * (retries + 1) + Pause * retries));
        for (var number = 0; number <= retries; number++)
        {
            _prevRequests.Add(_currRequest = startAttempt());
            yield return AwaitAnswer(isPending ? finalTimeout : Time.UtcNow.AddSeconds((int)Timeout), meansPending);

            var isGood = !didTimeOut && !isError;
            if (isGood)
                isPending = meansPending(_currRequest.Request);
            // A pending reply leads straight to the next attempt, without onRetry or a pause, yet
            // it uses up one of the maxRetries + 1. If the last is pending too, the request
            // completes with isPending true.
            if (isPending)
                continue;
            if (isGood || number == retries)
                break;

            onRetry?.Invoke(this);
            // An attempt that ended in an error can bring no late answer, so it leaves the list;
            // one that timed out stays.
            if (!didTimeOut)
                _prevRequests.Remove(Once.Take(ref _currRequest)!);
            yield return Wait.Seconds(Pause);
        }

        Complete();
    }

    private IEnumerator AwaitAnswer(DateTime deadline, Func<WebRequest, bool> meansPending)
    {
        didTimeOut = false;
        while (true)
        {
            // Comes before the look at the clock, so an answer that is there when time runs out
            // still counts, even from an earlier attempt.
            CheckRequestStates(meansPending);
            if (Result!.IsDone)
                yield break;

            didTimeOut = Time.UtcNow >= deadline;
            if (didTimeOut)
                yield break;
            yield return null;
        }
    }

    /// <summary>Makes the earliest attempt with a final, good answer the result.</summary>
    private void CheckRequestStates(Func<WebRequest, bool> meansPending)
    {
        // The list is in sending order, so the first match is the earliest. A pending reply stays
        // in it, so meansPending can be asked about the same one every frame.
        var answered = _prevRequests.Find(each => each.Request is { IsDone: true, Error: null } && !meansPending(each.Request));
        if (answered is null || answered == _currRequest)
            return;

        Result?.Cancel();
        _currRequest = answered;
    }

    private void Complete()
    {
        isDone = true;
        Once.Take(ref _onComplete)?.Invoke(this);
    }
}
