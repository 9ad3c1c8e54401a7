namespace Engine.Tweening;

/// <summary>Who hears of it when a tween jumps to its end.</summary>
public enum Callbacks
{
    /// <summary>Everybody who would have heard had it played, in the same order.</summary>
    All,

    /// <summary>The tween's own completion handlers, but none of the calls and completions inside a sequence.</summary>
    Completion,

    None,
}
