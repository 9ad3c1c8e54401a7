namespace Game.Ui;

/// <summary>Asks yes or no: <c>ConfirmationPopupPanel.Build().TTitle(…).TMessage(…).OnConfirm(…).Open()</c>.</summary>
public sealed class ConfirmationPopupPanel : QuestionPopup
{
    private Action? _onConfirm;
    private bool _startsOnCancel;

    protected override Selectable FirstFocus =>
        normalConfirm.hasConfirm && !_startsOnCancel ? normalConfirm.confirmBtn : normalConfirm.cancelBtn;

    public static Builder Build() => new();

    /// <summary>Begins a request whose only button is "Okay".</summary>
    public static Builder BuildNotice() => Build().TConfirmText("Okay").CancelText("");

    protected override void OnConfirmClick()
    {
        if (Reword())
            return;

        if (_startsOnCancel)
            Runtime.Pointer.NoteAnswer();
        CloseWith(_onConfirm);
    }

    /// <summary>A button without words is not shown.</summary>
    public sealed class Builder : Request<Builder, ConfirmationPopupPanel>
    {
        private Action? _onConfirm;
        private bool _startsOnCancel;

        public Builder OnConfirm(Action? action) => Set(out _onConfirm, action);

        /// <summary>
        /// Makes Enter mean no, and clicks that simply go on mean nothing, for a question that spends or gives up something.
        /// </summary>
        public Builder StartOnCancel() => Set(out _startsOnCancel, true);

        protected override void Fill(ConfirmationPopupPanel popup)
        {
            popup._onConfirm = _onConfirm;
            popup._startsOnCancel = _startsOnCancel;
            if (_startsOnCancel)
                Runtime.Pointer.NoteQuestion();

            var row = popup.normalConfirm;
            row.hasConfirm = row.confirmBtnTxt.Value.Length > 0;
            row.hasCancel &= row.cancelBtnTxt.Value.Length > 0;
        }
    }
}
