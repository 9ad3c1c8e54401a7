using System.Collections;
using Engine.Platform;
using Game.Online.Platform;
using Game.Serialization;

namespace Game.Account;

// A forgotten password: the player chooses a new one, and confirms it with the code from a letter.
public sealed partial class AccountSettingsPanel
{
    [Authored(Required = true)] public SceneObject resetPasswordContainer = null!, resetPwdConfirmCodeContainer = null!;
    [Authored(Required = true)] public FormField resetPwdEmail = null!, resetPwdPassword = null!;
    [Authored(Required = true)] public FormField resetPwdPasswordConfirm = null!, resetPwdConfirmCodeCode = null!;
    [Authored(Required = true)] public Button doResetPwdButton = null!, doResetPwdConfirmCodeButton = null!;

    /// <summary>Says where the code is, above the path of the file that the backend writes its letters to.</summary>
    [Authored(Required = true)] public Text letterText = null!, letterFileText = null!;

    [Authored(Required = true)] public Button copyLetterFileButton = null!;

    /// <summary>The request under way. Until it is done no other is sent, which would void or use up its code.</summary>
    private Delivery? _resetRequest;

    private FormField[] ResetForm => [resetPwdEmail, resetPwdPassword, resetPwdPasswordConfirm];

    private bool IsResetUnderWay => _resetRequest is { IsDone: false };

    public static string GetScopeHeader() => $"{ConfigDatabase.GetString("cid")}.{ConfigDatabase.GetString("pid")}";

    /// <summary>A request, not yet sent, that carries no token: the player is not signed in to that account.</summary>
    public static WebRequest CreateResetPasswordPOSTRequest(string path, WebForm form)
    {
        var (body, contentType) = form.Encode();
        return new WebRequest(HttpMethod.Post, $"{ConfigDatabase.GetString("kelvane_api")}/basic/accounts/{path}")
        {
            Body = body,
            ContentType = contentType,
            Headers = { ["Accept"] = "application/json", ["X-GAME-SCOPE"] = GetScopeHeader() },
        };
    }

    public void ResetPasswordButtonClicked()
    {
        if (!IsResetUnderWay && IsComplete(ResetForm, Notice()) && IsNewPasswordSound(resetPwdPassword, resetPwdPasswordConfirm))
            StartRoutine(AskForCode());
    }

    public void ResetPasswordConfirmCodeButtonClicked()
    {
        if (!IsResetUnderWay)
            StartRoutine(ConfirmCode());
    }

    private static string ReasonOf(WebRequest failed) => failed.Status switch
    {
        0 => LanguageManager.Get("PasswordResetError_CannotConnect"),
        429 => LanguageManager.Get("FieldTooManyTries"),
        ErrorLogger.CannotSaveStatus => LanguageManager.Get("Error507Text"),
        _ => Text.Escape(failed.Error!),
    };

    private void WireReset()
    {
        WireForm(doResetPwdButton, ResetPasswordButtonClicked, ResetForm);
        WireForm(doResetPwdConfirmCodeButton, ResetPasswordConfirmCodeButtonClicked, resetPwdConfirmCodeCode);
        copyLetterFileButton.Clicked.Add(() => StartRoutine(Copy(letterFileText.Value, copyLetterFileButton)));
    }

    private IEnumerator AskForCode()
    {
        var form = new WebForm();
        form.AddField("email", resetPwdEmail.Value);
        yield return _resetRequest = new Delivery(() => CreateResetPasswordPOSTRequest("password-update/init", form)).Send();

        var request = _resetRequest.Attempt;
        if (request.Error is not null)
        {
            var reason = request.Status == 404 ? LanguageManager.Get("PasswordResetError_EmailNotFound") : ReasonOf(request);
            var message = _resetRequest.MayBeDone ? reason : LanguageManager.Get("PasswordCodeSendFail", reason);
            Refuse(Notice().TTitle("PasswordErrorTitle").Message(message), reason, resetPwdEmail);
        }
        else if (currentState == PanelState.ResetPassword)
        {
            letterFileText.Value = Json.Deserialize(request.Text).Member("letterFile") as string ?? "letters.txt";
            letterText.Key = PlatformService.IsElsewhere ? "ResetLetterTextElsewhere" : "ResetLetterText";
            resetPwdConfirmCodeCode.Value = "";
            OpenResetPwdConfirmCode();
        }
    }

    private IEnumerator ConfirmCode()
    {
        var form = new WebForm();
        form.AddField("code", resetPwdConfirmCodeCode.Value);
        form.AddField("newPassword", resetPwdPassword.Value);
        yield return _resetRequest = new Delivery(() => CreateResetPasswordPOSTRequest("password-update/confirm", form)).Send();

        var request = _resetRequest.Attempt;
        if (request.Error is not null && !_resetRequest.MayBeDone)
        {
            var reason = request.Status == 400 ? LanguageManager.Get("PasswordResetError_InvalidCode") : ReasonOf(request);
            Refuse(
                Notice().TTitle("PasswordErrorTitle").TMessage("PasswordUpdateFail", reason), reason, resetPwdConfirmCodeCode);
            yield break;
        }

        (signInEmail.Value, signInPassword.Value) = (resetPwdEmail.Value, "");
        Notice().TTitle("ResetPassword").TMessage(_resetRequest.MayBeDone ? "PasswordUpdateUnsure" : "PasswordUpdateSuccess")
            .OnConfirm(OpenSignInPanel).OnCancel(OpenSignInPanel).Open();
    }
}
