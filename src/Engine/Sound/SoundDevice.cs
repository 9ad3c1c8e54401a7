using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Sound;

/// <summary>
/// The computer's default sound output. It pulls the mix on a thread of its own, and follows when the default changes.
/// </summary>
internal sealed unsafe class SoundDevice : IDisposable
{
    private const int BlockFrames = 512;

    private static bool _isKnownToBeAbsent;

    private readonly SoundSystem _mix;
    private readonly GCHandle _handle;
    private readonly SDL_AudioStream* _stream;

    private SoundDevice(SoundSystem mix, GCHandle handle, SDL_AudioStream* stream)
    {
        (_mix, _handle) = (mix, handle);
        _stream = stream;
        SDL_ResumeAudioStreamDevice(stream);
    }

    /// <summary>Starts SDL's sound. Call it once, before anything else here.</summary>
    public static void Prepare()
    {
        HushAlsa();
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>Null if there is no device.</summary>
    public static SoundDevice? Open(SoundSystem mix)
    {
        var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = 2, freq = SoundSystem.SampleRate };
        var handle = GCHandle.Alloc(mix);
        var stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, GCHandle.ToIntPtr(handle));
        if (stream is not null)
            return new SoundDevice(mix, handle, stream);

        handle.Free();
        if (!_isKnownToBeAbsent)
            Log.Warning("The game stays silent: the system has no sound device, or no library for one.");
        _isKnownToBeAbsent = true;
        return null;
    }

    public void Dispose()
    {
        // This waits for a call of Fill that is under way.
        SDL_SetAudioStreamGetCallback(_stream, null, 0);
        _mix.HasOutput = false;

        // This waits until the device has played what it was given.
        SDL_DestroyAudioStream(_stream);
        _handle.Free();
    }

    // Where there is no sound card, it would say so itself, in eight lines on the terminal.
    private static void HushAlsa()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libasound.so.2", out var alsa)
            || !NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out var setHandler))
            return;

        ((delegate* unmanaged<delegate* unmanaged<void>, int>)setHandler)(&Ignore);

        [UnmanagedCallersOnly]
        static void Ignore()
        { }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint handle, SDL_AudioStream* stream, int wantedBytes, int totalBytes)
    {
        var mix = (SoundSystem)GCHandle.FromIntPtr(handle).Target!;

        // Only now: SDL also opens a device that has gone, and then asks for no samples until there is another.
        mix.HasOutput = true;
        var block = stackalloc Vector2[BlockFrames];
        for (var left = (wantedBytes + sizeof(Vector2) - 1) / sizeof(Vector2); left > 0; left -= BlockFrames)
        {
            var frames = Math.Min(left, BlockFrames);
            mix.Render(new Span<Vector2>(block, frames));
            SDL_PutAudioStreamData(stream, (nint)block, frames * sizeof(Vector2));
        }
    }
}
