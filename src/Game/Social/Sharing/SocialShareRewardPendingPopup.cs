/*
 * Reports one of two callbacks when the panel closes. Set stores the cancel callback as the
 * answer, the confirm button swaps in the other, and OnClose delivers whichever is there.
 */
using Game.Ui;

namespace Game.Social;

/// <summary>
/// The notice that linking or posting has had no answer in time. Closing it in any other way counts as cancel.
/// </summary>
public sealed class SocialShareRewardPendingPopup : UIPanel
{
    [Authored(Required = true)] public Text title = null!;
    [Authored(Required = true)] public Text message = null!;
    [Authored(Required = true)] public Button confirmButton = null!;

    private Action? _onConfirm;
    /// <summary>
    /// What closing will call; starts as the cancel callback.
    /// </summary>
    private Action? _answer;

    protected override Selectable FirstFocus => confirmButton;

    /// <summary>
    /// If the panel cannot be had, onCancel is called at once, so the caller still gets an answer.
    /// </summary>
    public static void OpenWith(string title, string inputMessage, Action? onConfirm, Action? onCancel) =>
        UIMgr.Current
            .EnsurePanel<SocialShareRewardPendingPopup>(popup => popup.OpenThisWith(title, inputMessage, onConfirm, onCancel))
            .Else(onCancel);

    public void OpenThisWith(string title, string inputMessage, Action? onConfirm, Action? onCancel)
    {
        Set(title, inputMessage, onConfirm, onCancel);
        Open();
    }

    public void Set(string title, string inputMessage, Action? onConfirm, Action? onCancel)
    {
        this.title.Value = title;
        message.Value = inputMessage;
        _onConfirm = onConfirm;
        _answer = onCancel;
    }

    public override void OnStandaloneRun() =>
        Set(LanguageManager.Get("TwitterTimeoutTitle"), LanguageManager.Get("TwitterTimeoutText"), null, null);

    protected override void OnCreated()
    {
        base.OnCreated();
        confirmButton.Clicked.Add(() =>
        {
            // Must precede Close, which delivers the answer. With a null onConfirm, confirming
            // calls nothing, even if onCancel was given.
            _answer = _onConfirm;
            Close();
        });
    }

    /// <summary>
    /// Taking the answer empties the field, so a second close cannot repeat it.
    /// </summary>
    protected override void OnClose() => Once.Take(ref _answer)?.Invoke();
}
