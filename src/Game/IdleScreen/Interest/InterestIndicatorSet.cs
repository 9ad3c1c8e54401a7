using Game.Tutorial;

namespace Game.IdleScreen;

/// <summary>The two arrows that point to interesting things above and below the view. A tap scrolls to the nearest.</summary>
public sealed class InterestIndicatorSet : Component
{
    [Authored(Required = true)] public ScrollView scrollRect = null!;
    [Authored(Required = true)] public Button upIndicator = null!;
    [Authored(Required = true)] public Button downIndicator = null!;

    /// <summary>
    /// How far the arrows move inwards in a building where a tutorial's arrow leads from button to button. That one stands beside
    /// the button, where these have their usual place.
    /// </summary>
    [Authored] public Vector2 roomForHint;

    private readonly List<InterestTarget> _targets = [];
    private Vector2 _upPlace, _downPlace;
    private bool _isDirty = true;

    private float ViewHeight => scrollRect.Viewport.Size.Y;

    private float ViewTop => scrollRect.Content.Position.Y + scrollRect.Content.Size.Y * (1 - scrollRect.Content.Pivot.Y);

    private float NearestAbove => FindClosestTarget(ViewTop).Above;

    private float NearestBelow => FindClosestTarget(ViewTop + ViewHeight).Below;

    /// <summary>The list must have been laid out: a target stays where it is found now.</summary>
    public InterestTarget Register(Transform transform)
    {
        var target = new InterestTarget(-scrollRect.Content.ToLocal(transform.WorldPosition).Y, MarkDirty);
        _targets.Add(target);
        return target;
    }

    public void Clear()
    {
        _targets.Clear();
        MarkDirty();
    }

    protected override void OnCreated()
    {
        (_upPlace, _downPlace) = (upIndicator.Transform.Position, downIndicator.Transform.Position);
        scrollRect.ValueChanged.Add(_ => MarkDirty());
        upIndicator.Clicked.Add(() => ScrollToPosition(NearestAbove));
        downIndicator.Clicked.Add(() => ScrollToPosition(NearestBelow));
    }

    protected override void OnFrame()
    {
        if (!_isDirty)
            return;

        _isDirty = false;
        upIndicator.Owner.ActiveSelf = float.IsFinite(NearestAbove);
        downIndicator.Owner.ActiveSelf = float.IsFinite(NearestBelow);

        var room = ServiceManager.Exists<AutoHighlightRunner>() ? roomForHint : Vector2.Zero;
        upIndicator.Transform.Position = _upPlace - room;
        downIndicator.Transform.Position = _downPlace + room with { X = -room.X };
    }

    private void MarkDirty() => _isDirty = true;

    /// <returns>Infinitely far on a side where nothing is of interest.</returns>
    private (float Above, float Below) FindClosestTarget(float point)
    {
        var (above, below) = (float.NegativeInfinity, float.PositiveInfinity);
        foreach (var target in _targets)
        {
            if (target.Interesting && target.Position < point)
                above = Math.Max(above, target.Position);
            else if (target.Interesting && target.Position > point)
                below = Math.Min(below, target.Position);
        }

        return (above, below);
    }

    private void ScrollToPosition(float position) => scrollRect.ArriveAt(scrollRect.OffsetThatCentres(position));
}
