using Engine.Assets;

namespace Engine.Sound;

/// <summary>
/// A recording in Ogg Vorbis, mono or stereo. Nothing is decoded before it is heard. A short one is then decoded once and kept;
/// a long one is decoded bit by bit each time it plays.
/// </summary>
public sealed class SoundClip : Asset, IFileAsset<SoundClip>
{
    private const int LongestKeptSeconds = 6;
    private const int StreamWindow = 2048;

    private readonly byte[] _file;
    private ClipReader? _shared;

    private SoundClip(byte[] file, int sampleRate, long frameCount) =>
        (_file, SampleRate, FrameCount) = (file, sampleRate, frameCount);

    public static string[] Extensions { get; } = [".ogg"];

    /// <summary>Silence that is over as soon as it starts.</summary>
    public static SoundClip Placeholder { get; } = new([], SoundSystem.SampleRate, 0) { Name = "(missing sound)" };

    public int SampleRate { get; }

    /// <summary>A frame is one sample of each channel.</summary>
    public long FrameCount { get; }

    /// <summary>The length in seconds.</summary>
    public float Length => (float)FrameCount / SampleRate;

    public bool IsStreamed => Length > LongestKeptSeconds;

    public static SoundClip Read(AssetFile file)
    {
        var bytes = file.ReadBytes();
        var (channels, sampleRate, frameCount) = OggPages.Describe(bytes);
        return channels is 1 or 2 && sampleRate > 0
            ? new SoundClip(bytes, sampleRate, frameCount)
            : throw new InvalidDataException($"Expected mono or stereo, not {channels} channels at {sampleRate} Hz.");
    }

    internal ClipReader OpenReader() =>
        IsStreamed ? new ClipReader(_file, StreamWindow) : _shared ??= new ClipReader(_file, (int)FrameCount);
}
