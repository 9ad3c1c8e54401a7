using Engine;
using Game.Audio;
using Game.Framework;
using Game.Ui;

namespace Game.Tests.Shell;

/// <summary>
/// What stands in front of the game, in the shipped scenes. The backend is away, so the start-up stops at its dialog.
/// </summary>
public sealed class CurtainAndErrorTests : BackendGame
{
    public CurtainAndErrorTests()
    {
        StopBackend();
        Session.Boot();
        AwaitError();
    }

    private static SceneFader Fader => ServiceManager.Resolve<SceneFader>();

    [Fact]
    public void An_error_of_the_start_up_is_answered_in_front_of_the_title_screen()
    {
        var error = ErrorPanel.instance;
        Host.Click(error.ExitButton.Owner);
        Assert.False(error.IsOpen);
    }

    [Fact]
    public void A_restart_settles_the_errors_that_it_has_interrupted()
    {
        var error = ErrorPanel.instance;
        error.OnError("Out of step", "", ServiceManager.OnTeardown, null);
        error.ExitButton.Clicked.Raise();

        Assert.False(error.IsOpen);
        AwaitError();
    }

    [Fact]
    public void The_curtain_closes_and_opens_each_in_its_own_time_and_reports_once()
    {
        var reports = 0;
        Fader.FadeInOut(0.2f, delay: 0.5f, 1, Color.White, a: () => reports++);
        Host.Run(0.4);
        Assert.Equal((true, 1), (Fader.sceneFaderCanvas!.Enabled, Fader.sfCanvasGroup!.Alpha));
        Host.Run(0.6);
        Assert.InRange(Fader.sfCanvasGroup.Alpha, 0.3, 0.7);
        Host.Run(0.7);
        Assert.Equal((false, 1), (Fader.sceneFaderCanvas.Enabled, reports));
    }

    [Fact]
    public void A_curtain_that_is_opened_while_it_closes_is_not_shut_for_good()
    {
        Fader.FadeOut(1, Color.Black);
        Fader.FadeIn(0.3f, Color.Black);
        Host.Run(1.5);

        Assert.False(Fader.sceneFaderCanvas!.Enabled);
    }

    [Fact]
    public void After_a_flash_the_curtain_takes_no_clicks_until_it_closes_again()
    {
        Finish(Fader.FadeImageRoutine(showLoadingImage: false, 0.1f, Color.White));
        Assert.Equal((0, false), (Fader.sfCanvasGroup!.Alpha, Fader.sfCanvasGroup.BlocksPointer));

        Fader.FadeOut(1, Color.Black);
        Assert.True(Fader.sfCanvasGroup.BlocksPointer);
    }

    [Fact]
    public void An_error_is_heard()
    {
        ErrorPanel.instance.Close();
        Host.Run(2);
        ErrorPanel.instance.OnError("Again", "", null, null);
        Assert.True(Runtime.Assets.Load<SoundFX>("sounds/error").isPlaying);
    }

    [Fact]
    public void A_restart_opens_the_curtain_and_doubles_nothing()
    {
        var (fader, error) = (Fader, ErrorPanel.instance);
        fader.FadeOutInstant(Color.Black);
        ServiceManager.OnTeardown();
        AwaitError();

        Assert.False(fader.sceneFaderCanvas!.Enabled);
        Assert.Same(fader, Assert.Single(Runtime.Scenes.FindAll<SceneFader>()));
        Assert.NotSame(error, Assert.Single(Runtime.Scenes.FindAll<ErrorPanel>()));
    }

    public override void Dispose()
    {
        // The requests that found nobody.
        TakeErrors();
        StartBackend();
        base.Dispose();
    }

    private void AwaitError() => Host.RunUntil(
        () => ServiceManager.Exists<UIMgr>()
            && UIMgr.Current.FindPanelIfExists<ErrorPanel>() is { canvasGroup.Interactable: true },
        withinSeconds: 300, step: 0.1);
}
