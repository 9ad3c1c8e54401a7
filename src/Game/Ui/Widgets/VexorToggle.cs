namespace Game.Ui;

/// <summary>The game's toggle. Beside its <see cref="Look"/>s it plays its state on an animator, if it has one.</summary>
public class VexorToggle : Toggle
{
    /// <summary>The animator that shows the toggle's states; if unset, that of its own object.</summary>
    [Authored] public UIAnimator? uiAnimator;

    [Authored] private string _statePrefix = "";

    /// <summary>Kept for its owner: the names of a toggle's states have no prefix.</summary>
    public string StatePrefix
    {
        get => _statePrefix;
        set => SetStatePrefix(value, immediate: true);
    }

    public void SetStatePrefix(string? value, bool immediate = false)
    {
        if ((value ??= "") == _statePrefix)
            return;

        _statePrefix = value;
        PlayState(State, immediate);
    }

    public void ClearStatePrefix(bool immediate = false) => SetStatePrefix("", immediate);

    /// <summary>Plays the state that it is in. A change of its value does that by itself.</summary>
    public void DoToggleTransition() => PlayState(State, instant: false);

    protected override void OnCreated() => uiAnimator ??= Owner.Get<UIAnimator>();

    protected override void ShowState(SelectionState state, bool instant)
    {
        base.ShowState(state, instant);
        PlayState(state, instant);
    }

    protected override void ClearStateInstantly()
    {
        uiAnimator?.StopState(skipToEnd: true);
        base.ClearStateInstantly();
    }

    private void PlayState(SelectionState state, bool instant)
    {
        if (!Owner.IsActive)
            return;

        uiAnimator?.Play(state switch
        {
            SelectionState.Highlighted => IsOn ? "on_highlighted" : "off_highlighted",
            SelectionState.Pressed => IsOn ? "on_pressed" : "off_pressed",
            SelectionState.Disabled => "disabled",
            _ => IsOn ? "on_normal" : null,
        }, instant);
    }
}
