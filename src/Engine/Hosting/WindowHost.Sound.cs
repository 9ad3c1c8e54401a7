using Engine.Sound;

namespace Engine.Hosting;

public sealed partial class WindowHost
{
    /// <summary>The device is not closed at once: the last sounds have to fade, and a slider may only pass through zero.</summary>
    private const double SecondsUntilClosed = 3;

    /// <summary>A sound server that hangs never answers, and the game has to start and to end without it.</summary>
    private static readonly TimeSpan LongestWaitForSound = TimeSpan.FromSeconds(0.5);

    /// <summary>The device as the last change leaves it: null while it is closed, or if there is none.</summary>
    private Task<SoundDevice?> _sound = Task.FromResult<SoundDevice?>(null);

    private bool _wantsSound;
    private double _lastAudible;

    private void PrepareSound()
    {
        if (!OperatingSystem.IsLinux())
        {
            SoundDevice.Prepare();
            return;
        }

        // SDL asks for the main thread, but a Linux sound server that hangs would freeze the game there.
        _sound = Task.Factory.StartNew(Prepare, TaskCreationOptions.LongRunning);
        _sound.Wait(LongestWaitForSound);

        static SoundDevice? Prepare()
        {
            SoundDevice.Prepare();
            return null;
        }
    }

    /// <summary>Keeps the sound device closed while nothing can be heard. An open one keeps some computers awake.</summary>
    private void TendSound()
    {
        var now = Time.RealSinceStart;
        if (Runtime.Sound.IsAudible)
            _lastAudible = now;

        var wantsSound = now - _lastAudible < SecondsUntilClosed;
        if (wantsSound != _wantsSound)
            ChangeSound(wantsSound);
    }

    /// <summary>Opens or closes the device on another thread, for either can take as long as several frames.</summary>
    private void ChangeSound(bool wantsSound)
    {
        _wantsSound = wantsSound;
        _sound = _sound.ContinueWith(before =>
        {
            if (wantsSound)
                return before.Result ?? SoundDevice.Open(Runtime.Sound);

            before.Result?.Dispose();
            return null;
        });
    }
}
