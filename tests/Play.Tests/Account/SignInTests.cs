using Engine.Hosting;
using Game.Account;
using Game.Ui;

namespace Play.Tests.Account;

public sealed class SignInTests : AccountGame
{
    private const string NewPassword = "flame to a moth";

    [Fact]
    public void Signing_in_elsewhere_asks_first_and_then_goes_on_with_the_same_climb()
    {
        Look("account-status");
        var owner = PlayerId;
        CreateAccount();
        BecomeAnotherGuest();
        var guest = PlayerId;

        Press(Panel.settingsToSignInButton);
        Fill(Email, "wrong");
        DismissError();
        Assert.Contains("The address or the password is wrong.", Read(Panel));
        Look("account-sign-in");

        Fill(Password);
        Settled<ConfirmationPopupPanel>();
        Host.Tap(Key.Enter);
        Host.Run(seconds: 1);
        Assert.Equal((guest, false), (PlayerId, Panels.IsAnyUILocked));

        Press(Panel.doSignInButton);
        AwaitRestart(() => Answer("is left behind"));
        Assert.Equal((owner, true), (PlayerId, HasGenerator));
        OpenAccount();
        Assert.Contains($"You are in the ledger as {Email}.", Read(Panel));
        Assert.False(Panel.settingsToSignInButton.Owner.ActiveSelf);
        Look("account-signed-in");

        Assert.All(TakeErrors(), error => Assert.Contains("UnableToMergeError", error));
        Assert.DoesNotContain(Host.Logged, entry => entry.Message.Contains(Password));
    }

    [Fact]
    public void A_faulty_form_says_what_is_wrong_and_returns_to_the_field()
    {
        Press(Panel.settingsToSignInButton);
        Host.Type("no address");
        Host.Tap(Key.Enter);
        Host.Type(Password);
        Press(Panel.signInToCreateButton);
        Assert.Equal(("no address", Password), (Panel.createEmail.Value, Panel.createPassword.Value));

        Press(Panel.doCreateButton);
        Answer("fill in every line");
        Fill("another");
        Answer("have to be the same", confirm: false);
        Look("account-create");
        Fill(Password);
        DismissError();
        Assert.Equal("This is not an e-mail address.", Panel.createEmail.problemText.Value);
        Assert.True(Panel.createEmail.input.HasFocus);

        Press(Panel.closeButton!);
        Press(Panel.closeButton!);
        Host.Run(seconds: 1);
        Assert.Equal(("", ""), (Panel.createPassword.Value, Panel.signInPassword.Value));
    }

    [Fact]
    public void A_password_is_reset_with_the_code_from_the_letter()
    {
        var owner = PlayerId;
        CreateAccount();
        BecomeAnotherGuest();
        Press(Panel.settingsToSignInButton);
        Press(Panel.signInToResetPasswordButton);
        Fill("nobody@example.org", NewPassword, NewPassword);
        Answer("No account has this address");
        Look("account-reset");

        StopBackend();
        Fill(Email);
        Answer("does not answer");
        StartBackend();
        Fill(Email);
        Host.RunUntil(() => Panel.currentState == AccountSettingsPanel.PanelState.ResetPasswordConfirmCode);
        Press(Panel.copyLetterFileButton);
        var code = File.ReadAllLines(Host.Clipboard)[^1].Split(' ')[^1];
        Click(Panel.resetPwdConfirmCodeCode.input);
        Fill("WRONG");
        Answer("wrong, used or too old");
        Look("account-letter");

        Host.Clipboard = code;
        Host.Tap(Key.V, KeyModifiers.Control);
        Host.Tap(Key.Enter);
        Answer("is changed");
        Fill(Password);
        DismissError();
        Fill(NewPassword);
        AwaitRestart(() => Answer("is left behind"));
        Assert.Equal(owner, PlayerId);
        Assert.DoesNotContain(Host.Logged, entry => entry.Message.Contains(code));
        TakeErrors();
    }

    [Fact]
    public void A_linked_pass_opens_the_climb_for_another_guest_and_every_step_can_be_cancelled()
    {
        var owner = PlayerId;
        var display = Panel.thirdPartyDisplays.Single();
        Click(display.button);
        Click(Await<PassPopup>().closeButton!);
        Host.Run(seconds: 0.5);
        Click(display.button);
        Await<PassPopup>();
        Fill("<b>Wick");
        Answer("Shall it open this one?", confirm: false);
        Assert.False(Panels.IsAnyUILocked);

        PickPass();
        Answer("Shall it open this one?");
        Answer("now opens your climb");
        Assert.True(display.linkedRoot.ActiveSelf);
        Look("account-linked");
        TakeErrors();

        BecomeAnotherGuest();
        PickPass();
        Answer("opens another climb", confirm: false);
        PickPass();
        AwaitRestart(() => Answer("opens another climb"));
        Assert.Equal((owner, true), (PlayerId, HasGenerator));
        TakeErrors();
    }

    private void PickPass()
    {
        Click(Panel.thirdPartyDisplays.Single().button);
        Await<PassPopup>();
        Look("account-passes");
        Assert.Contains(Host.ReadScreen(), seen => seen.Words.Contains("<b>Wick"));
        Host.Tap(Key.Enter);
    }
}
