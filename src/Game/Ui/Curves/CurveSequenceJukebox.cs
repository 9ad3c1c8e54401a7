namespace Game.Ui;

/// <summary>Variants of one effect. It never hands out the same twice in a row, whoever asks.</summary>
public sealed class CurveSequenceJukebox : DataAsset
{
    [Authored] public CurveSequence[]? sequences;

    private int _lastIndex = -1;

    public CurveSequence? GetRandomSequence()
    {
        if (sequences is null)
            Log.Error($"Curve Sequence {Name} has no animations defined!");
        if (sequences is not { Length: > 1 })
            return sequences?.FirstOrDefault();

        _lastIndex = Dice.Another(sequences.Length, _lastIndex);
        return sequences[_lastIndex];
    }
}
