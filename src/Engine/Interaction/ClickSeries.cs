namespace Engine.Interaction;

/// <summary>
/// Presses in quick succession at one place, or of a key. Whoever clicks twice means one thing: if something else has taken its
/// place since the first click, the second was not meant for that, and is stale.
/// </summary>
internal sealed class ClickSeries
{
    /// <summary>The seconds within which most systems take two clicks for a double click.</summary>
    public const double LongestPause = 0.5;

    /// <summary>The seconds for which a quick click is still taken for what was there before.</summary>
    private const double TimeToNotice = 0.5;

    /// <summary>The same two for the answer to a question, which may be regretted: a slow hand pauses longer between clicks.</summary>
    private const double LongestSlowPause = 1, TimeToRead = 2;

    private object? _meant, _present;
    private double _pressedAt, _meantAt, _presentSince, _changedAt, _askedAt = double.NegativeInfinity;

    /// <summary>Whether the last press came so soon after the one before that a slow hand may have made one too many.</summary>
    private bool _mayBeSurplus;

    /// <summary>Whether the last press has answered a question, or only went on from one that has.</summary>
    private bool _hasAnswered;

    public int Count { get; private set; }

    /// <summary>Whether the last press was meant for something that is no longer there.</summary>
    public bool IsStale { get; private set; }

    /// <inheritdoc cref="PointerRouter.GoesOnFromAnswer"/>
    public bool GoesOnFromAnswer => _hasAnswered && Time.RealSinceStart - _pressedAt <= LongestSlowPause;

    /// <summary>Whether a surplus press has raised a question, and no press has been meant for anything since.</summary>
    private bool IsQuestionOpen => _askedAt >= _meantAt;

    /// <summary>Takes a press that may have waited for the end of a long frame, while what it would hit has changed.</summary>
    /// <param name="goesOn">Whether the place is that of the last press.</param>
    public void Press(object? target, bool goesOn)
    {
        Follow(target);
        // While a frame hangs, the player sees no change, and may click again after a longer pause.
        var time = Math.Min(Input.EventTime, Time.RealSinceStart - Time.UnscaledDelta + Time.LongestFrame);
        var (longestPause, timeToNotice) = IsQuestionOpen ? (LongestSlowPause, TimeToRead) : (LongestPause, TimeToNotice);
        Count = goesOn && time - _pressedAt <= longestPause ? Count + 1 : 1;
        _mayBeSurplus = goesOn && time - _pressedAt <= LongestSlowPause;
        _hasAnswered &= _mayBeSurplus;
        var newSince = target == _meant ? _changedAt : Math.Max(_changedAt, _presentSince);
        // A click within one frame has the same time as what it changes.
        IsStale = Count > 1 && newSince >= _meantAt && time - newSince < timeToNotice;
        _pressedAt = Input.EventTime;
        if (!IsStale)
            (_meant, _meantAt) = (target, Time.RealSinceStart);
    }

    /// <summary>Notes what a press would hit now. Call it whenever that may be something else.</summary>
    public void Follow(object? target)
    {
        if (target != _present)
            (_present, _presentSince) = (target, Time.RealSinceStart);
    }

    /// <summary>Notes that what a press would hit now does something else than before.</summary>
    public void NoteChange() => (_changedAt, IsStale) = (Time.RealSinceStart, true);

    /// <summary>Notes that the last press has raised a question whose answer may be regretted.</summary>
    public void NoteQuestion()
    {
        if (_mayBeSurplus)
            _askedAt = Time.RealSinceStart;
    }

    /// <summary>Notes that the last press has answered such a question.</summary>
    public void NoteAnswer() => _hasAnswered = true;

    public void End() => Count = 0;
}
