namespace Game.Ui;

/// <summary>
/// The one dialog in which the player is told of errors; a new one takes the place of the last. It is built in, so that it
/// works before any bundle has come.
/// </summary>
public sealed class ErrorPanel : UIPanel
{
    private Action? _onConfirm, _onCancel;

    /// <summary>Created on first use.</summary>
    /// <exception cref="InvalidOperationException">Its template is missing or wrong.</exception>
    public static ErrorPanel instance => UIMgr.Current.FindPanelIfExists<ErrorPanel>() ?? Create();

    [Authored(Required = true)] public Text Title { get; set; } = null!;

    [Authored(Required = true)] public Text ErrorLabel { get; set; } = null!;

    /// <summary>The main button.</summary>
    [Authored(Required = true)] public Button ExitButton { get; set; } = null!;

    /// <summary>The second button, which shows only with a <see cref="ButtonText"/>.</summary>
    public Button CloseButton => closeButton!;

    [Authored(Required = true)] public Text ButtonText { get; set; } = null!;

    public override bool ForceSortOrder => false;

    public override bool LocksLowerLayers => true;

    protected override Selectable FirstFocus => ExitButton;

    public void OnError(string title, string explanation, Action? onConfirm, Action? onCancel) =>
        OnError(title, explanation, null, onConfirm, onCancel);

    /// <summary>The second button runs <paramref name="onCancel"/>, or without one <paramref name="onConfirm"/>.</summary>
    public void OnError(string title, string explanation, string? buttonText, Action? onConfirm, Action? onCancel)
    {
        (Title.Value, ErrorLabel.Value) = (title, explanation);
        (_onConfirm, _onCancel) = (onConfirm, onCancel);
        ShowButtons(buttonText);
        uiMgr.GotoPanel<ErrorPanel>();
    }

    /// <summary>Leaves no way past the present error. The next one has its buttons again.</summary>
    public void HideButtons() => ExitButton.Owner.ActiveSelf = CloseButton.Owner.ActiveSelf = false;

    public void ShowButtons(string? buttonText)
    {
        ButtonText.Value = buttonText ?? "";
        ExitButton.Owner.ActiveSelf = true;
        CloseButton.Owner.ActiveSelf = !string.IsNullOrEmpty(buttonText);
    }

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
        ExitButton.Clicked.Add(() => CloseWith(_onConfirm));
    }

    protected override void OnCloseClicked() => CloseWith(_onCancel ?? _onConfirm);

    protected override void OnClose() => canvasGroup.Interactable = false;

    /// <summary>No lock holds for it: the answer to an error may be the only thing that will ever lift that lock.</summary>
    protected override void OnInteractableChanged() => canvasGroup.Interactable = IsOpen;

    private static ErrorPanel Create()
    {
        var template = Runtime.Assets.Find<Template>("ErrorPanel")
            ?? throw new InvalidOperationException("Cannot find ErrorPanel in Resources");
        return template.Instantiate().Get<ErrorPanel>()
            ?? throw new InvalidOperationException("Loading bar loaded, but ErrorPanel class not found");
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
