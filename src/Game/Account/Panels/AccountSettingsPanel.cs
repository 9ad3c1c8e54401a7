/*
 * Drives the account screen as a small state machine. SetPanelState is the one way between views:
 * it records the state, shows the matching container, clears the confirmation field where there is
 * one and moves the focus. OnCreated wires the buttons once, while OnOpen returns to the status
 * view and lets CheckLoginStatus fill it from the platform's user. Each third-party display is
 * handed CheckLoginStatus as its refresh callback, so a sign-in or link updates the same view.
 * OnCloseClicked walks back through the states and leaves the panel only from the status view.
 */
using System.Collections;
using Game.Online.Platform;
using Game.Shell;
using Game.Ui;

namespace Game.Account;

/// <summary>
/// The player's account: its id and name, signing in, making an account, a forgotten password, and deletion. It shows one
/// view at a time, and its close button goes back one view. This file has the views and the first of them.
/// </summary>
public sealed partial class AccountSettingsPanel : UIPanel
{
    private const float CopiedSeconds = 1.5f;

    [Authored(Required = true)] public SceneObject accountStatusContainer = null!;
    [Authored(Required = true)] public Text accountStatusText = null!;

    /// <summary>The label with the account's id. Its key names a text with a place for that.</summary>
    [Authored(Required = true)] public Text qzidTextDisplay = null!;

    [Authored(Required = true)] public Button copyQZIDButton = null!, creditsButton = null!;
    [Authored(Required = true)] public Button privacyButton = null!, privacyPolicyButton = null!, tosButton = null!;
    [Authored(Required = true)] public Button settingsToCreateButton = null!, settingsToSignInButton = null!;
    [Authored(Required = true)] public Button settingsToDeleteButton = null!;
    [Authored] public ThirdPartyDisplay[] thirdPartyDisplays = [];
    [Authored] public SceneObject? thirdPartyHeader;

    /// <summary>
    /// Set only by Focus, and kept even when the field cannot take the focus at that moment, so
    /// that FirstFocus can still offer it later. Null in views without a field to fill in.
    /// </summary>
    private Selectable? _focus;

    public enum PanelState
    {
        AccountStatus = 0,
        SignIn = 1,
        CreateAccount = 2,
        ResetPassword = 3,
        ResetPasswordConfirmCode = 4,
        DeleteAccount = 5,
    }

    public PanelState currentState { get; private set; }

    /// <summary>The field that is to be filled in next. It gets the focus back whenever a lock is lifted.</summary>
    protected override Selectable? FirstFocus => _focus;

    private static PlatformService Platform => ServiceManager.Resolve<PlatformService>();

    private static string AccountId => $"{Platform.User.id}";

    public void SetPanelState(PanelState state)
    {
        // Must come before the assignment below: during this call currentState still names the
        // view that is being left.
        CarryCredentials();
        currentState = state;
        // No state leads to confirmDeleteContainer, so every change of state hides it, including a
        // repeated change to DeleteAccount.
        ShowOnly(state switch
        {
            PanelState.SignIn => signInContainer,
            PanelState.CreateAccount => createAccountContainer,
            PanelState.ResetPassword => resetPasswordContainer,
            PanelState.ResetPasswordConfirmCode => resetPwdConfirmCodeContainer,
            PanelState.DeleteAccount => deleteAccountContainer,
            _ => accountStatusContainer,
        });

        if (state == PanelState.SignIn)
            playerNameMessageText.Owner.ActiveSelf = false;
        // The repeated password is emptied before the focus is chosen, so NextField below already
        // sees it empty. The same holds for the reset form.
        if (state == PanelState.CreateAccount)
            createPasswordConfirm.Value = "";
        if (state == PanelState.ResetPassword)
            resetPwdPasswordConfirm.Value = "";
        Focus(state switch
        {
            PanelState.SignIn => NextField(SignInForm).input,
            PanelState.CreateAccount => NextField(CreateForm).input,
            PanelState.ResetPassword => NextField(ResetForm).input,
            PanelState.ResetPasswordConfirmCode => resetPwdConfirmCodeCode.input,
            _ => null,
        });
    }

    public void OpenSignInPanel() => SetPanelState(PanelState.SignIn);

    public void OpenCreateAccountPanel() => SetPanelState(PanelState.CreateAccount);

    public void OpenResetPasswordPanel() => SetPanelState(PanelState.ResetPassword);

    public void OpenResetPwdConfirmCode() => SetPanelState(PanelState.ResetPasswordConfirmCode);

    public void OpenDeleteAccountPanel() => SetPanelState(PanelState.DeleteAccount);

    public void OpenCreditsPanel() => uiMgr.GotoPanel<CreditPanel>();

    /// <summary>Shows who is signed in, and offers only the ways to sign in that the account does not have yet.</summary>
    public void CheckLoginStatus()
    {
        // Read anew at each call, because a sign-in or link may have changed the user since the
        // panel was opened.
        var user = Platform.User;
        qzidTextDisplay.Value = LanguageManager.Get(qzidTextDisplay.Key!, AccountId);
        // The displays are filled before the header is set, since IsShown reads what Populate has
        // just switched on or off. The header is shown if at least one provider is, whether linked
        // or still to be linked.
        foreach (var display in thirdPartyDisplays)
            display.Populate(user);
        thirdPartyHeader?.ActiveSelf = Array.Exists(thirdPartyDisplays, display => display.IsShown);

        // Two of these buttons are on the status view and two within the sign-in view. All four go
        // once the account has credentials, whichever view is showing.
        foreach (var button in (Button[])[settingsToCreateButton, signInToCreateButton, settingsToSignInButton, doSignInButton])
            button.Owner.ActiveSelf = !user.HasQZCredentials();
        accountStatusText.Value = user.HasQZCredentials()
            ? LanguageManager.Get("AccountSignedin", user.email)
            : LanguageManager.Get(PlatformService.IsElsewhere ? "AccountSigninDirectionsElsewhere" : "AccountSigninDirections");
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        settingsToCreateButton.Clicked.Add(OpenCreateAccountPanel);
        settingsToSignInButton.Clicked.Add(OpenSignInPanel);
        settingsToDeleteButton.Clicked.Add(OpenDeleteAccountPanel);
        creditsButton.Clicked.Add(OpenCreditsPanel);
        // The id is read at the click and not here, so the copy is of the user who is current
        // then.
        copyQZIDButton.Clicked.Add(() => StartRoutine(Copy(AccountId, copyQZIDButton)));
        privacyButton.Clicked.Add(ShowPrivacyPolicy);
        privacyPolicyButton.Clicked.Add(ShowPrivacyPolicy);
        tosButton.Clicked.Add(() => ShowLegalPage(PublisherPages.TermsOfService, "LegalTerms", "LegalTermsText"));
        // Must be done before a display's button is used, as the display passes this callback on
        // to the sign-in flow and would otherwise refresh nothing.
        foreach (var display in thirdPartyDisplays)
            display.Initialize(CheckLoginStatus);

        WireName();
        WireSignIn();
        WireReset();
        WireDeletion();
    }

    protected override void OnOpen()
    {
        // The panel outlives its closing, so each opening has to leave whatever view was showing
        // last and read the user again.
        ShowPlayerName();
        SetPanelState(PanelState.AccountStatus);
        CheckLoginStatus();
    }

    protected override void OnCloseClicked()
    {
        if (currentState == PanelState.AccountStatus)
        {
            GiveWayTo<GameSettingsMenu>();
            return;
        }

        // Closing goes to the logical parent, not to the view last shown. From the confirmation
        // code, four clicks lead through ResetPassword, SignIn and AccountStatus to the settings
        // menu.
        SetPanelState(currentState switch
        {
            PanelState.ResetPassword => PanelState.SignIn,
            PanelState.ResetPasswordConfirmCode => PanelState.ResetPassword,
            _ => PanelState.AccountStatus,
        });
    }

    /// <summary>The panel is kept, and whoever opens it next must not find a password in it.</summary>
    protected override void OnExitComplete()
    {
        foreach (var field in (FormField[])[.. SignInForm, .. CreateForm, .. ResetForm, resetPwdConfirmCodeCode])
            field.Value = "";
    }

    private static void ShowPrivacyPolicy() => ShowLegalPage(PublisherPages.PrivacyPolicy, "LegalPrivacy", "LegalPrivacyText");

    /// <summary>Opens the configured page, or without one shows the game's own short text.</summary>
    private static void ShowLegalPage(string page, string titleKey, string textKey)
    {
        if (!PublisherPages.TryOpen(page))
            Notice().TTitle(titleKey).TMessage(textKey).Open();
    }

    private static ConfirmationPopupPanel.Builder Notice() => ConfirmationPopupPanel.BuildNotice();

    /// <summary>
    /// Runs as a routine because the label has to change back after CopiedSeconds. The wait is in
    /// real seconds.
    /// </summary>
    private static IEnumerator Copy(string text, Button button)
    {
        Runtime.Host.Clipboard = text;
        var label = button.Owner.GetInChildren<Text>()!;
        label.Key = "Copied";
        yield return Wait.RealSeconds(CopiedSeconds);
        label.Key = "Copy";
    }

    private void ShowOnly(SceneObject view)
    {
        // A new view's container must be added here as well as to the switch in SetPanelState.
        // Without that it is never activated by this loop, nor hidden when another view is shown.
        SceneObject[] views =
        [
            accountStatusContainer, signInContainer, createAccountContainer, resetPasswordContainer,
            resetPwdConfirmCodeContainer, deleteAccountContainer, confirmDeleteContainer,
        ];
        foreach (var each in views)
            each.ActiveSelf = each == view;
    }

    private void Focus(Selectable? field)
    {
        // Stored before the check, so a field that is locked now is remembered for FirstFocus.
        _focus = field;
        if (field is { CanTakeFocus: true })
            field.Select();
    }
}
