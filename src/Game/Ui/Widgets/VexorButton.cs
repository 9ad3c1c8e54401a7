namespace Game.Ui;

/// <summary>
/// The game's button. Beside its <see cref="Look"/>s it plays its state on an animator, if it has one; a prefix chooses among
/// that animator's families of states. To its looks, a button with a prefix is "on".
/// </summary>
public class VexorButton : Button
{
    /// <summary>The animator that shows the button's states; if unset, that of its own object.</summary>
    [Authored] public UIAnimator? uiAnimator;

    [Authored] private string _statePrefix = "";

    /// <summary>The prefix of the states that it plays. Setting it changes the look at once.</summary>
    public string StatePrefix
    {
        get => _statePrefix;
        set => SetStatePrefix(value, immediate: true);
    }

    protected override Conditions Conditions => base.Conditions | (_statePrefix == "" ? Conditions.None : Conditions.On);

    public void SetStatePrefix(string? value, bool immediate = false)
    {
        if ((value ??= "") == _statePrefix)
            return;

        _statePrefix = value;
        if (immediate)
            ShowState(State, instant: true);
        else
            ShowStateAgain();
    }

    public void ClearStatePrefix(bool immediate = false) => SetStatePrefix("", immediate);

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
            SelectionState.Highlighted => "highlighted",
            SelectionState.Pressed => "pressed",
            SelectionState.Disabled => "disabled",
            _ => null,
        }, instant, 0, _statePrefix);
    }
}
