using Game.Ui;

namespace Game.Shell;

/// <summary>
/// Asks a new player to accept the terms. Its two links lead to the publisher's pages, or where the configuration names none,
/// to a short text on the card itself.
/// </summary>
public sealed class LegalPopupPanel : UIPanel
{
    private const string Question = "LegalText";

    [Authored(Required = true)] public Button privacyButton = null!, tosButton = null!, acceptButton = null!;

    [Authored(Required = true)] private Text _message = null!;

    private Action? _onAccept;

    /// <summary>False, since it must stand before the title screen.</summary>
    public override bool ForceSortOrder => false;

    /// <summary>Not the button that accepts, so that one Enter too many agrees to nothing.</summary>
    protected override Selectable FirstFocus => privacyButton;

    public static IPanelFuture OpenWith(Action? onAccept) =>
        UIMgr.Current.EnsurePanel<LegalPopupPanel>(panel =>
        {
            panel._onAccept = onAccept;
            panel.Open();
        });

    /// <summary>Closes the text that is being read. Without one it declines the terms, and so ends the game.</summary>
    public override bool OnEscapePressed()
    {
        if (_message.Key != Question)
            _message.Key = Question;
        else
            Runtime.Quit();
        return true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        privacyButton.Clicked.Add(() => Read(PublisherPages.PrivacyPolicy, "LegalPrivacyText"));
        tosButton.Clicked.Add(() => Read(PublisherPages.TermsOfService, "LegalTermsText"));
        acceptButton.Clicked.Add(OnAcceptClick);
    }

    private void Read(string page, string textKey)
    {
        if (!PublisherPages.TryOpen(page))
            _message.Key = textKey;
    }

    private void OnAcceptClick()
    {
        _onAccept?.Invoke();
        Close();
    }
}
