using NVorbis;

namespace Engine.Sound;

/// <summary>
/// The frames of a clip, decoded as they are asked for into a window that moves along. A window as long as the clip never moves,
/// so any number of voices can share it.
/// </summary>
internal sealed class ClipReader
{
    private const int Step = 1024;

    private readonly byte[] _file;
    private readonly int _channels;
    private readonly int _capacity;
    private readonly bool _holdsAll;
    private readonly float[] _window;
    private VorbisReader? _decoder;
    private long _first;
    private int _count;

    /// <param name="capacity">Of the window, in frames.</param>
    public ClipReader(byte[] file, int capacity)
    {
        _file = file;
        _decoder = new VorbisReader(new MemoryStream(file));
        (_channels, _capacity, _holdsAll) = (_decoder.Channels, capacity, capacity >= OggPages.Describe(file).FrameCount);
        _window = new float[capacity * _channels];
    }

    /// <summary>The samples of a frame, left and right.</summary>
    public Vector2 this[long frame]
    {
        get
        {
            if ((ulong)(frame - _first) >= (ulong)_count)
                Reach(frame);

            var index = (int)(frame - _first) * _channels;
            return new Vector2(_window[index], _window[index + _channels - 1]);
        }
    }

    private void Reach(long frame)
    {
        if (!_holdsAll && frame != _first + _count)
            Seek(frame);

        while (frame >= _first + _count)
        {
            if (_count == _capacity)
                (_first, _count) = (_first + _count, 0);

            var (start, length) = (_count * _channels, Math.Min(Step, _capacity - _count) * _channels);
            var read = _decoder!.ReadSamples(_window, start, length);

            // A file may hold less than it says.
            _window.AsSpan(start + read, length - read).Clear();
            _count += length / _channels;
        }

        // Its tables take more room than most short clips do.
        if (_holdsAll && _count == _capacity)
            _decoder = null;
    }

    private void Seek(long frame)
    {
        _decoder = new VorbisReader(new MemoryStream(OggPages.From(_file, frame - 2 * Step)));
        (_first, _count) = (frame, 0);
        while (frame - _decoder.SamplePosition is > 0 and var ahead)
        {
            if (_decoder.ReadSamples(_window, 0, (int)Math.Min(Step, ahead) * _channels) == 0)
                break;
        }
    }
}
