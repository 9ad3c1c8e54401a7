using Engine.Tweening;
using Engine.Interaction;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>
/// The display case's horizontal scroll view. It turns drags and arrow taps into moves of one page, snaps to a page, and
/// keeps the rig's pages in step. Its content is a strip of three empty placeholders, which rests on the middle one.
/// </summary>
public sealed class DisplayCaseScrollSyncer : ScrollRectExBeCareful
{
    /// <summary>The seconds that a snap or an arrow move takes.</summary>
    [Authored] public float snapTime = 0.2f;

    /// <summary>The share of a page by which a snap favours the neighbour.</summary>
    [Authored] public float scrollBufferFactor = 0.2f;

    public IdleDisplayCaseRig? displayCase;

    private bool _isDragging, _populatedLeft, _populatedRight;
    private Tween? _slide;

    /// <summary>Raised at the end of every move, with whether it went right and whether the page has changed.</summary>
    public event Action<bool, bool>? OnPageSettled;

    /// <summary>Raised the first time in a drag that the neighbour on that side comes into view.</summary>
    public event Action? OnMovedRight, OnMovedLeft;

    /// <summary>False while a snap or an arrow move runs.</summary>
    public bool isDraggable => _slide is null;

    private static float PageSpacing => IdleDisplayCaseRig.DISPLAY_CASE_PAGE_SPACING;

    public void GoToPage(bool goRight) => SlideBy(goRight ? 1 : -1);

    public void SyncScrollPos() => displayCase?.pageContainer.Position = Content.Position with { Y = 0 };

    /// <summary>Ends any drag or move without an event, and returns to the middle.</summary>
    public void Recentre()
    {
        Once.Take(ref _slide)?.Stop();
        _isDragging = _populatedLeft = _populatedRight = false;
        Content.Position = Vector2.Zero;
        SyncScrollPos();
    }

    public override void OnBeginDrag(PointerEvent pointer)
    {
        if (!isDraggable)
            return;

        base.OnBeginDrag(pointer);
        _isDragging = IsDragged;
    }

    public override void OnDrag(PointerEvent pointer)
    {
        // A drag that was cut short by a jump to another page moves nothing any more.
        if (IsDragged && !_isDragging)
            return;

        base.OnDrag(pointer);
        if (!_isDragging)
            return;

        SyncScrollPos();
        if (Content.Position.X < 0 && !_populatedRight)
        {
            _populatedRight = true;
            Guard.Raise(OnMovedRight);
        }
        else if (Content.Position.X > 0 && !_populatedLeft)
        {
            _populatedLeft = true;
            Guard.Raise(OnMovedLeft);
        }
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        base.OnEndDrag(pointer);
        if (!_isDragging)
            return;

        _isDragging = false;
        var pages = -Content.Position.X / PageSpacing;
        var turns = Math.Round(Math.Abs(pages) + scrollBufferFactor, 3) >= 0.5;
        SlideBy(turns ? Math.Sign(pages) : 0);
    }

    /// <summary>The wheel belongs to the building.</summary>
    public override bool OnWheel(Vector2 notches) => false;

    /// <summary>So do the keys that scroll.</summary>
    public override bool OnKeyDown(KeyEvent key) => false;

    private void SlideBy(int pages)
    {
        _slide?.Stop();
        _slide = Tween.Between(Content.Position.X, -pages * PageSpacing, snapTime, MoveTo).For(this).WhenDone(() =>
        {
            Recentre();
            OnPageSettled?.Invoke(pages > 0, pages != 0);
        });

        void MoveTo(float x)
        {
            Content.Position = new Vector2(x, 0);
            SyncScrollPos();
        }
    }
}
