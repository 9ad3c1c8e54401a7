/*
 * Decodes the authored recordings from disk and measures the samples in memory. The theory rows
 * come from listing the content folder, so a new sound or song folder is tested without a change
 * here. Recording.Read turns a file into interleaved stereo floats, the properties of Recording
 * derive levels from them, and AssertClean checks peak and offset for single clips and summed
 * songs alike.
 */
using Engine;
using Engine.Platform;
using Engine.Sound;
using Game.Audio;
using NVorbis;

namespace Game.Tests.Audio;

/// <summary>The shipped recordings, as the game's decoder hears them. Levels are in decibels of full scale.</summary>
public sealed class RecordingTests : TestGame
{
    private static readonly string Content = ContentFolder.Authored!;

    public static TheoryData<string> Sounds => [.. Names("resources/sounds", "*.xml")];

    public static TheoryData<string> Songs =>
        [.. new DirectoryInfo($"{Content}/bundles").GetDirectories("song_*").Select(folder => folder.Name)];

    [Theory]
    [MemberData(nameof(Sounds))]
    public void A_sound_is_clean_and_as_loud_as_the_others(string name)
    {
        var sound = Runtime.Assets.Load<SoundFX>("sounds/" + name);
        Assert.NotEmpty(sound.clips);
        foreach (var recording in sound.clips.Select(clip => Recording.Read($"{Content}/resources/{clip!.Name}.ogg")))
        {
            AssertClean(recording);
            if (sound.loop)
            {
                // A loop is judged over its whole length and by how its end joins its start. A
                // one-shot is judged by its loudest moment, which a long quiet tail cannot lower,
                // and by its silent ends.
                Assert.InRange(recording.Level, -24, -21);
                // If the last two frames go from 0.1 to 0.2, they head for 0.3. A first sample of
                // 0.31 is then off by 0.01, or -40 dB, and passes.
                Assert.InRange(recording.KinkAtSeam, Decibels.Silence, -36);
            }
            else
            {
                Assert.InRange(recording.LoudestTenth, -22, -17);
                Assert.InRange(recording.LouderEnd, Decibels.Silence, -60);
            }
        }
    }

    [Theory]
    [MemberData(nameof(Songs))]
    public void The_stems_of_a_song_are_of_one_length_end_in_silence_and_add_up_cleanly(string bundle)
    {
        var stems = Directory.GetFiles($"{Content}/bundles/{bundle}", "*.ogg").Select(Recording.Read).ToList();
        Assert.Equal(4, stems.Count);
        // The Zip below stops at the shorter input, so without this check unequal stems would be
        // cut off unnoticed.
        Assert.Single(stems.Select(stem => (stem.Samples.Length, stem.Rate)).Distinct());
        Assert.All(stems, stem => Assert.InRange(stem.LouderEnd, Decibels.Silence, -60));

        var whole = stems.Aggregate((sum, stem) => sum with { Samples = [.. sum.Samples.Zip(stem.Samples, (a, b) => a + b)] });
        AssertClean(whole);
        Assert.InRange(whole.Level, -24, -21);
    }

    [Fact]
    public void Every_clip_belongs_to_a_sound()
    {
        var used = Names("resources/sounds", "*.xml").SelectMany(name => Runtime.Assets.Load<SoundFX>("sounds/" + name).clips);

        Assert.Empty(Names("resources/sounds/clips", "*.ogg").Except(used.Select(clip => Path.GetFileName(clip!.Name))));
    }

    private static IEnumerable<string> Names(string folder, string pattern) =>
        Directory.GetFiles(Path.Combine(Content, folder), pattern).Select(path => Path.GetFileNameWithoutExtension(path));

    private static void AssertClean(Recording recording)
    {
        // This allows a peak amplitude of about 0.1 to 0.89. Negating the minimum lets a negative
        // peak count too.
        Assert.InRange(Decibels.FromGain(Math.Max(recording.Samples.Max(), -recording.Samples.Min())), -20, -1);
        Assert.InRange(recording.Samples.Average(), -0.001, 0.001);
    }

    /// <param name="Samples">Left and right in turn.</param>
    private sealed record Recording(float[] Samples, int Rate)
    {
        public float Level => LevelOf(Samples, Samples.Length);

        /// <summary>The level of its loudest tenth of a second.</summary>
        public float LoudestTenth => Enumerable.Range(0, Samples.Length / 256)
            .Max(step => LevelOf(Samples.AsSpan(step * 256, Math.Min(Rate / 5, Samples.Length - step * 256)), Rate / 5));

        public float LouderEnd => Decibels.FromGain(Samples[..2].Concat(Samples[^2..]).Max(Math.Abs));

        /// <summary>How far the first frame is from where the last two were heading.</summary>
        public float KinkAtSeam => Decibels.FromGain(Math.Max(
            Math.Abs(Samples[0] - 2 * Samples[^2] + Samples[^4]), Math.Abs(Samples[1] - 2 * Samples[^1] + Samples[^3])));

        public static Recording Read(string path)
        {
            // Clipping stays off so that a peak above full scale reaches AssertClean instead of
            // being cut to the limit.
            using var decoder = new VorbisReader(path) { ClipSamples = false };
            var samples = new float[decoder.TotalSamples * 2];
            // TotalSamples counts per channel, hence the doubling above. The comparison rejects a
            // file that is not stereo or that decodes to fewer floats than it announces.
            Assert.Equal((2, samples.Length), (decoder.Channels, decoder.ReadSamples(samples)));
            return new Recording(samples, decoder.SampleRate);
        }

        /// <summary>
        /// Takes the root mean square over count, which may exceed the span: near the end
        /// LoudestTenth passes a shortened window but still divides by Rate / 5, as if silence
        /// followed. At a rate of 44100 that is 8820 floats, or 4410 stereo frames.
        /// </summary>
        private static float LevelOf(ReadOnlySpan<float> samples, int count)
        {
            var energy = 0.0;
            foreach (var sample in samples)
                energy += sample * sample;
            return Decibels.FromGain((float)Math.Sqrt(energy / count));
        }
    }
}
