using Game.Online.Platform;
using Game.Online.Platform.Auth;
using Game.Ui;

namespace Game.Account;

// Signing in to an account, and making one out of the guest that the player is.
public sealed partial class AccountSettingsPanel
{
    [Authored(Required = true)] public SceneObject signInContainer = null!, createAccountContainer = null!;
    [Authored(Required = true)] public FormField signInEmail = null!, signInPassword = null!;
    [Authored(Required = true)] public FormField createEmail = null!, createPassword = null!, createPasswordConfirm = null!;
    [Authored(Required = true)] public Button signInToCreateButton = null!, signInToResetPasswordButton = null!;
    [Authored(Required = true)] public Button doSignInButton = null!, createToSignInButton = null!, doCreateButton = null!;

    private FormField[] SignInForm => [signInEmail, signInPassword];

    private FormField[] CreateForm => [createEmail, createPassword, createPasswordConfirm];

    public void SignInSubmit()
    {
        if (IsComplete(SignInForm, Notice().TCancelText("Cancel")))
            DoLogin().Error(OnMergeFailed);
    }

    /// <summary>Signs in. On success the game restarts under the account.</summary>
    public Promise<TokenResponse> DoLogin(bool mergeGamerTagToAccount = true) =>
        Platform.Auth.Login(signInEmail.Value, signInPassword.Value, mergeGamerTagToAccount)
            .LockingUI()
            .Then(AccountChange.SwitchTo);

    public void CreateAccountClicked()
    {
        if (!IsComplete(CreateForm, Notice()) || !IsNewPasswordSound(createPassword, createPasswordConfirm))
            return;

        Platform.Auth.RegisterQZCredentials(createEmail.Value, createPassword.Value)
            .LockingUI()
            .Then(OnAccountCreated)
            .Error(error =>
            {
                if (error.MayBeDone)
                    ErrorLogger.HandlePlatformError(error);
                else
                    ShowError(LanguageManager.Get("AccountCreationError"), ProblemOf(error), createEmail);
            });
    }

    /// <summary>What to write beside the field; nothing if the form is not at fault.</summary>
    private static string ProblemOf(ErrorCode error) => error switch
    {
        { Error: "InvalidCredentialsError" } => LanguageManager.Get("FieldWrongCredentials"),
        { Error: "EmailAlreadyRegisteredError" } => LanguageManager.Get("FieldEmailTaken"),
        { Code: 429 } => LanguageManager.Get("FieldTooManyTries"),
        { Code: 400 } => LanguageManager.Get("FieldNoEmail"),
        _ => "",
    };

    private void WireSignIn()
    {
        WireForm(doSignInButton, SignInSubmit, SignInForm);
        WireForm(doCreateButton, CreateAccountClicked, CreateForm);
        signInToCreateButton.Clicked.Add(OpenCreateAccountPanel);
        createToSignInButton.Clicked.Add(OpenSignInPanel);
        signInToResetPasswordButton.Clicked.Add(OpenResetPasswordPanel);
    }

    /// <summary>Copies what was typed into the other form, for whoever began in the wrong one.</summary>
    private void CarryCredentials()
    {
        if (currentState == PanelState.CreateAccount)
            (signInEmail.Value, signInPassword.Value) = (createEmail.Value, createPassword.Value);
        else if (currentState == PanelState.SignIn)
            (createEmail.Value, createPassword.Value) = (signInEmail.Value, signInPassword.Value);
    }

    private void OnMergeFailed(ErrorCode error)
    {
        if (error.Error != AccountChange.UnableToMerge)
        {
            HandleLoginError(error);
            return;
        }

        _focus = null;
        ConfirmationPopupPanel.Build()
            .TTitle("ProgressFoundTitle")
            .TMessage("ProgressFoundMessage")
            .TConfirmText("Proceed")
            .StartOnCancel()
            .OnConfirm(() => DoLogin(mergeGamerTagToAccount: false).Error(HandleLoginError))
            .Open();
    }

    private void HandleLoginError(ErrorCode error) =>
        ShowError(LanguageManager.Get("AccountSignInError"), ProblemOf(error), signInPassword);

    private void OnAccountCreated(Online.Platform.Auth.User user)
    {
        Close();
        Notice().TTitle("AccountCreatedTitle").TMessage("AccountCreatedConfirmation").Open();
        Platform.SetUser(user);
        Platform.ReloadUser();
    }
}
