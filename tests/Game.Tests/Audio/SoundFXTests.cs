/*
 * Plays SoundFX assets in the test host and checks the sources, clips and audio that result.
 * PlayOnce returns the source, or null when the play is refused or there is no clip. Game time
 * moves on through Host calls such as Run and Listen, so plays without one between them fall in
 * the same moment. The music tests depend on this to place a Stop and a new play within or beyond
 * a fade.
 */
using Engine;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Tweening;
using Game.Audio;

namespace Game.Tests.Audio;

public sealed class SoundFXTests : AudioTest
{
    [Fact]
    public void No_clip_comes_twice_in_a_row()
    {
        var sound = Sound("cash_1", "cash_2", "cash_3");
        // The list is needed because clips is read more than once, and a lazy query would play
        // forty more sounds each time.
        var clips = Enumerable.Range(0, 40).Select(_ => sound.PlayOnce()!.Clip).ToList();

        Assert.Equal(3, clips.Distinct().Count());
        Assert.All(clips.Zip(clips.Skip(1)), pair => Assert.NotSame(pair.First, pair.Second));
    }

    [Fact]
    public void The_limits_refuse_a_play_and_a_refusal_does_not_count_as_one()
    {
        var (spaced, single) = (Sound("tab_1"), Sound("bar_fill"));
        (spaced.minInterval, single.maxConcurrentSounds, single.loop) = (0.5f, 1, true);
        Assert.Equal("xx", Play());
        Host.Run(0.3);
        Assert.Equal("--", Play());
        Host.Run(0.3);
        // The last accepted play of spaced is now 0.6 s old, past its limit of 0.5 s. Had the
        // refusal at 0.3 s counted, only 0.3 s would have gone by. The loop keeps the one place of
        // single occupied until Stop.
        Assert.Equal("x-", Play());
        single.Stop();
        Assert.Equal("-x", Play());

        string Play() => string.Concat(new[] { spaced, single }.Select(sound => sound.PlayOnce() is null ? '-' : 'x'));
    }

    /// <summary>
    /// A delay of 0 leaves the authored 0.2 to 0.4 s in force, while 0.1 replaces it. The upper
    /// bounds leave 0.05 s to spare.
    /// </summary>
    [Theory]
    [InlineData(0, 0.2, 0.45)]
    [InlineData(0.1f, 0.1, 0.15)]
    public void A_given_delay_takes_the_place_of_the_authored_range(float delay, double earliest, double latest)
    {
        var sound = Sound("reward_1");
        (sound.delayMin, sound.delayMax) = (0.2f, 0.4f);
        var source = sound.PlayOnce(delay: delay)!;
        Host.RunUntil(() => source.Position > 0);

        Assert.InRange(Time.SinceStart, earliest, latest);
    }

    [Fact]
    public void Background_music_goes_on_where_it_was_stopped_until_it_is_told_to_forget()
    {
        var music = Load<SoundFX>("sounds/music_shop");
        music.PlayOnce();
        Host.Run(42.5, step: 0.25);
        music.Stop();
        // This rest must not count: the music resumes near 42.5, not 44.5.
        Host.Run(2);
        Assert.Equal(42.5, music.PlayOnce()!.Position, tolerance: 0.3);

        music.Stop();
        Finish(music.ResetLastPlayedMusic());
        Assert.Equal(0, music.PlayOnce()!.Position);
    }

    [Fact]
    public void Background_music_that_is_played_again_before_it_has_faded_away_plays_on()
    {
        LoadMixer();
        var music = Load<SoundFX>("sounds/music_guild");
        music.PlayOnce();
        var uninterrupted = Host.Listen(2);
        music.Stop();
        Finish(music.ResetLastPlayedMusic());
        Host.Run(1);

        var source = music.PlayOnce()!;
        var heard = Host.Listen(1).ToList();
        music.Stop();
        music.PlayOnce();
        heard.AddRange(Host.Listen(1));
        // A Stop followed at once by PlayOnce must leave no trace: the second before it and the
        // second after it equal the first two seconds of the music.
        Assert.Equal(uninterrupted, heard);

        music.Stop();
        Host.Run(0.4);
        Assert.Same(source, music.PlayOnce());
        // The music ran on during the fade, so 2 s heard and 0.4 s after Stop make 2.4, and the
        // volume is back at 1.
        Assert.Equal((2.4, 1), (Math.Round(source.Position, 1), source.Volume));
    }

    [Fact]
    public void Background_music_also_fades_away_while_a_tutorial_has_paused_the_game()
    {
        var music = Load<SoundFX>("sounds/music_guild");
        var source = music.PlayOnce()!;
        // The fade has to finish although scaled time stands still.
        Time.Scale = 0;
        music.Stop();
        Host.Run(1);

        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void A_source_serves_the_next_sound_free_of_all_that_the_last_did_to_it()
    {
        var (first, second, parent) = (Sound("button_up_1"), Sound("reward_1"), new SceneObject("Actor"));
        var source = first.PlayAttached(parent.Transform)!;
        Tween.Between(1f, 0, 3, volume => source.Volume = volume).For(source);
        Host.Run(0.5);
        parent.DestroyNow();

        Assert.Same(source, second.PlayOnce());
        // The source now belongs to second, so stopping first must not silence it. The tween, with
        // 2.5 of its 3 s to go, must no longer lower the volume.
        first.Stop();
        Host.Run(0.5);
        Assert.Equal((false, true, 1), (first.isPlaying, second.isPlaying, source.Volume));
    }

    [Fact]
    public void A_source_that_is_destroyed_with_its_parent_is_forgotten()
    {
        var (sound, parent) = (Sound("reward_1"), new SceneObject("Actor"));
        sound.PlayAttached(parent.Transform);
        parent.DestroyNow();
        Host.Step();

        Assert.Equal((0, false), (Sources.Count, sound.isPlaying));
    }

    [Fact]
    public void Missing_clips_are_reported()
    {
        var sound = Sound();
        Assert.Null(sound.PlayOnce());
        sound.clips.Add(null);
        Assert.Null(sound.PlayOnce());
        Assert.Equal(["No clips in soundFX!", "Audio Clip is null"], TakeErrors());
    }

    [Theory]
    [InlineData("blank-button", "button_down button_up")]
    [InlineData("toggle", "toggle_on")]
    [InlineData("radio", "tab")]
    [InlineData("slider", "slider")]
    public void The_widgets_of_the_kit_are_heard(string widget, string sounds)
    {
        var instance = Load<Template>("kit/" + widget).Instantiate(Spawn<Canvas>().Owner);
        Host.Step();
        Host.Click(instance);

        // This relies on Load giving the same asset that the widget plays. Listening afterwards
        // shows that something is audible, which isPlaying alone does not.
        Assert.All(sounds.Split(' '), sound => Assert.True(Load<SoundFX>("sounds/" + sound).isPlaying, sound));
        Assert.Contains(Host.Listen(0.1), frame => frame.X > 0.01);
    }
}
