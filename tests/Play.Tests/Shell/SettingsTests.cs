using Engine;
using Engine.Widgets;
using Game.Ads;
using Game.Audio;
using Game.Framework;
using Game.IdleScreen;
using Game.Shell;
using Game.Ui;

namespace Play.Tests.Shell;

public sealed class SettingsTests : PlayedGame
{
    private static float? MusicLevel =>
        ServiceManager.Resolve<AudioManager>().audioGroupManager.masterMixer!.GetLevel("MusicVolume");

    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(0, 0.5, -6.02)]
    [InlineData(-5, 0.1, -25)]
    [InlineData(0, 0.003, -80)]
    [InlineData(-5, 0, -80)]
    public void A_slider_is_a_share_of_the_authored_level(float authored, float position, float level) => Assert.Equal(
        level, VarrowAudioSettings.LinearToDecibels(position, new MixerVolumeParameter { startValue = authored }), 0.01);

    [Fact]
    public void A_volume_is_heard_at_once_and_kept()
    {
        Start();
        var settings = OpenSettings();
        Click(settings.musicVolumeSlider);
        Host.Run(seconds: 1);
        Look("settings");
        Assert.Equal(-10, MusicLevel!.Value, tolerance: 0.2);

        Host.Tap(Engine.Hosting.Key.Escape);
        Click(Await<GameSettingsMenu>().closeButton!);
        Host.RunUntil(() => IdlePanel.IsTopmostAndInteractable);

        Quit();
        Start();
        Assert.Equal(-10, MusicLevel!.Value, tolerance: 0.2);
        settings = OpenSettings();
        Assert.Equal(["Settings", "Sounds", "100", "Music", "50"], Read(settings)[..5]);

        settings.soundFxVolumeSlider.Value = 0;
        Assert.True(GameAds.IsMuted);
    }

    [Fact]
    public void The_menu_leads_to_the_settings()
    {
        Start();
        Panels.GotoPanel<GameSettingsMenu>();
        var menu = Await<GameSettingsMenu>();
        Assert.Equal(["Sound and language", "Account"], Read(menu)[..2]);
        Look("settings-menu");

        Click(menu.settingsButton);
        Assert.Contains(GameSettingsMenu.Version, Read(Await<GameSettingsPanel>()));
    }

    [Fact]
    public void Another_language_changes_every_text_loses_nothing_and_lasts()
    {
        Start();
        var (before, title) = (Simulation, Simulation.ServerContent.StageArchetype!.title);
        var settings = OpenSettings();
        before.CurrentStage!.generators[0].Buy();
        Click(settings.Owner.GetInChildren<Dropdown>()!);
        Host.Run(seconds: 0.3);
        Look("languages");
        Click("Deutsch");
        Host.RunUntil(() => !before.IsAlive());
        AwaitStart();
        Assert.True(Simulation.ServerContent.Generators[0].isUnlocked);
        Assert.NotEqual(title, Simulation.ServerContent.StageArchetype!.title);

        Quit();
        Start();
        Assert.Contains(Simulation.ServerContent.StageArchetype!.title, Read(Await<MainHUDPanel>()));
        Assert.NotEqual(title, Simulation.ServerContent.StageArchetype!.title);
        Assert.Contains("Deutsch", Read(OpenSettings()));
        Look("settings-de");
    }

    [Fact]
    public void A_language_that_gets_no_answer_is_given_up_with_one_message()
    {
        var line = LoseReplies();
        Start();
        line.Mute = "";
        Simulation.CurrentStage!.generators[0].Buy();
        LanguageManager.SetLanguage("de");
        Host.RunUntil(() => Panels.IsPanelOpen<ErrorPanel>(), withinSeconds: 90, step: 0.25);
        Host.Run(seconds: 1, step: 0.25);

        Host.Tap(Engine.Hosting.Key.Enter);
        Host.Run(seconds: 1, step: 0.25);
        Assert.False(Panels.IsPanelOpen<ErrorPanel>());
        TakeErrors();
    }

    private GameSettingsPanel OpenSettings()
    {
        Click(Await<MainHUDPanel>().gamesettingsButton);
        Click(Await<GameSettingsMenu>().settingsButton);
        return Await<GameSettingsPanel>();
    }
}
