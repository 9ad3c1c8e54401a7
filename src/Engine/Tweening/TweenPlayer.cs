namespace Engine.Tweening;

/// <summary>Moves the playing tweens on once a frame, oldest first, so that of two on one value the newer is seen.</summary>
internal sealed class TweenPlayer
{
    private readonly List<Tween> _tweens = [];

    public void Add(Tween tween)
    {
        if (!tween.IsListed)
            _tweens.Add(tween);
        tween.IsListed = true;
    }

    public void Advance()
    {
        // What a callback starts waits for the next frame: this one's time had passed before it was made.
        for (int index = 0, count = _tweens.Count; index < count; index++)
        {
            if (_tweens[index].IsPlaying)
                Advance(_tweens[index]);
        }
        _tweens.RemoveAll(static tween => !(tween.IsListed = tween.IsPlaying));
    }

    public void ForEachOf(object target, Action<Tween> act)
    {
        for (int index = 0, count = _tweens.Count; index < count; index++)
        {
            var tween = _tweens[index];
            if (tween.IsPlaying && (target.Equals(tween.Target) || target == ((tween.Owner as Component)?.Owner ?? tween.Owner)))
                act(tween);
        }
    }

    private static void Advance(Tween tween)
    {
        try
        {
            tween.Advance();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, tween.Owner);
            tween.Stop();
        }
    }
}
