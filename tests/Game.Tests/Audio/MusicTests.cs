using Engine;
using Engine.Sound;
using Game.Audio;
using Game.Bundles;

namespace Game.Tests.Audio;

public sealed class MusicTests : AudioTest
{
    private DynamicMusic Player => Audio.dynamicMusic;

    [Fact]
    public void The_jukebox_plays_song_after_song_wanders_by_single_steps_and_keeps_one_in_memory()
    {
        LoadMixer();
        Player.useSongsJukebox = true;
        var heard = new List<(Song Song, int Level, float Position)>();
        while (Time.SinceStart < 1000)
        {
            Host.Step(0.25);
            if (Player.currentSong is { IsPlaying: true } song)
                heard.Add((song, Array.FindIndex(song.mixes, mix => mix.name == song.CurrentMixName), Sources[0].Position));
        }

        var followers = heard.Where(now => now.Song != heard[0].Song).Select(now => now.Song.Name).Distinct().ToList();
        Assert.InRange(followers.Count, 2, Player.songs.Length - 1);
        Assert.DoesNotContain($"{Player.songs[^1].bundle}/{Player.songs[^1].asset}", followers);
        Assert.Equal([0, 1, 2, 3], heard.Select(now => now.Level).Distinct().Order());
        var withinASong = heard.Zip(heard.Skip(1)).Where(pair => pair.First.Position > 0 && pair.Second.Position > 0);
        Assert.Equal([-1, 0, 1], withinASong.Select(pair => pair.Second.Level - pair.First.Level).Distinct().Order());
        Assert.Single(Player.songs, song => Runtime.Assets.IsMounted(song.bundle!));
    }

    [Fact]
    public void No_song_comes_twice_running_be_it_after_its_end_a_pause_or_a_start_of_the_program()
    {
        LoadMixer();
        var (playlist, played) = (Player.songs, new List<string>());
        while (played.Count < 24)
        {
            Player.useSongsJukebox = true;
            Host.RunUntil(() => Player.currentSong is { IsPlaying: true }, step: 0.25);
            var song = Player.currentSong!;
            played.Add(song.Name);
            if (played.Count % 3 == 0)
            {
                Host.RunUntil(() => !song.IsPlaying, withinSeconds: 200, step: 0.25);
            }
            else if (played.Count % 3 == 1)
            {
                Player.StopSong(0, resumeJukebox: false);
                Host.Run(1);
            }
            else
            {
                Player.Reset();
                Audio.dynamicMusic = new DynamicMusic { songs = playlist, dynamicGroup = Player.dynamicGroup };
            }
        }

        Assert.All(played.Zip(played.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
    }

    [Fact]
    public void A_song_that_was_asked_for_fades_out_for_the_next_and_that_for_silence()
    {
        LoadMixer();
        Player.useDynamicMix = false;
        Audio.LoadAndPlaySong(new AssetBundleReference("harbour", "song_harbour"), 0);
        Host.Run(2);
        Assert.Single(Sources.Select(stem => stem.Position).Distinct());

        Audio.LoadAndPlaySong(new AssetBundleReference("gloaming", "song_gloaming"), 2, setJukebox: true);
        Host.Run(1);
        Assert.All(Sources, stem => Assert.InRange(stem.Volume, 0.1, 0.9));
        Host.Run(1.5);
        Assert.Equal(4, Sources.Count(stem => stem.Clip!.Name.StartsWith("song_gloaming") && stem.Volume == 1));

        Player.StopSong("harbour", 0, resumeJukebox: true);
        Host.Run(1);
        Assert.Equal(4, Sources.Count);

        // The next wander is due in the middle of this fade.
        Player.useDynamicMix = true;
        Player.StopSong("gloaming", 12, resumeJukebox: false);
        Host.Run(13, step: 0.1);
        Assert.Equal((null, 0), (Player.currentSong, Sources.Count));
    }

    [Theory]
    [InlineData(4)]
    [InlineData(12)]
    [InlineData(240)]
    public void A_song_fades_equally_fast_at_every_frame_rate(int framesPerSecond)
    {
        LoadMixer();
        var song = new Song { melody = Clip("music_title") };
        Player.PlaySong(song, 0);
        Host.Run(1, step: 0.25);

        Player.StopSong(4, resumeJukebox: false);
        Host.Run(2, step: 1.0 / framesPerSecond);

        Assert.Equal(0.21, Sources[0].Volume, 0.02);
    }

    [Fact]
    public void A_song_that_runs_out_in_its_fade_still_makes_way_and_without_the_jukebox_the_next_repeats()
    {
        LoadMixer();
        var (brief, next) = (ShortSong(), ShortSong());
        Player.PlaySong(brief, 0);
        Player.PlaySong(next, 30);
        Host.Run(20, step: 0.1);
        Host.RunFrames(2);

        Assert.Equal((next, true, false), (Player.currentSong, next.IsPlaying, brief.IsPlaying));
    }

    [Fact]
    public void A_song_that_cannot_be_loaded_is_not_asked_for_in_every_frame()
    {
        LoadMixer();
        (Player.songs, Player.useSongsJukebox) = ([new AssetBundleReference("nothing", "song_harbour")], true);
        Host.Run(10);

        Assert.Single(TakeErrors());
    }

    [Fact]
    public void The_loading_music_keeps_to_the_players_level_and_ends_with_its_transition()
    {
        Runtime.Preferences.SetFloat("MusicVolume_v", -20);
        Groups.SetupGroups();
        var music = Spawn<LoadingMusic>();
        (music.introLoop, music.transition) = (Clip("music_title"), Clip("ambience_workshop"));
        Assert.Equal(0.75f, music.userValue);

        Host.Run(3);
        var intro = music.Owner.Get<SoundSource>()!;
        Assert.Equal(0.1, intro.Volume, tolerance: 0.001);

        music.DoTransition();
        Host.Run(11.5, step: 0.1);
        Assert.Equal((false, true), (intro.IsPlaying, music.Enabled));
        Host.Run(5, step: 0.1);
        Assert.False(music.Enabled);
    }

    [Fact]
    public void A_streamed_loop_comes_round_to_the_very_samples_that_it_began_with()
    {
        var source = Load<SoundFX>("sounds/music_last_wave").PlayOnce()!;
        var round = (int)(source.Clip!.FrameCount * SoundSystem.SampleRate / source.Clip.SampleRate);
        var heard = Host.Listen(source.Clip.Length + 1);

        var differences = Enumerable.Range(1000, 20_000).Select(frame => Vector2.Distance(heard[frame], heard[round + frame]));
        Assert.InRange(differences.Max(), 0, 1e-4);
    }

    private static SoundClip Clip(string name) => Load<SoundClip>("sounds/clips/" + name);

    private static Song ShortSong() => new() { melody = Clip("reward_1") };
}
