/*
 * Tests sound by listening to the samples that the host would play. Source builds an object with a
 * sound source, Listen renders a stretch of time, and AssertLevel compares its loudness on both
 * channels. Many tests drop the beginning of what they heard, where volumes may still be gliding.
 * Others look at single samples, for exact starts, clicks and streaming, or run the host with no
 * output at all.
 */
using Engine.Assets;
using Engine.Hosting;
using Engine.Sound;

namespace Engine.Tests.Sound;

/// <summary>
/// "tone" is half a second of 440 Hz at half of full scale, mono; "sweep" twelve seconds of two sweeps, stereo at 8 kHz.
/// </summary>
public sealed class SoundTests : EngineTest
{
    private const int Rate = SoundSystem.SampleRate;

    // The steepest that the tone is by itself, with some room for the codec.
    private const float SmoothStep = 0.5f * MathF.Tau * 440 / Rate * 1.25f;

    private static readonly string Clips = Path.Combine(AppContext.BaseDirectory, "Sound", "Clips");

    /// <summary>
    /// Makes the recordings available as "clips/tone" and "clips/sweep" before any test builds a
    /// source.
    /// </summary>
    public SoundTests() => Runtime.Assets.Mount("clips", new FolderSource(Clips));

    [Theory]
    [InlineData("", 0.5, 0.5, 440)]
    [InlineData("volume='0.5' pitch='1.5'", 0.25, 0.25, 660)]
    [InlineData("pan='-1' pitch='0.5'", 0.5, 0, 220)]
    [InlineData("pan='0.75'", 0.25, 0.5, 440)]
    public void A_clip_is_heard_with_its_volume_pan_and_pitch(string settings, float left, float right, int hertz)
    {
        Source("tone", settings).Play();

        // Leaves out the first twentieth of a second, so 0.2 s remain and the number of waves is a
        // fifth of the frequency: 88 for 440 Hz.
        var heard = Host.Listen(0.25)[(Rate / 20)..];

        AssertLevel(new Vector2(left, right), heard);
        // Counts the rises through zero on the left, which is audible in all of the cases. One
        // wave more or less depends on where the stretch is cut.
        var waves = heard.Zip(heard[1..]).Count(pair => pair.First.X < 0 && pair.Second.X >= 0);
        Assert.InRange(waves, hertz / 5 - 1, hertz / 5 + 1);
    }

    [Theory]
    [InlineData(Rolloff.Logarithmic, 50, 0.5)]
    [InlineData(Rolloff.Logarithmic, 200, 0.25)]
    [InlineData(Rolloff.Linear, 400, 0.125)]
    [InlineData(Rolloff.Linear, 600, 0)]
    public void A_placed_sound_fades_with_its_distance_from_the_middle(Rolloff rolloff, float distance, float level)
    {
        // Up to 100 the tone keeps its 0.5. At 200 the logarithmic fall leaves 100 / 200 of it,
        // 0.25; at 400 the linear one leaves (500 - 400) / (500 - 100), a quarter, 0.125. Beyond
        // 500 the linear one is silent.
        var source = Source("tone", $"spatialBlend='1' minDistance='100' maxDistance='500' rolloff='{rolloff}'");
        source.Transform.WorldPosition = (Host.ScreenSize + new Vector2(0, distance)) / 2;
        source.Play();

        AssertLevel(new Vector2(level), Host.Listen(0.2));
    }

    [Fact]
    public void Groups_and_the_master_volume_multiply()
    {
        AddFile("mixer.xml", """
            <Mixer>
              <master name="Master" parameter="Master_Volume">
                <groups><item name="Music" parameter="Music_Volume" level="-6.02"/><item name="Effects"/></groups>
              </master>
            </Mixer>
            """);
        var mixer = Runtime.Assets.Load<Mixer>("test/mixer");
        // The long clip is needed, as the listening adds up to 0.8 s and the tone lasts half a
        // second.
        var source = Source("sweep");
        source.Group = mixer.FindGroup("Music");
        source.Play();
        // -6.02 dB is about one half, so 0.5 becomes 0.25.
        AssertLevel(new Vector2(0.25f), Host.Listen(0.3)[(Rate / 10)..]);

        Assert.True(mixer.SetLevel("Master_Volume", 6.02f));
        Runtime.Sound.MasterVolume = 0.2f;
        // +6.02 dB on the master undoes the group's halving, and 0.5 * 0.2 gives 0.1.
        AssertLevel(new Vector2(0.1f), Host.Listen(0.3)[(Rate / 10)..]);

        mixer.SetLevel("Music_Volume", -200);
        Assert.All(Host.Listen(0.2)[(Rate / 10)..], frame => Assert.Equal(Vector2.Zero, frame));
        // A level below the range is held at Silence. Unknown names give null when read and false
        // when set.
        Assert.Equal(Decibels.Silence, mixer.GetLevel("Music_Volume"));
        Assert.Equal((null, false), (mixer.GetLevel("Other"), mixer.SetLevel("Other", 0)));
    }

    [Fact]
    public void A_minimised_window_is_silent_until_it_is_restored()
    {
        var source = Source("sweep");
        // Keeps the source playing however long the window is away, so silence can only come from
        // minimising.
        source.Loop = true;
        source.Play();

        Host.Minimise();
        Assert.All(Host.Listen(0.2)[(Rate / 10)..], frame => Assert.Equal(Vector2.Zero, frame));
        Assert.False(Runtime.Sound.IsAudible);

        Host.Restore();
        AssertLevel(new Vector2(0.5f), Host.Listen(0.3)[(Rate / 10)..]);
    }

    [Fact]
    public void Scheduled_sources_start_on_their_very_sample()
    {
        // Moves the clock away from zero, so a start counted from zero instead of from now would
        // be noticed.
        Host.Run(0.3);
        var (left, right) = (Source("tone", "pan='-1'"), Source("tone", "pan='1'"));
        left.PlayAt(Runtime.Sound.Clock + 4321.0 / Rate);
        right.Play(delay: 4324.0 / Rate);
        // A source that waits for its start already counts as playing.
        Assert.True(left.IsPlaying);

        var heard = Host.Listen(0.2);

        Assert.Equal(4321, Array.FindIndex(heard, frame => frame != Vector2.Zero));
        // The right one starts three samples later, so each sample on the left has to return on
        // the right exactly three further on.
        Assert.All(heard.Zip(heard[3..]), pair => Assert.Equal(pair.First.X, pair.Second.Y));
    }

    [Theory]
    [InlineData("stop")]
    [InlineData("destroy")]
    [InlineData("mute")]
    [InlineData("seek")]
    public void Nothing_that_happens_to_a_source_clicks(string change)
    {
        var source = Source("tone");
        source.Play();
        // 0.1 s is 44 whole waves, and the extra quarter ends at a crest, where cutting the sound
        // off would make the worst click.
        var before = Host.Listen(0.1 + 0.25 / 440);
        Assert.True(before[^1].X > 0.45f);

        Action happen = change switch
        {
            "stop" => source.Stop,
            "destroy" => source.Owner.Destroy,
            "mute" => () => source.Volume = 0,
            _ => () => source.Position = 0.2f + 0.75f / 440,
        };
        happen();
        // The last sample from before is put in front, so that the seam itself is measured.
        Vector2[] heard = [before[^1], .. Host.Listen(0.1)];

        // The lower bound makes sure that something was heard to move at all.
        Assert.InRange(heard.Zip(heard[1..]).Max(pair => Math.Abs(pair.First.X - pair.Second.X)), 0.001f, SmoothStep);
        AssertLevel(new Vector2(change == "seek" ? 0.5f : 0), heard[(Rate / 20)..]);
    }

    [Theory]
    [InlineData("", 0, 0.5)]
    [InlineData("", 0.1, 0.03)]
    [InlineData("loop='true'", 0, 0.03)]
    [InlineData("loop='true'", 0.1, 0.03)]
    public void Only_a_recording_that_is_played_once_and_from_its_start_is_at_full_volume_at_once(
        string settings, float position, float level)
    {
        var source = Source("tone", settings);
        source.Position = position;
        source.Play();

        // This is a quarter of a wave after the start, the first crest. Position 0.1 is 44 whole
        // waves in and has the same crest, so a lower value comes from fading in.
        Assert.Equal(level, Host.Listen(0.1)[Rate / 440 / 4].X, tolerance: 0.02f);
    }

    [Fact]
    public void A_stopped_source_fades_away_in_its_release_and_is_free_for_another_sound_at_once()
    {
        var source = Source("sweep", "release='0.4'");
        source.Play();
        Host.Listen(0.2);

        source.Stop();
        Assert.False(source.IsPlaying);
        // A narrow stretch around 0.2 s, the middle of the release, where half of 0.5 is left.
        AssertLevel(new Vector2(0.25f), Host.Listen(0.4)[(Rate * 19 / 100)..(Rate * 21 / 100)]);
        Assert.All(Host.Listen(0.1), frame => Assert.Equal(Vector2.Zero, frame));

        source.Play();
        Host.Listen(0.1);
        // The new sound must have its full level, with nothing left over from the earlier fade.
        AssertLevel(new Vector2(0.5f), Host.Listen(0.1));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.01)]
    [InlineData(3.3)]
    [InlineData(7.125)]
    [InlineData(11.5)]
    [InlineData(11.99)]
    public void A_streamed_clip_plays_from_any_position_and_over_its_loop_as_it_was_recorded(float position)
    {
        // Decodes the whole file in one go, as the standard for what the stream should sound like.
        using var decoder = new NVorbis.VorbisReader(Path.Combine(Clips, "sweep.ogg"));
        var recorded = new float[decoder.TotalSamples * 2];
        decoder.ReadSamples(recorded, 0, recorded.Length);
        var source = Source("sweep", "loop='true'");
        Assert.True(source.Clip!.IsStreamed);
        source.Position = position;
        source.Play();

        var heard = Host.Listen(1);

        // Skips the first 100 recorded frames, where the source may still be fading in.
        for (var frame = 100; frame < 8000; frame++)
        {
            // Left and right alternate in the recording, hence the factor 2; the remainder leads
            // from the end back to the start, as for a start at 11.5 s. Six heard frames go to one
            // recorded at 8 kHz.
            var index = ((int)Math.Round(position * 8000) + frame) * 2 % recorded.Length;
            Assert.InRange(Vector2.Distance(new Vector2(recorded[index], recorded[index + 1]), heard[frame * 6]), 0, 0.001f);
        }
    }

    [Fact]
    public void A_stem_that_is_entered_midway_is_in_step_with_one_that_has_played_from_the_start()
    {
        var stem = Runtime.Assets.Load<SoundClip>("song_harbour/rhythmic");
        var played = stem.OpenReader();

        for (var frame = 0; frame < 60 * stem.SampleRate; frame++)
        {
            var heard = played[frame];
            // Now and then a fresh reader jumps straight to the frame and must give exactly what
            // reading in order gave; doing so at every frame would take far too long.
            if (frame % 10_007 == 0)
                Assert.Equal(heard, stem.OpenReader()[frame]);
        }
    }

    [Fact]
    public void Without_an_output_sounds_keep_the_hosts_time()
    {
        var (once, looped) = (Source("sweep", "pitch='2'"), Source("sweep", "loop='true'"));
        once.Play(delay: 1);
        looped.Play();

        Host.Run(4);
        // After the delay of 1 s, three seconds at double pitch make 6.
        Assert.Equal(6, once.Position, 0.05);
        Host.Run(3.1);
        // At double pitch the twelve seconds last six, so it ended at 7 s, just before this.
        Assert.False(once.IsPlaying);
        // A day is a whole number of twelve-second loops, so the looped source has to be back at
        // 7.1, even with steps of an hour.
        Host.Run(24 * 3600, step: 3600);

        Assert.Equal(24 * 3600 + 7.1, Runtime.Sound.Clock, 0.01);
        Assert.Equal(7.1, looped.Position, 0.05);
    }

    [Fact]
    public void Many_sounds_at_once_stay_within_full_scale()
    {
        for (var count = 0; count < 8; count++)
            Source("tone").Play();

        // Eight tones in step would add up to 4. The result must be held near 1 and still be loud,
        // with a little room for rounding.
        Assert.InRange(Host.Listen(0.2).Max(frame => Math.Abs(frame.X)), 0.9f, 1.0001f);
    }

    [Fact]
    public void Playing_a_short_clip_again_allocates_nothing()
    {
        var source = Source("tone");
        // Made beforehand so that it is not counted. It holds a full second, so the tone of half a
        // second ends within each round.
        var block = new Vector2[Rate];
        Runtime.Sound.HasOutput = true;
        void PlayOnce()
        {
            source.Play();
            Runtime.Sound.Commit();
            Runtime.Sound.Render(block);
            Runtime.Sound.Commit();
        }

        // Whatever is set up on first use is allocated here, outside the measurement.
        PlayOnce();

        // The runtime may allocate once on its own account, when it compiles a method anew.
        Assert.Equal(0, Math.Min(Allocations.Of(PlayOnce), Allocations.Of(PlayOnce)));
    }

    [Theory]
    [InlineData("test/absent")]
    [InlineData("test/damaged")]
    public void A_clip_that_cannot_be_had_is_silence_and_one_line_in_the_log(string name)
    {
        AddFile("damaged.ogg", "OggS and nothing more");
        var source = Source("tone", "loop='true'");
        // The second attempt shows that loading the same bad clip again adds no further line to
        // the log.
        for (var attempt = 0; attempt < 2; attempt++)
        {
            source.Clip = Runtime.Assets.Load<SoundClip>(name);
            source.Play();
            AssertLevel(Vector2.Zero, Host.Listen(0.1));
        }

        // Although it loops, a source without a usable clip does not go on playing.
        Assert.False(source.IsPlaying);
        Assert.Contains(name[5..], Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_change_of_device_is_announced()
    {
        var changes = 0;
        Runtime.Sound.DeviceChanged += () => changes++;

        Host.Send(new HostEvent(HostEventKind.SoundDeviceChanged));

        Assert.Equal(1, changes);
    }

    /// <summary>
    /// Each call makes an object of its own, so sources in one test can be placed, stopped and
    /// destroyed separately.
    /// </summary>
    private SoundSource Source(string clip, string settings = "") =>
        Build($"<object name='Source'><SoundSource clip='clips/{clip}' {settings}/></object>").Get<SoundSource>()!;

    /// <summary>The amplitude of a sine with that much power.</summary>
    private static void AssertLevel(Vector2 expected, Vector2[] heard)
    {
        // A sine of amplitude a has a mean square of a * a / 2, so twice the mean is taken before
        // the root, for each channel.
        var level = Vector2.SquareRoot(heard.Aggregate(Vector2.Zero, (sum, frame) => sum + frame * frame) * 2 / heard.Length);
        // The allowance is 6 percent of what is expected, so an expected zero demands complete
        // silence.
        Assert.True(Vector2.Distance(expected, level) <= expected.Length() * 0.06f, $"Expected {expected}, but heard {level}.");
    }
}
