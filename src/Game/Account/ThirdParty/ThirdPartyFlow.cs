using Game.Online.Platform;
using Game.Online.Platform.Auth;
using Game.Ui;

namespace Game.Account;

/// <summary>
/// One attempt to sign in with an external account. If nobody holds that account, it offers to link it to the present one; if
/// another player does, it offers to switch to that player, which restarts the game.
/// </summary>
public sealed class ThirdPartyFlow(
    IThirdPartyLogin thirdParty, Action? refreshCallback, string thirdPartyToken, PlatformService platform)
{
    public string LocalizedName => LanguageManager.Get(thirdParty.LocKey!);

    public static void Login(IThirdPartyLogin thirdParty, Action? refreshCallback) => thirdParty.Login(result =>
        new ThirdPartyFlow(thirdParty, refreshCallback, result.Token, ServiceManager.Resolve<PlatformService>()).Begin());

    private void Begin() =>
        platform.Auth.LoginThirdParty(thirdParty.AuthType, thirdPartyToken).LockingUI().Then(OnSignedIn).Error(OnRefused);

    /// <summary>The platform never merges accounts, so these are the present player's tokens: nothing restarts.</summary>
    private void OnSignedIn(TokenResponse tokens)
    {
        platform.SaveToken(tokens);
        platform.ReloadUser().Then(_ => refreshCallback?.Invoke());
    }

    private void OnRefused(ErrorCode error)
    {
        var question = ConfirmationPopupPanel.Build().OnCancel(thirdParty.Cancel);
        if (error.Code == 404)
        {
            question.TTitle("ThirdPartyLinkTitle").TMessage("ThirdPartyLinkConfirm", LocalizedName).TConfirmText("Yes")
                .OnConfirm(Link).Open();
        }
        else if (error.Error == AccountChange.UnableToMerge)
        {
            question.TTitle("ThirdPartySwitchTitle").TMessage("ThirdPartySwitchConfirm", LocalizedName).TConfirmText("Continue")
                .StartOnCancel().OnConfirm(Switch).Open();
        }
        else
        {
            thirdParty.Cancel();
            ErrorLogger.HandlePlatformError(error);
        }
    }

    private void Link() => platform.Auth.RegisterThirdPartyCredentials(thirdParty.AuthType, thirdPartyToken)
        .LockingUI()
        .Then(OnLinked)
        .Error(ErrorLogger.HandlePlatformError);

    private void OnLinked(Online.Platform.Auth.User user)
    {
        ConfirmationPopupPanel.BuildNotice().TTitle("Welcome").TMessage("ThirdPartyLinkSuccess", LocalizedName).Open();
        platform.SetUser(user);
        refreshCallback?.Invoke();
    }

    private void Switch() => platform.Auth.LoginThirdParty(thirdParty.AuthType, thirdPartyToken, includeAuthHeader: false)
        .LockingUI()
        .Then(AccountChange.SwitchTo)
        .Error(ErrorLogger.HandlePlatformError);
}
