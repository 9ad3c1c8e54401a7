namespace Game.Ui;

/// <summary>Asks yes or no: <c>ConfirmationPopupPanel.Build().TTitle(…).TMessage(…).OnConfirm(…).Open()</c>.</summary>
public sealed class ConfirmationPopupPanel : QuestionPopup
{
    private Action? _onConfirm;

    protected override Selectable FirstFocus => normalConfirm.hasConfirm ? normalConfirm.confirmBtn : normalConfirm.cancelBtn;

    public static Builder Build() => new();

    protected override void OnConfirmClick() => CloseWith(_onConfirm);

    /// <summary>A button without words is not shown.</summary>
    public sealed class Builder : Request<Builder, ConfirmationPopupPanel>
    {
        private Action? _onConfirm;

        public Builder OnConfirm(Action? action) => Set(out _onConfirm, action);

        protected override void Fill(ConfirmationPopupPanel popup)
        {
            popup._onConfirm = _onConfirm;
            var row = popup.normalConfirm;
            row.hasConfirm = row.confirmBtnTxt.Value.Length > 0;
            row.hasCancel &= row.cancelBtnTxt.Value.Length > 0;
        }
    }
}
