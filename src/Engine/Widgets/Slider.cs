using Engine.Authoring;
using Engine.Hosting;
using Engine.Interaction;

namespace Engine.Widgets;

/// <summary>
/// A value between two others, from left to right. Not interactable and without a handle, it is a progress bar.
/// </summary>
public class Slider : Selectable, IDragHandler
{
    private const float KeySteps = 20;

    private float _value;
    private float _grip;

    public Slider() => ValueChanged = new Signal<float>(this);

    /// <summary>Raised for a change by the player or by code.</summary>
    public Signal<float> ValueChanged { get; }

    /// <summary>The filled part. Its right anchors follow the value across its parent.</summary>
    [Authored] public Transform? Fill { get; set => Change(ref field, value); }

    /// <summary>The handle. Its anchors follow the value across its parent.</summary>
    [Authored] public Transform? Handle { get; set => Change(ref field, value); }

    [Authored] public float Min { get; set => Change(ref field, value); }

    [Authored] public float Max { get; set => Change(ref field, value); } = 1;

    [Authored] public bool WholeNumbers { get; set => Change(ref field, value); }

    [Authored]
    public float Value
    {
        get => Fit(_value);
        set
        {
            var before = Value;
            SetValueWithoutNotify(value);
            if (Value != before)
                ValueChanged.Raise(Value);
        }
    }

    /// <summary>The value from 0 at <see cref="Min"/> to 1 at <see cref="Max"/>.</summary>
    public float NormalizedValue
    {
        get => Max > Min ? (Value - Min) / (Max - Min) : 0;
        set => Value = float.Lerp(Min, Max, value);
    }

    bool IDragHandler.DragsAtOnce => true;

    protected override bool IsPressed => IsHeld;

    public void SetValueWithoutNotify(float value) => Change(ref _value, Fit(value));

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);

        // Taken by its side, the handle must not jump to have its middle under the pointer.
        _grip = Handle is not null && Handle.Contains(pointer.Position) ? NormalizedValue - PlaceOf(pointer) : 0;
        if (_grip == 0)
            OnDrag(pointer);
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (IsInteractable)
            NormalizedValue = PlaceOf(pointer) + _grip;
    }

    public override bool OnKeyDown(KeyEvent key)
    {
        var step = (Max - Min) / KeySteps;
        float? wanted = key.Key switch
        {
            Key.Left or Key.Right => Value + key.Direction.X * (WholeNumbers ? MathF.Ceiling(step) : step),
            Key.Home => Min,
            Key.End => Max,
            _ => null,
        };
        Value = wanted ?? Value;
        return wanted is not null;
    }

    private float Fit(float value) =>
        value > Min ? Math.Min(WholeNumbers ? MathF.Round(value) : value, Math.Max(Min, Max)) : Min;

    private float PlaceOf(PointerEvent pointer)
    {
        var way = (Handle ?? Fill)?.Parent ?? Transform;
        return way.Size.X > 0 ? (way.ToLocal(pointer.Position).X - way.Rect.X) / way.Size.X : NormalizedValue;
    }

    private void Change<T>(ref T stored, T value)
    {
        stored = value;
        var place = NormalizedValue;
        Fill?.SetAnchors(Fill.AnchorMin with { X = 0 }, Fill.AnchorMax with { X = place });
        Handle?.SetAnchors(Handle.AnchorMin with { X = place }, Handle.AnchorMax with { X = place });
    }
}
