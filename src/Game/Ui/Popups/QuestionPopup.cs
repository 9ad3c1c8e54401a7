using System.Collections;

namespace Game.Ui;

/// <summary>
/// A dialog with a title, a message and two answers, of which the back key gives the second. One panel serves all requests:
/// a new one takes the place of the one on screen.
/// </summary>
public abstract class QuestionPopup : UIPanel
{
    [Authored(Required = true)] public Text titleTxt = null!;
    [Authored(Required = true)] public Text messageTxt = null!;
    [Authored(Required = true)] public PopupConfirm normalConfirm = null!;

    private Func<string?> _message = null!;
    private Action? _onCancel;

    public override bool OnEscapePressed()
    {
        OnCancelClick();
        return true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _message = () => messageTxt.Value;
        normalConfirm.confirmBtn.Clicked.Add(OnConfirmClick);
        normalConfirm.cancelBtn.Clicked.Add(OnCancelClick);
    }

    protected override void OnOpen()
    {
        WhileOpen.Add(StartRoutine(KeepTrue()).Stop);

        IEnumerator KeepTrue()
        {
            while (IsOpen)
            {
                Reword();
                yield return Yielders.Seconds(1);
            }
        }
    }

    protected abstract void OnConfirmClick();

    /// <summary>
    /// Words the question anew, since the answer may come hours later. It closes unanswered if there is nothing left to ask.
    /// </summary>
    /// <returns>Whether the player has read something else.</returns>
    protected bool Reword()
    {
        var message = _message();
        if (message == messageTxt.Value)
            return false;

        Runtime.Pointer.NoteChange();
        if (message is null)
            Close();
        else
            messageTxt.Value = message;
        return true;
    }

    private void OnCancelClick() => CloseWith(_onCancel);

    /// <summary>The row of buttons.</summary>
    public sealed class PopupConfirm
    {
        [Authored(Required = true)] public Button confirmBtn = null!;
        [Authored(Required = true)] public Button cancelBtn = null!;
        [Authored(Required = true)] public Text confirmBtnTxt = null!;
        [Authored(Required = true)] public Text cancelBtnTxt = null!;

        public bool hasConfirm { get => confirmBtn.Owner.ActiveSelf; set => confirmBtn.Owner.ActiveSelf = value; }
        public bool hasCancel { get => cancelBtn.Owner.ActiveSelf; set => cancelBtn.Owner.ActiveSelf = value; }
    }

    /// <summary>One request. What begins with a T takes a language key, and looks it up at once.</summary>
    public abstract class Request<TSelf, TPopup> where TSelf : Request<TSelf, TPopup> where TPopup : QuestionPopup
    {
        private string _title = "";
        private Func<string?> _message = () => "";
        private string _confirmStr = LanguageManager.Get("Confirm"), _cancelStr = LanguageManager.Get("Cancel");
        private bool _useBigConfirm;
        private Action? _onCancel;

        public TSelf Title(string? text) => Set(out _title, text ?? "");

        public TSelf TTitle(string key) => Title(LanguageManager.Get(key));

        public TSelf TTitle(string key, params object?[] args) => Title(LanguageManager.Get(key, args));

        public TSelf Message(string? text) => Message(() => text ?? "");

        /// <summary>A message that may change while the popup is open. When it is null, the popup closes unanswered.</summary>
        public TSelf Message(Func<string?> message) => Set(out _message, message);

        public TSelf TMessage(string key) => Message(LanguageManager.Get(key));

        public TSelf TMessage(string key, params object?[] args) => Message(LanguageManager.Get(key, args));

        public TSelf ConfirmText(string? text) => Set(out _confirmStr, text ?? "");

        public TSelf TConfirmText(string key) => ConfirmText(LanguageManager.Get(key));

        public TSelf CancelText(string? text) => Set(out _cancelStr, text ?? "");

        public TSelf TCancelText(string key) => CancelText(LanguageManager.Get(key));

        /// <summary>Shows the confirm button alone. The back key still cancels.</summary>
        public TSelf UseBigConfirm(bool useBigConfirm) => Set(out _useBigConfirm, useBigConfirm);

        public TSelf OnCancel(Action? action) => Set(out _onCancel, action);

        /// <summary>A question that cannot be shown counts as cancelled.</summary>
        public void Open() => UIMgr.Current.EnsurePanel<TPopup>(popup =>
        {
            popup.titleTxt.Value = _title;
            popup.messageTxt.Value = _message();
            popup._message = _message;
            popup._onCancel = _onCancel;
            var row = popup.normalConfirm;
            row.confirmBtnTxt.Value = _confirmStr;
            row.cancelBtnTxt.Value = _cancelStr;
            row.hasCancel = !_useBigConfirm;
            Fill(popup);
            popup.Open();
        }).Else(_onCancel);

        /// <summary>Comes after the texts have been set.</summary>
        protected abstract void Fill(TPopup popup);

        protected TSelf Set<T>(out T setting, T value)
        {
            setting = value;
            return (TSelf)this;
        }
    }
}
