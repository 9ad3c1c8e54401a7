using Engine.Authoring;
using Engine.Hosting;
using Engine.Interaction;
using Engine.Layout;
using Engine.Typography;

namespace Engine.Widgets;

/// <summary>Shows one of several texts, and opens a list of all of them to choose from.</summary>
public class Dropdown : Clickable, IWheelHandler
{
    /// <summary>The least time between two clicks that count, or the list would flash under quick ones.</summary>
    private const double LeastSeconds = 0.2;

    private readonly List<Toggle> _items = [];
    private int _value;
    private double _activatedAt = double.NegativeInfinity;

    public Dropdown() => ValueChanged = new Signal<int>(this);

    /// <summary>Raised for a change by the player or by code.</summary>
    public Signal<int> ValueChanged { get; }

    [Authored(Required = true)] public Text Caption { get; set; } = null!;

    /// <summary>A child that is active while the list is open. A click on it that nothing in it takes closes the list.</summary>
    [Authored(Required = true)] public SceneObject Popup { get; set; } = null!;

    /// <summary>Hangs below the dropdown, or above it where there is no room below. Its content lays out the items.</summary>
    [Authored(Required = true)] public ScrollView List { get; set; } = null!;

    /// <summary>The toggle that is copied for each option, which goes into its first text.</summary>
    [Authored(Required = true)] public Toggle Item { get; set; } = null!;

    [Authored] public float MaxListHeight { get; set; } = 480;

    [Authored]
    public string[] Options
    {
        get;
        set
        {
            field = value;
            Close();
            SetValueWithoutNotify(_value);
        }
    } = [];

    /// <summary>The index of the chosen option.</summary>
    [Authored]
    public int Value
    {
        get => _value;
        set
        {
            var before = _value;
            SetValueWithoutNotify(value);
            if (_value != before)
                ValueChanged.Raise(_value);
        }
    }

    public bool IsOpen { get; private set; }

    protected override bool IsPressed => base.IsPressed && !IsOpen;

    protected override Conditions Conditions => base.Conditions | (IsOpen ? Conditions.On : Conditions.None);

    public void SetValueWithoutNotify(int index)
    {
        _value = Math.Max(0, Math.Min(index, Options.Length - 1));
        Caption?.Value = Options.ElementAtOrDefault(_value);
    }

    public void Open()
    {
        if (IsOpen || !IsInteractable || Options.Length == 0)
            return;

        Popup.ActiveSelf = IsOpen = true;
        for (var index = 0; index < Options.Length; index++)
            _items.Add(MakeItem(index));
        PlaceList();
        Runtime.Focus.MoveTo(_items[Value]);
        ShowStateAgain();
    }

    public void Close()
    {
        if (!IsOpen)
            return;

        if (_items.Exists(item => item.HasFocus))
            Select();
        Popup.ActiveSelf = IsOpen = false;
        foreach (var item in _items)
        {
            item.Owner.ActiveSelf = false;
            item.Owner.Destroy();
        }
        _items.Clear();
        ShowStateAgain();
    }

    public override bool OnKeyDown(KeyEvent key)
    {
        if (!IsOpen || key.Key != Key.Escape)
            return base.OnKeyDown(key);

        Close();
        return true;
    }

    public override CursorShape? CursorAt(Vector2 position) => IsOpen ? CursorShape.Arrow : base.CursorAt(position);

    // What is behind an open list stands still.
    bool IWheelHandler.OnWheel(Vector2 notches) => IsOpen;

    protected override void Activate()
    {
        if (Time.RealSinceStart - _activatedAt < LeastSeconds)
            return;

        _activatedAt = Time.RealSinceStart;
        if (IsOpen)
            Close();
        else
            Open();
    }

    protected override void ShowState(SelectionState state, bool instant)
    {
        if (state == SelectionState.Disabled)
            Close();
        base.ShowState(state, instant);
    }

    protected override void ClearStateInstantly()
    {
        Close();
        base.ClearStateInstantly();
    }

    private Toggle MakeItem(int index)
    {
        var item = Item.Instantiate(List.Content.Owner);
        item.IsOn = index == Value;
        item.Owner.ActiveSelf = true;
        item.Owner.GetInChildren<Text>()?.Value = Options[index];
        item.ValueChanged.Add(_ =>
        {
            Close();
            Value = index;
        });
        return item;
    }

    private void PlaceList()
    {
        var list = List.Transform;
        List.Content.Owner.RebuildLayoutNow();
        list.Resize(Axis.Vertical, Math.Min(List.Content.Size.Y + list.Size.Y - List.Viewport.Size.Y, MaxListHeight));

        var (own, needed) = (Transform.WorldRect, list.WorldRect.Height + Transform.WorldRect.Height / 4);
        var side = own.Y < needed && Runtime.Host.ScreenSize.Y - own.Max.Y > own.Y ? 1 : 0;
        list.SetAnchors(list.AnchorMin with { Y = side }, list.AnchorMax with { Y = side });
        list.Pivot = list.Pivot with { Y = 1 - side };
        list.Position = list.Position with { Y = MathF.CopySign(list.Position.Y, side - 0.5f) };
        List.VerticalNormalizedPosition = 1;
    }
}
