using System.Collections;
using Engine.Interaction;

namespace Game.Ui;

// Most panels change the light of the whole screen. Whoever goes quickly from one to another must not make it flash more than
// three times a second, which can cause seizures.
public sealed partial class UIMgr
{
    /// <summary>A fade can be a flash of its own. So panels that the player changes faster than this come and go without.</summary>
    private const double QuickSeconds = 0.4;

    /// <summary>How often the player may change panels within a second. The next click counts when that is over.</summary>
    private const int MostSwitches = 5;

    private readonly Queue<double> _switches = [];
    private double _switchedAt = double.NegativeInfinity;
    private bool _isQuick, _isResting;

    /// <summary>Whether the player is so quick that the next thing has to appear at once, without a fade.</summary>
    internal bool IsQuick => _isQuick && Time.RealSinceStart - _switchedAt < QuickSeconds;

    /// <summary>Notes that a panel opens or closes, or fills the screen with something else.</summary>
    /// <returns>Whether it has to do so at once, without a fade.</returns>
    internal bool NoteSwitch()
    {
        var now = Time.RealSinceStart;

        // A panel that comes by itself does not count, and is hurried only if the player was.
        var isAnswer = Input.PressedAt > _switchedAt;
        _isQuick = now - _switchedAt < QuickSeconds && (_isQuick || isAnswer);
        _switchedAt = now;
        if (isAnswer)
            CountSwitch(now);
        return _isQuick;
    }

    /// <summary>
    /// Notes that a card takes the place of another on the same panel. The player may do that as often as they like: a card is too
    /// small to make the screen flash.
    /// </summary>
    /// <inheritdoc cref="NoteSwitch"/>
    internal bool NoteCard()
    {
        if (Input.PressedAt > _switchedAt)
            (_isQuick, _switchedAt) = (Time.RealSinceStart - _switchedAt < QuickSeconds, Time.RealSinceStart);
        return IsQuick;
    }

    private void CountSwitch(double now)
    {
        while (_switches.TryPeek(out var oldest) && oldest <= now - 1)
            _switches.Dequeue();
        _switches.Enqueue(now);
        if (_switches.Count >= MostSwitches && !_isResting)
            ServiceManager.Find<CoroutineService>()?.StartRoutine(Rest((float)(_switches.Peek() + 1 - now)));
    }

    /// <summary>Keeps the player from using the panels. Unlike a lock, it means nothing to anybody else.</summary>
    private IEnumerator Rest(float seconds)
    {
        SetResting(true);
        try
        {
            yield return Wait.RealSeconds(seconds);
        }
        finally
        {
            SetResting(false);
        }
    }

    private void SetResting(bool isResting)
    {
        _isResting = isResting;
        UpdatePanelLockState();
    }
}
