namespace Game.Ui;

/// <summary>
/// The one dialog in which the player is told of errors. A new error takes the place of the last; if that had an action, such as
/// a restart, it comes back afterwards. The panel is built in, so that it works before any bundle has come.
/// </summary>
public sealed class ErrorPanel : UIPanel
{
    [Authored(Required = true)] public Text Title = null!;
    [Authored(Required = true)] public Text ErrorLabel = null!;

    /// <summary>The main button.</summary>
    [Authored(Required = true)] public Button ExitButton = null!;

    [Authored(Required = true)] public Text ButtonText = null!;

    private readonly Stack<Error> _interrupted = [];
    private Error _shown = new("", "", null, null, null);

    /// <summary>Created on first use.</summary>
    /// <exception cref="InvalidOperationException">Its template is missing or wrong.</exception>
    public static ErrorPanel instance => UIMgr.Current.FindPanelIfExists<ErrorPanel>() ?? Create();

    /// <summary>The second button, which shows only with a <see cref="ButtonText"/>.</summary>
    public Button CloseButton => closeButton!;

    /// <summary>Whether an error with an action is on screen, or will come back.</summary>
    public bool AwaitsAnswer => IsOpen && (_shown.HasAction || _interrupted.Count > 0);

    public override bool ForceSortOrder => false;

    public override bool LocksLowerLayers => true;

    protected override Selectable FirstFocus => ExitButton;

    public void OnError(string title, string explanation, Action? onConfirm, Action? onCancel) =>
        OnError(title, explanation, null, onConfirm, onCancel);

    /// <summary>The second button runs <paramref name="onCancel"/>, or without one <paramref name="onConfirm"/>.</summary>
    public void OnError(string title, string explanation, string? buttonText, Action? onConfirm, Action? onCancel)
    {
        if (IsOpen && _shown.HasAction)
            _interrupted.Push(_shown);

        Show(new Error(title, explanation, buttonText, onConfirm, onCancel));
        Open();
    }

    /// <summary>Leaves no way past the present error. The next one has its buttons again.</summary>
    public void HideButtons() => Show(_shown with { HasButtons = false });

    public void ShowButtons(string? buttonText) => Show(_shown with { HasButtons = true, ButtonText = buttonText });

    /// <summary>Never passes the key on, not even without buttons.</summary>
    public override bool OnEscapePressed()
    {
        base.OnEscapePressed();
        return true;
    }

    public override void OnStandaloneRun() =>
        OnError(LanguageManager.Get("Error"), LanguageManager.Get("ErrorText"), null, null);

    protected override void OnCreated()
    {
        base.OnCreated();
        ExitButton.Clicked.Add(() => Answer(_shown.OnConfirm));
    }

    protected override void OnCloseClicked() => Answer(_shown.OnCancel ?? _shown.OnConfirm);

    /// <summary>No lock holds for it: the answer to an error may be the only thing that will ever lift that lock.</summary>
    protected override void OnInteractableChanged() => canvasGroup.Interactable = IsReady;

    private static ErrorPanel Create()
    {
        var template = Runtime.Assets.Find<Template>("ErrorPanel")
            ?? throw new InvalidOperationException("Cannot find ErrorPanel in Resources");
        return template.Instantiate().Get<ErrorPanel>()
            ?? throw new InvalidOperationException("Loading bar loaded, but ErrorPanel class not found");
    }

    private void Show(Error error)
    {
        _shown = error;
        Title.Value = error.Title;
        ErrorLabel.Value = error.Explanation;
        ButtonText.Value = error.ButtonText ?? "";
        ExitButton.Owner.ActiveSelf = error.HasButtons;
        CloseButton.Owner.ActiveSelf = error.HasButtons && !string.IsNullOrEmpty(error.ButtonText);
    }

    private void Answer(Action? action)
    {
        CloseWith(action);

        // The action may have shown another error, or restarted the game, which settles all that were interrupted.
        if (IsClosed && ServiceManager.Find<UIMgr>() == uiMgr && _interrupted.TryPop(out var earlier))
        {
            Show(earlier);
            Open();
        }
    }

    private sealed record Error(string Title, string Explanation, string? ButtonText, Action? OnConfirm, Action? OnCancel)
    {
        public bool HasButtons { get; init; } = true;

        public bool HasAction => OnConfirm is not null || OnCancel is not null;
    }

    /// <summary>The game's error logger, which shows what it is told.</summary>
    public sealed class Logger : ErrorLogger
    {
        public override void OnError(string title, string explanation, Action? onConfirm, Action? onCancel) =>
            OnError(title, explanation, null, onConfirm, onCancel);

        public void OnError(string title, string explanation, string? buttonText, Action? onConfirm, Action? onCancel)
        {
            Log.Info($"The player is told: {title}: {explanation}");

            // Between the end of one run and the start of the next there is nowhere to show it.
            if (ServiceManager.Exists<UIMgr>())
                instance.OnError(title, explanation, buttonText, onConfirm, onCancel);
            else
                base.OnError(title, explanation, onConfirm, onCancel);
        }
    }
}
