/*
 * Shows the field lazily: edits, focus changes and resizes mark it stale, and the next late frame
 * places label, caret and selection in one pass. That pass turns editor indices into shown ones,
 * then into offsets, less the scroll that all three share. IndexAt goes the other way for the
 * pointer. With focus, each late frame also blinks the caret and tells the host where text is
 * being entered.
 */
using System.Globalization;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Typography;

namespace Engine.Widgets;

// What is seen of it. Label, selection and caret are siblings, in a parent that is the window on the line and has a mask.
// The field moves them sideways; all else about them is authored.
public partial class InputField
{
    private const double BlinkSeconds = 0.53;
    private const char Dot = '•';

    private bool _isStale = true;
    private double _touchedAt;
    private float _scroll;

    [Authored(Required = true)] public Text Label { get; set; } = null!;

    /// <summary>Shows while there is no text.</summary>
    [Authored] public Text? Placeholder { get; set; }

    [Authored] public Graphic? Caret { get; set; }

    [Authored] public Graphic? Selection { get; set; }

    private Transform Window => Label.Transform.Parent!;

    protected override void OnLateFrame()
    {
        if (_isStale)
            Show();
        if (!HasFocus)
            return;

        // Even periods since the last touch are lit: 0 to 0.53 seconds shows the caret, the next
        // 0.53 hides it.
        var isLit = (long)((Time.RealSinceStart - _touchedAt) / BlinkSeconds) % 2 == 0;
        Caret?.Enabled = isLit && Runtime.HasFocus && !_editor.HasSelection;
        Runtime.Host.TextInputArea = (Caret?.Transform ?? Window).WorldRect;
    }

    protected override void OnResized() => _isStale = true;

    /// <summary>The caret stays lit while it is being moved.</summary>
    private void Touch() => (_isStale, _touchedAt) = (true, Time.RealSinceStart);

    private void Show()
    {
        _isStale = false;
        (Label.Align, Label.Wrap, Label.Fit, Label.Rich) = (Alignment.Left, false, TextFit.Overflow, _composition != "");
        // Set before anything is measured, as the offsets below come from the label. The underline
        // needs rich text, so the typed text is escaped just while composing.
        Label.Value = _composition == ""
            ? Shown(Value)
            : $"{Escaped(Value[..CaretIndex])}<u>{Escaped(_composition)}</u>{Escaped(Value[CaretIndex..])}";
        Placeholder?.Enabled = Label.Value == "";

        var caret = Label.OffsetOf(ShownIndex(CaretIndex) + Shown(_composition).Length);
        var caretWidth = Caret?.Transform.Size.X ?? 0;
        // Not below zero, or the inner clamp below would get a least above its most and throw.
        var room = Math.Max(0, Window.Size.X - caretWidth);
        var furthest = Math.Max(0, Label.OffsetOf(int.MaxValue) - room);
        // Scrolls just far enough to keep the caret in view, then leaves no gap after the text.
        // With room 100, text 150 and caret 130, a scroll of 0 becomes 30.
        _scroll = HasFocus ? Math.Clamp(Math.Clamp(_scroll, caret - room, caret), 0, furthest) : 0;

        Label.Transform.PlaceFromStart(Axis.Horizontal, -_scroll, Window.Size.X);
        Caret?.Transform.PlaceFromStart(Axis.Horizontal, caret - _scroll, caretWidth);
        Caret?.Enabled = HasFocus;

        var (start, end) = (OffsetOf(_editor.Start), OffsetOf(_editor.End));
        Selection?.Transform.PlaceFromStart(Axis.Horizontal, Math.Min(start, end) - _scroll, Math.Abs(end - start));
        Selection?.Enabled = HasFocus && _editor.HasSelection;
    }

    private string Shown(string text) => IsPassword ? new string(Dot, new StringInfo(text).LengthInTextElements) : text;

    private string Escaped(string text) => Text.Escape(Shown(text));

    /// <summary>
    /// The index must be a stop; its rank is the number of dots before it. With stops 0, 2, 3,
    /// index 2 becomes 1.
    /// </summary>
    private int ShownIndex(int index) => IsPassword ? Array.BinarySearch(_editor.Stops, index) : index;

    private float OffsetOf(int index) => Label.OffsetOf(ShownIndex(index));

    private int IndexAt(Vector2 point)
    {
        var x = Label.Transform.ToLocal(point).X - Label.Transform.Rect.X;
        return _editor.Stops.MinBy(stop => Math.Abs(OffsetOf(stop) - x));
    }
}
