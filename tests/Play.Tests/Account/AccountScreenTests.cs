/*
 * Plays through the account screen against a running backend: entering a name, deleting an account
 * wholly or in part, and watching the credits. The tests act through clicks and keys, then check
 * the panel, the game's state and the files in the server's folder. The deletion tests first make
 * the player known, so that there are traces to remove, and restart the game or the backend on the
 * way to prove what was really stored.
 */
using System.Text;
using Engine.Hosting;
using Game.Account;
using Game.Online.Platform;
using Game.Ui;

namespace Play.Tests.Account;

public sealed class AccountScreenTests : AccountGame
{
    private const string Name = "Moth Minder";

    [Fact]
    public void A_name_is_filtered_while_it_is_typed_checked_before_it_is_sent_and_kept()
    {
        Click(Panel.playerNameInput);
        Host.Type("a!b!c\u00a0");
        Host.Step();
        Host.Type("d");
        Host.Step();
        Assert.Equal("abcd", Panel.playerNameInput.Value);
        Assert.Contains("A name has letters from A to Z, digits and spaces.", Read(Panel));

        // Fill selects the existing text first, so this replaces abcd. The characters pass the
        // filter, and the name is refused with a numbered reason only after Enter.
        Fill("s h 1 t");
        Assert.Matches(@"Reason: \( \d+ \)$", Panel.playerNameMessageText.Value);
        Look("account-name-refused");

        SaveName();
        // The name is read again after a restart, so it cannot come from the old panel.
        Quit();
        Start();
        OpenAccount();
        Assert.Equal(Name, Panel.playerNameInput.Value);
    }

    /// <summary>
    /// The caret stands between Moth and the space. A typed space merges with the one already there
    /// and the caret moves past it, while a forbidden character leaves the caret in place; the x
    /// that follows shows where it is.
    /// </summary>
    [Theory]
    [InlineData(" ", "Moth xMinder")]
    [InlineData("!", "Mothx Minder")]
    [InlineData("es ! ", "Mothes xMinder")]
    public void Whatever_a_name_cannot_have_leaves_the_caret_where_the_player_types(string typed, string expected)
    {
        Click(Panel.playerNameInput);
        Host.Type(Name);
        Panel.playerNameInput.CaretIndex = "Moth".Length;

        Host.Type(typed);
        Host.Type("x");

        Assert.Equal(expected, Panel.playerNameInput.Value);
    }

    [Fact]
    public void A_name_whose_replies_are_all_lost_is_there_after_the_restart_that_the_game_offers()
    {
        var line = LoseReplies();
        Quit();
        Start();
        OpenAccount();
        // Muted only once the account screen is open, so that starting the game still gets its
        // replies.
        line.Mute = "set_player_name";

        Click(Panel.playerNameInput);
        Fill(Name);
        Host.RunUntil(() => Panels.IsPanelOpen<ErrorPanel>(), withinSeconds: 90, step: 0.25);
        AwaitRestart(() => Click(Await<ErrorPanel>().ExitButton));
        TakeErrors();

        // The name did take effect although no reply said so, and the restart brings it in.
        Assert.Equal(Name, Character.GetFirst()!.playerName);
    }

    [Fact]
    public void Deleting_everything_takes_the_exact_word_and_leaves_no_trace()
    {
        // Read before the deletion, to compare the new player with the old one and to try the old
        // token afterwards.
        var (owner, token) = (PlayerId, Platform.AccessToken!.RefreshToken);
        BecomeKnown();
        Press(Panel.settingsToDeleteButton);
        Look("account-delete");
        Press(Panel.deleteAllButton);
        // The word must match in case too: small letters bring up the error text and delete
        // nothing.
        Fill("delete");
        Assert.True(Panel.deleteErrorText.Owner.ActiveSelf);
        Look("account-delete-confirm");

        Fill("DELETE");
        Await<ConfirmationPopupPanel>();
        // The popup is left open for a long time, and Escape must still lead to the restart.
        Host.Run(seconds: 400, step: 1);
        AwaitRestart(() => Host.Tap(Key.Escape));
        Assert.NotEqual(owner, PlayerId);
        Assert.False(HasGenerator);
        AssertForgotten();

        // A login with the deleted player's token must fail, and must not put that token back in
        // the device's storage.
        var refresh = Platform.Auth.LoginRefreshToken(token);
        Host.RunUntil(() => refresh.IsCompleted);
        Assert.NotEqual(token, Assert.Single(new AccessTokenStorage().RetrieveDeviceRefreshTokens()).refresh_token);
        Assert.Contains("InvalidRefreshTokenError", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void Deleting_personal_information_keeps_the_climb_and_a_failure_keeps_everything()
    {
        var owner = PlayerId;
        BecomeKnown();
        Host.Run(seconds: 15);
        Press(Panel.settingsToDeleteButton);
        Press(Panel.deletePersonalButton);
        // Stopped just before the word is entered, so that it is the deletion itself that fails.
        StopBackend();
        Fill("DELETE");
        DismissError();
        // A lock left behind by the failure would keep the player from trying again.
        Assert.False(Panels.IsAnyUILocked);

        StartBackend();
        // Fill types into whatever has the focus, so the field is clicked again after the error
        // panel.
        Click(Panel.confirmDeleteInput);
        Fill("DELETE");
        AwaitRestart(() => Answer("your climb goes on"));
        // The player and the generator stay, and just the credentials are gone.
        Assert.Equal((owner, true, false), (PlayerId, HasGenerator, Platform.User.HasAnyCredentials()));
        AssertForgotten();
    }

    /// <summary>
    /// The same times must hold at 4 and at 120 frames per second, so the scrolling has to go by
    /// elapsed time and not by frames.
    /// </summary>
    [Theory]
    [InlineData(4)]
    [InlineData(60)]
    [InlineData(120)]
    public void The_credits_wait_then_scroll_to_their_end_and_lead_back(int framesPerSecond)
    {
        var step = 1.0 / framesPerSecond;
        Click(Panel.creditsButton);
        var credits = Await<CreditPanel>();
        var view = credits.creditScroller.scrollRect;
        Host.Run(seconds: 2, step);
        // A position of 1 is the top and 0 the end. After 2 seconds nothing has moved, after 34
        // half is done, and after 67 it has stopped.
        Assert.Equal(1, view.VerticalNormalizedPosition, 0.0001);
        Look("credits");

        Host.Run(seconds: 32, step);
        Assert.Equal(0.5, view.VerticalNormalizedPosition, 0.02);
        Look("credits-middle");
        Host.Run(seconds: 33, step);
        Assert.False(credits.creditScroller.canMove);
        Assert.Equal(0, view.VerticalNormalizedPosition, 0.001);
        Look("credits-end");

        Host.Tap(Key.Escape);
        Await<AccountSettingsPanel>();
    }

    private void SaveName()
    {
        Click(Panel.playerNameInput);
        Fill(Name);
        // Waits until the game itself has taken over the name, since callers may quit right
        // afterwards.
        Host.RunUntil(() => Character.GetFirst()!.playerName == Name);
    }

    /// <summary>Leaves a name, an address and a letter on the server, and in the copy that it makes when it starts.</summary>
    private void BecomeKnown()
    {
        SaveName();
        CreateAccount();
        var letter = Platform.Auth.IssuePasswordUpdate(Email);
        Host.RunUntil(() => letter.IsCompleted);
        // Proves that the address does reach the server's files; otherwise the later search for it
        // could succeed without anything having been deleted.
        Assert.Contains(Email, File.ReadAllText(LetterFile));
        Quit();
        StopBackend();
        StartBackend();
        Start();
        // Callers go on to press buttons of this panel, so the restarted game must be back on it.
        OpenAccount();
    }

    private void AssertForgotten() => Assert.All(Directory.GetFiles(ServerFolder, "*", SearchOption.AllDirectories), path =>
    {
        // The backend may still have these files open, hence the shared access. Latin1 gives each
        // byte a character, so binary files can be searched as well.
        using var file = new StreamReader(File.Open(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite), Encoding.Latin1);
        Assert.DoesNotMatch($"{Email}|{Name}", file.ReadToEnd());
    });
}
