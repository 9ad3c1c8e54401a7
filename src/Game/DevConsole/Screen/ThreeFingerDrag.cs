namespace Game.DevConsole;

/// <summary>Recognises three fingers that are dragged together. It does so once, until all fingers have been lifted.</summary>
internal sealed class ThreeFingerDrag
{
    private const float Pixels = 20;

    private Vector2 _averagePositionStart;
    private int _fingerCount;
    private bool _waitForRelease;

    /// <summary>Call it every frame with the positions of the fingers that are down.</summary>
    /// <returns>Whether the gesture was completed in this frame.</returns>
    public bool Update(ReadOnlySpan<Vector2> fingers)
    {
        var countBefore = _fingerCount;
        _fingerCount = fingers.Length;
        _waitForRelease &= !fingers.IsEmpty;
        if (_waitForRelease || fingers is not [var first, var second, var third])
            return false;

        var average = (first + second + third) / 3;
        if (countBefore != 3)
            _averagePositionStart = average;
        return _waitForRelease = Vector2.Distance(_averagePositionStart, average) > Pixels;
    }
}
