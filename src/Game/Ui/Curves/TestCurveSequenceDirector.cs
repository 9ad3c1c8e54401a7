namespace Game.Ui;

/// <summary>Plays the sequences of a jukebox one after another, without end, in a specimen.</summary>
public sealed class TestCurveSequenceDirector : Component
{
    [Authored(Required = true)] public CurveAnimator animator = null!;
    [Authored(Required = true)] public CurveSequenceJukebox jukebox = null!;

    protected override void OnCreated()
    {
        animator.OnSequencesStopped += PlayNext;
        PlayNext();
    }

    private void PlayNext() => animator.PlaySequence(jukebox.GetRandomSequence());
}
