using Engine;
using Engine.Hosting;
using Game.Account;
using Game.Framework;
using Game.Online.Platform;
using Game.Shell;
using Game.Ui;

namespace Play.Tests.Account;

/// <summary>A player on the account screen, whose purchase of the first generator the server has not heard of yet.</summary>
public abstract class AccountGame : PlayedGame
{
    protected const string Email = "wick@example.org", Password = "moth to a flame";

    protected AccountGame()
    {
        Start();
        OpenAccount();
        Simulation.CurrentStage!.generators[0].Buy();
    }

    protected static PlatformService Platform => ServiceManager.Resolve<PlatformService>();

    protected static AccountSettingsPanel Panel => Panels.FindPanelIfExists<AccountSettingsPanel>()!;

    protected static bool HasGenerator => Simulation.ServerContent.Generators[0].Units > 0;

    protected string LetterFile => Path.Combine(ServerFolder, "letters.txt");

    protected void OpenAccount()
    {
        Click(Await<MainHUDPanel>().gamesettingsButton);
        Click(Await<GameSettingsMenu>().accountButton);
        Await<AccountSettingsPanel>();
    }

    protected void Press(Component button)
    {
        Click(button);
        Host.Step();
    }

    /// <summary>Types into the focused field and those after it, with Tab between them and Enter at the end.</summary>
    protected void Fill(params string[] values)
    {
        foreach (var (index, value) in values.Index())
        {
            Host.Tap(Key.A, KeyModifiers.Control);
            Host.Type(value);
            Host.Tap(index == values.Length - 1 ? Key.Enter : Key.Tab);
        }
        Host.Step();
    }

    /// <summary>Waits for a popup that says <paramref name="words"/> somewhere, and presses one of its two buttons.</summary>
    protected void Answer(string words, bool confirm = true)
    {
        var popup = Await<ConfirmationPopupPanel>();
        Assert.Contains(words, string.Join(' ', Read(popup)));
        Look($"account-{popup.titleTxt.Value}");
        Click(confirm ? popup.normalConfirm.confirmBtn : popup.normalConfirm.cancelBtn);
        Host.Run(seconds: 0.2);
    }

    protected void DismissError()
    {
        Await<ErrorPanel>();
        Host.Tap(Key.Escape);
        Host.Run(seconds: 0.3);
        TakeErrors();
    }

    protected void CreateAccount()
    {
        Press(Panel.settingsToCreateButton);
        Fill(Email, Password, Password);
        Answer("now belongs to your account");
    }

    /// <summary>Makes this a computer that has never seen the account, as a second user folder is.</summary>
    protected void BecomeAnotherGuest()
    {
        Simulation.HandleQuit();
        Platform.ClearToken();
        Quit();
        Start();
        Assert.False(HasGenerator);
        OpenAccount();
    }
}
