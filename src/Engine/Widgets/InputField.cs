using System.Diagnostics.CodeAnalysis;
using Engine.Authoring;
using Engine.Hosting;
using Engine.Interaction;

namespace Engine.Widgets;

/// <summary>One line of text that the player edits. It is being edited for as long as it has the focus.</summary>
public partial class InputField : Selectable, ITextHandler, IDragHandler
{
    private readonly LineEditor _editor = new();
    private string _composition = "";

    public InputField() => (Changed, Submitted, EditEnded) = (new(this), new(this), new(this));

    /// <summary>The text is another, whether the player or code made it so.</summary>
    public Signal<string> Changed { get; }

    /// <summary>Enter was pressed.</summary>
    public Signal<string> Submitted { get; }

    /// <summary>The focus has left.</summary>
    public Signal<string> EditEnded { get; }

    /// <summary>The most that <c>Value.Length</c> may be; 0 for no limit.</summary>
    [Authored]
    public int CharacterLimit
    {
        get => _editor.Limit;
        set
        {
            _editor.Limit = value;
            if (value > 0 && Value.Length > value)
                ReplaceAll(Value);
        }
    }

    [Authored]
    [AllowNull]
    public string Value
    {
        get => _editor.Text;
        set
        {
            if (value != Value)
                ReplaceAll(value ?? "");
        }
    }

    /// <summary>Shows a dot for each letter, and gives nothing to the clipboard.</summary>
    [Authored]
    public bool IsPassword
    {
        get;
        set
        {
            field = value;
            Touch();
        }
    }

    public int CaretIndex
    {
        get => _editor.Caret;
        set => MoveCaret(value, extends: false);
    }

    public string SelectedText => Value[_editor.Start.._editor.End];

    bool IDragHandler.DragsAtOnce => true;

    public void SelectAll()
    {
        _editor.SelectAll();
        Touch();
    }

    public override CursorShape? CursorAt(Vector2 position) => IsInteractable ? CursorShape.Text : CursorShape.Arrow;

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (!HasFocus || _composition != "")
            return;

        var index = IndexAt(pointer.Position);
        MoveCaret(index, extends: Input.Modifiers.HasFlag(KeyModifiers.Shift));
        if (pointer.ClickCount == 2 && !IsPassword)
            _editor.SelectWord(index);
        else if (pointer.ClickCount >= 2)
            _editor.SelectAll();
    }

    public override bool OnKeyDown(KeyEvent key)
    {
        // While an input method composes, the keys are its own.
        if (_composition != "")
            return true;

        var extends = key.Modifiers.HasFlag(KeyModifiers.Shift);
        var byWords = (key.Modifiers & (KeyModifiers.Control | KeyModifiers.Alt)) != 0;
        var direction = key.Key is Key.Left or Key.Backspace ? -1 : 1;
        switch (key.Key)
        {
            case Key.Left or Key.Right when _editor.HasSelection && !extends && !byWords:
                MoveCaret(direction < 0 ? _editor.Start : _editor.End, extends);
                return true;
            case Key.Left or Key.Right:
                MoveCaret(Neighbour(direction, byWords), extends);
                return true;
            case Key.Home or Key.End:
                MoveCaret(key.Key == Key.Home ? 0 : Value.Length, extends);
                return true;
            case Key.Backspace or Key.Delete:
                if (!_editor.HasSelection)
                    MoveCaret(Neighbour(direction, byWords), extends: true);
                Replace("");
                return true;
            case Key.Enter:
                if (key.IsRepeat)
                    return true;

                // A second Enter is not for the button that the first may bring up.
                Runtime.Focus.Clicks.Press(this, goesOn: true);
                Submitted.Raise(Value);
                return true;
            default:
                // Letters arrive as text as well, and must not be taken for somebody's shortcut.
                return key.Modifiers == KeyModifiers.Control
                    ? RunShortcut(key.Key)
                    : key.Key is Key.Space or >= Key.A and <= Key.Z;
        }
    }

    void IDragHandler.OnDrag(PointerEvent pointer)
    {
        if (HasFocus && _composition == "" && pointer.ClickCount == 1)
            MoveCaret(IndexAt(pointer.Position), extends: true);
    }

    void ITextHandler.OnText(string text)
    {
        _composition = "";
        Replace(text);
    }

    void ITextHandler.OnComposition(string text)
    {
        _composition = text;
        Touch();
        if (text != "")
            Replace("");
    }

    protected override void OnFocusChanged(bool hasFocus)
    {
        _composition = "";
        SelectAll();
        if (hasFocus)
            return;

        Runtime.Host.TextInputArea = null;
        EditEnded.Raise(Value);
    }

    private bool RunShortcut(Key key)
    {
        if (key is Key.C or Key.X && _editor.HasSelection && !IsPassword)
        {
            Runtime.Host.Clipboard = SelectedText;
            if (key == Key.X)
                Replace("");
        }
        else if (key == Key.V && Runtime.Host.Clipboard is { Length: > 0 } pasted)
            Replace(pasted);
        else if (key == Key.A)
            SelectAll();
        return key is Key.A or Key.C or Key.X or Key.V;
    }

    // A password is one word, or the jumps would give away where its spaces are.
    private int Neighbour(int direction, bool byWords) =>
        !byWords ? _editor.Step(CaretIndex, direction)
        : IsPassword ? direction < 0 ? 0 : Value.Length
        : _editor.StepOverWord(CaretIndex, direction);

    private void MoveCaret(int index, bool extends)
    {
        _editor.MoveTo(index, extends);
        Touch();
    }

    private void ReplaceAll(string text)
    {
        _editor.SelectAll();
        Replace(text);
    }

    private void Replace(string text)
    {
        var before = Value;
        _editor.Replace(text);
        Touch();
        if (Value != before)
            Changed.Raise(Value);
    }
}
