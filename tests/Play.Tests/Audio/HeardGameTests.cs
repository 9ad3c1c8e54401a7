using Engine;
using Engine.Hosting;
using Engine.Sound;
using Game.Audio;
using Game.Bundles;
using Game.Collection;
using Game.Framework;
using Game.IdleScreen;
using Game.Live;
using Game.Ui;

namespace Play.Tests.Audio;

/// <summary>What comes out of the speakers while the game is played.</summary>
public sealed class HeardGameTests : PlayedGame
{
    private static AudioManager Audio => ServiceManager.Resolve<AudioManager>();

    [Fact]
    public void A_minute_of_eager_play_leaves_room_under_the_limiter_and_has_one_music_at_a_time()
    {
        Session.Boot();
        var title = Runtime.Assets.Load<SoundFX>("sounds/music_title");
        Host.RunUntil(() => title.isPlaying);
        AcceptTermsUntil(() => ServiceManager.Resolve<AudioManager>().dynamicMusic.currentSong is not null);
        Assert.False(title.isPlaying);
        AwaitStart();

        Assert.InRange(LoudestIn(seconds: 60), 0.1f, 0.9f);
        Assert.True(Audio.dynamicMusic.currentSong!.IsPlaying);
        Assert.DoesNotContain(Audio.PlayedSounds, sound => sound.Name.Contains("music_") && sound.isPlaying);
    }

    [Theory]
    [InlineData(false, -9)]
    [InlineData(true, 0)]
    public void What_goes_on_and_on_stays_under_the_songs(bool isClicking, float mostDecibels)
    {
        const float Songs = -28;
        Start();
        Audio.audioGroupManager.SetMixerParamaterVolume(Audio.audioGroupManager.FindParameter("MusicVolume"), -80);
        Click(Row.purchaseButton);
        Host.Run(5);

        var heard = new List<Vector2>();
        for (var click = 0; click < 60; click++)
        {
            if (isClicking)
                Host.Press(Row.purchaseUnitButton.Transform.WorldRect.Center);
            heard.AddRange(Host.Listen(0.05));
            Host.Release();
            heard.AddRange(Host.Listen(0.1));
        }

        Assert.InRange(LevelOf(heard) - Songs, -15, mostDecibels);
    }

    [Fact]
    public void The_jukebox_is_silent_for_as_long_as_an_introduction_has_its_own_music()
    {
        Start();
        var own = Runtime.Assets.Load<SoundFX>("sounds/music_intro");
        var songs = Runtime.Assets.Load<MixerVolumeParameter>("audio/levels/songs").exposedParameter;
        Panels.EnsurePanel<OperationIntroPanel>(panel =>
        {
            panel.OnStandaloneRun();
            panel.Open();
        });
        var intro = Await<OperationIntroPanel>();
        Host.Run(1);
        Assert.Equal((true, -80), (own.isPlaying, Audio.audioGroupManager.masterMixer!.GetLevel(songs)));

        Host.Tap(Key.Escape);
        Host.RunUntil(() => intro.IsClosed);
        Host.Run(1);
        Assert.Equal((false, 0), (own.isPlaying, Audio.audioGroupManager.masterMixer.GetLevel(songs)));
    }

    [Fact]
    public void The_guilds_music_plays_on_from_tab_to_tab_and_beside_a_member()
    {
        Start(new("glasshouse"));
        Host.Run(1);
        Cover?.Close();
        Action[] steps =
        [
            () => Click(Display.collectionToggle),
            () => Click(Display.generatorUpgradesToggle),
            () => Click(Display.collectionToggle),
            () => Click(Await<AgentsListPanel>().peopleList.GetCell(0)!.Get<AgentListItem>()!),
            () => Host.Tap(Key.Escape),
        ];

        SoundSource? music = null;
        foreach (var step in steps)
        {
            step();
            Host.Run(2);
            var guilds = Audio.audioSourceManager.PlayingSources.Where(source => source.Clip!.Name == "sounds/clips/music_guild");
            Assert.Same(music ??= guilds.First(), Assert.Single(guilds));
        }
        Assert.Equal((10, 1), (Math.Round(music!.Position), music.Volume));
        Assert.True(Panels.IsPanelOpen<AgentsListPanel>());
    }

    [Theory]
    [InlineData("plot_dusk_02_start")]
    [InlineData("plot_dusk_02_end")]
    public void In_a_scene_the_songs_are_heard_over_the_place(string scene)
    {
        Start(new("glasshouse"));
        PlotPointService.Current.PlayPlotPoint(new AssetBundleReference(scene), null);
        Await<PlotPointPanel>();
        Host.Run(10);

        Assert.InRange(LevelWithout("FXVolume") - LevelWithout("MusicVolume"), 4, 12);

        float LevelWithout(string group)
        {
            var (mixer, before) = (Runtime.Sound.Mixer!, Runtime.Sound.Mixer!.GetLevel(group)!.Value);
            mixer.SetLevel(group, Decibels.Silence);
            var level = LevelOf(Host.Listen(5)[SoundSystem.SampleRate..]);
            mixer.SetLevel(group, before);
            return level;
        }
    }

    [Fact]
    public void With_both_levels_at_the_bottom_nothing_is_heard_from_the_title_on()
    {
        Start();
        foreach (var level in new[] { "MusicVolume", "FXVolume" })
            Audio.audioGroupManager.SetMixerParamaterVolume(Audio.audioGroupManager.FindParameter(level), -80);
        Quit();

        Session.Boot();
        Assert.InRange(PeakOf(Host.Listen(2)), 0, 0.001f);
        AwaitStart();
        Assert.InRange(LoudestIn(seconds: 5), 0, 0.001f);
    }

    [Fact]
    public void A_restart_under_a_dialog_takes_its_blend_back_only_once()
    {
        Start();
        ConfirmationPopupPanel.Build().Open();
        Await<ConfirmationPopupPanel>();

        Restart();
        Assert.All(Audio.audioGroupManager.audioMasterConfig.mixerGroups,
            group => Assert.Equal(group.volumeControl.startValue, group.volumeControl.targetValue));
    }

    private static float LevelOf(IEnumerable<Vector2> heard) =>
        Decibels.FromGain(MathF.Sqrt(heard.Average(sample => sample.LengthSquared() / 2)));

    private static float PeakOf(Vector2[] heard) => heard.Max(sample => Math.Max(Math.Abs(sample.X), Math.Abs(sample.Y)));

    private float LoudestIn(int seconds)
    {
        var peak = 0f;
        for (var turn = 0; turn < seconds * 4; turn++)
        {
            if (Panels.ActivePanels[^1] is { ExclusiveToLayer: true, layer: > 1 })
                Host.Tap(Key.Escape);
            else
                Click(turn % 2 == 0 ? Row.purchaseButton : Row.collectionWidget);
            peak = Math.Max(peak, PeakOf(Host.Listen(0.25)));
        }
        return peak;
    }
}
