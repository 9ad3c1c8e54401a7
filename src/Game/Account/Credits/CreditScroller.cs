using System.Collections;
using Engine.Interaction;

namespace Game.Account;

/// <summary>Scrolls a view to its bottom, after a pause each time it is shown. A click stops it, and starts it again.</summary>
public sealed class CreditScroller : Component, IClickHandler
{
    private const float SecondsAtSpeedOne = 125;

    [Authored] public float scrollSpeed = 2;
    [Authored] public float initialDelay = 3;
    [Authored(Required = true)] public ScrollView scrollRect = null!;

    public bool canMove { get; private set; }

    public void ToggleMove() => canMove = !canMove;

    public void PauseMove() => canMove = false;

    void IClickHandler.OnClick(PointerEvent pointer) => ToggleMove();

    protected override void OnFirstFrame()
    {
        scrollRect.VerticalNormalizedPosition = 1;
        PauseMove();
    }

    protected override void OnEnabled() => StartRoutine(MoveAfterDelay());

    protected override void OnDisabled() => PauseMove();

    protected override void OnFrame()
    {
        // Whoever drags the view or turns the wheel wants to read at their own pace.
        if (scrollRect.IsDragged || scrollRect.Velocity != Vector2.Zero)
            PauseMove();
        if (!canMove)
            return;

        scrollRect.VerticalNormalizedPosition -= scrollSpeed / SecondsAtSpeedOne * Time.Delta;
        canMove = scrollRect.VerticalNormalizedPosition > 0;
    }

    private IEnumerator MoveAfterDelay()
    {
        yield return Wait.Seconds(initialDelay);
        canMove = true;
    }
}
