using Game.Online.GameServer.Tutorial;
using Game.Ui;

namespace Game.Tutorial;

public partial class TutorialTooltipPanel
{
    /// <summary>Collects what a bubble says and where, and shows it in the place of any other.</summary>
    public class Builder(TutorialTooltipPanel panel)
    {
        private bool _isModal;
        private bool _isForced;
        private string _headerText = "";
        private string _bodyText = "";
        private string _buttonText = "";
        private Vector2 _tooltipPosition;
        private string? _subject;
        private Action? _onContinue;

        public Builder AsModal() => With(ref _isModal, true);

        /// <summary>Keeps the words until the player has done what they ask for. It is for a hint with a mask.</summary>
        public Builder AsForced() => With(ref _isForced, true);

        public Builder HeaderText(string? text) => With(ref _headerText, text ?? "");

        public Builder BodyText(string? text) => With(ref _bodyText, text ?? "");

        public Builder ButtonText(string? text) => With(ref _buttonText, text ?? "");

        public Builder OnContinue(Action? action) => With(ref _onContinue, action);

        /// <param name="position">From (0, 0) at the bottom left of the screen to (1, 1).</param>
        public Builder Position(Vector2 position) => With(ref _tooltipPosition, position);

        /// <param name="reference">The object that the bubble speaks of, if any.</param>
        public Builder About(string? reference) => With(ref _subject, reference);

        public void Show()
        {
            Setup();
            panel.Open();
        }

        protected virtual void Setup()
        {
            panel.BlockWorld = false;
            panel._onContinue = _onContinue;
            panel._isModal = _isModal;
            panel._tooltipPosition = _tooltipPosition;
            panel._subject = _subject is null ? null : new ParsedTutorialRef(_subject);
            panel._listOfSubject = panel.Subject?.GetInParents<AbstractVirtualList>();
            panel._screenOfOrigin = panel.Screen;

            panel.continueObject.ActiveSelf = _isModal;
            panel.closeBtn?.Owner.ActiveSelf = !_isForced;
            panel.backgroundBlocker?.ActiveSelf = _isModal && TutorialMaskPanel.IfLoaded is { IsOpen: true };
            panel.continueButtonTxt.Value = _buttonText.Length > 0 ? _buttonText : LanguageManager.Get("Okay");

            panel.tooltipHeader.Value = panel.modalHeader.Value = _headerText;
            panel.tooltipBody.Value = panel.modalBody.Value = _bodyText;
            panel.tooltipHeader.Owner.ActiveSelf = _headerText.Length > 0;
            panel.tooltipBody.Owner.ActiveSelf = panel.modalBody.Owner.ActiveSelf = _bodyText.Length > 0;
            panel.SetLocation();
        }

        private Builder With<T>(ref T setting, T value)
        {
            setting = value;
            return this;
        }
    }
}
