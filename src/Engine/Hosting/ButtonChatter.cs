namespace Engine.Hosting;

/// <summary>
/// Recognises the second half of a click that arrives twice. X11 repeats a very short one, such as that of an aid for clicking,
/// when the window manager looks at clicks first; a worn mouse does it by itself.
/// </summary>
internal struct ButtonChatter
{
    /// <summary>The shortest pause between two clicks, in nanoseconds. No finger is back on the button so soon.</summary>
    private const ulong ShortestPause = 20_000_000;

    private ulong? _released;
    private bool _isRepeat;

    /// <param name="isDown">Whether the button went down or up.</param>
    /// <param name="time">When, in nanoseconds.</param>
    /// <returns>Whether that is to be ignored.</returns>
    public bool IsRepeat(bool isDown, ulong time)
    {
        // Under X11, the repeated press has the time of the first, before the release.
        if (isDown)
            _isRepeat = time < _released + ShortestPause;
        else
            _released = time;
        return _isRepeat;
    }
}
