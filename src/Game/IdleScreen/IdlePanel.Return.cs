using System.Collections;

namespace Game.IdleScreen;

// Whoever joins is shown at work and on the guild wall. Then the list goes back to where the player was, unless they have
// scrolled it meanwhile.
public sealed partial class IdlePanel
{
    private const float SameHeight = 1;

    private Routine? _return;
    private float _heightBefore;
    private float _heightShown;

    /// <summary>True while somebody who has joined is yet to be shown on the guild wall.</summary>
    private bool _isHighlightDue;

    private float ListHeight => generatorScrollView.Content.Position.Y;

    private bool HasBeenScrolled => Math.Abs(ListHeight - _heightShown) > SameHeight;

    /// <param name="scroll">Returns the height at which the list ends up.</param>
    private void ScrollForAWhile(Func<float> scroll)
    {
        if (_return is not { IsDone: false } || HasBeenScrolled)
            _heightBefore = ListHeight;

        _heightShown = scroll();
        _return?.Stop();
        _return = StartRoutine(ReturnAfterReveals());
    }

    private IEnumerator ReturnAfterReveals()
    {
        yield return Wait.Until(() => !IsProbablyAnimating && !_isHighlightDue && IsTopmostAndInteractable);
        if (HasBeenScrolled)
            yield break;

        ExtendAnimationTime(ListScrolling.GlideSeconds);
        generatorScrollView.ArriveAt(_heightBefore);
    }

    private void ForgetReturn()
    {
        _return?.Stop();
        _isHighlightDue = false;
    }
}
