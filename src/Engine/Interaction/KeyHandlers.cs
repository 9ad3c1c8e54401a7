using Engine.Hosting;

namespace Engine.Interaction;

/// <param name="IsRepeat">The key is being held, and this is not the first time that it is reported.</param>
public readonly record struct KeyEvent(Key Key, KeyModifiers Modifiers = KeyModifiers.None, bool IsRepeat = false)
{
    /// <summary>Where an arrow key points, y up; zero for any other key.</summary>
    public Vector2 Direction => Key switch
    {
        Key.Left => -Vector2.UnitX,
        Key.Right => Vector2.UnitX,
        Key.Up => Vector2.UnitY,
        Key.Down => -Vector2.UnitY,
        _ => Vector2.Zero,
    };
}

/// <summary>A component that can have the keyboard.</summary>
public interface IFocusable
{
    SceneObject Owner { get; }

    bool CanTakeFocus { get; }

    /// <summary>The object gained or lost the focus, or the focus on it began or ceased to show.</summary>
    void OnFocusChanged();
}

/// <summary>Keys are offered to the focused object and then to those above it.</summary>
public interface IKeyHandler
{
    /// <returns>Whether it was used. A key that nobody uses may move the focus, or be the back key.</returns>
    bool OnKeyDown(KeyEvent key);

    void OnKeyUp(KeyEvent key) { }

    /// <summary>
    /// No release will come for the keys that are down: the window has lost the keyboard, or the object was covered.
    /// </summary>
    void OnKeysLost() { }
}

/// <summary>Gets what is typed while its object has the focus.</summary>
public interface ITextHandler
{
    void OnText(string text);

    /// <summary>Text that an input method is still working on; empty when it has given up.</summary>
    void OnComposition(string text) { }
}

/// <summary>Shows only a part of what is below it, and can move the rest into view: the focus may go there.</summary>
public interface IRevealer
{
    /// <summary>Where it brings things to be seen, which may be less than its own rectangle.</summary>
    Transform Viewport { get; }

    void Reveal(Transform target);
}
