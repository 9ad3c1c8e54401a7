using Game.Audio;

namespace Game.Ui;

/// <summary>Asks for one line of text. To refuse it, the confirm action clears <see cref="shouldClose"/> and says why.</summary>
public sealed class InputPopupPanel : QuestionPopup
{
    [Authored(Required = true)] public InputField inputFld = null!;

    /// <summary>The line under the field, which is the caller's to write.</summary>
    [Authored(Required = true)] public Text inputMessageTxt = null!;

    [Authored] public SoundFX? refusedSound;

    private Action<InputField>? _onInputChanged, _onConfirmValidate;
    private Action<InputPopupPanel>? _onConfirm;

    /// <summary>Read after the confirm action. Every request starts with it set.</summary>
    public bool shouldClose { get; set; } = true;

    protected override Selectable FirstFocus => inputFld;

    public static Builder Build() => new();

    protected override void OnCreated()
    {
        base.OnCreated();
        inputFld.Changed.Add(_ => OnInputChanged());
        inputFld.Submitted.Add(_ => OnConfirmClick());
    }

    protected override void OnConfirmClick()
    {
        _onConfirmValidate?.Invoke(inputFld);
        _onConfirm?.Invoke(this);
        if (shouldClose)
        {
            Close();
            return;
        }

        var isRefused = inputMessageTxt.Value.Length > 0;
        inputFld.Marks = isRefused ? Conditions.Invalid : Conditions.None;
        if (isRefused)
            refusedSound?.PlayOnce();
        inputFld.Select();
    }

    private void OnInputChanged()
    {
        inputFld.Marks = Conditions.None;
        _onInputChanged?.Invoke(inputFld);
    }

    public sealed class Builder : Request<Builder, InputPopupPanel>
    {
        private Action<InputField>? _onInputChanged, _onConfirmValidate;
        private Action<InputPopupPanel>? _onConfirm;
        private string _inputPlaceholderStr = LanguageManager.Get("InputPlaceholder");
        private int _inputCharacterLimit = 255;

        public Builder PlaceholderText(string? text) => Set(out _inputPlaceholderStr, text ?? "");

        public Builder TPlaceholderText(string key) => PlaceholderText(LanguageManager.Get(key));

        public Builder InputCharacterLimit(int limit) => Set(out _inputCharacterLimit, limit);

        public Builder OnInputChanged(Action<InputField>? action) => Set(out _onInputChanged, action);

        /// <summary>Runs just before the confirm action.</summary>
        public Builder OnConfirmValidate(Action<InputField>? action) => Set(out _onConfirmValidate, action);

        public Builder OnConfirm(Action<InputPopupPanel>? action) => Set(out _onConfirm, action);

        protected override void Fill(InputPopupPanel popup)
        {
            // Emptying the field is no change that either request should hear of.
            popup._onInputChanged = null;
            popup.inputFld.Value = "";
            popup.inputFld.Marks = Conditions.None;
            popup.inputMessageTxt.Value = "";
            popup.shouldClose = true;

            popup._onInputChanged = _onInputChanged;
            popup._onConfirmValidate = _onConfirmValidate;
            popup._onConfirm = _onConfirm;
            popup.inputFld.Placeholder?.Value = _inputPlaceholderStr;
            popup.inputFld.CharacterLimit = _inputCharacterLimit;
        }
    }
}
