using System.Collections;
using System.Diagnostics;
using Engine.Hosting;
using Engine.Platform;
using Engine.Sound;
using Engine.Tests.Objects;
using SDL;

namespace Engine.Tests.Hosting;

/// <summary>A real window with a real sound device, though nobody sees the one or hears the other.</summary>
public sealed class WindowSoundTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("window").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void The_sound_device_is_open_only_while_a_sound_would_be_heard()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "dummy"u8);
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        var clock = new ManualClock();
        using var host = new WindowHost(
            new WindowOptions("Test", UserFolders.Inside(_folder)) { DrawInSoftware = true, Clock = clock });
        Runtime.Assets.MountUnpacked(ContentFolder.Authored!);
        var mixer = Runtime.Sound.Mixer = Runtime.Assets.Load<Mixer>("audio_mixer/mixer");
        var wasOpen = new List<bool>();

        new SceneObject("Player").Add<Idler>().StartRoutine(Play());
        host.Run();

        Assert.Equal([true, false, true], wasOpen);

        IEnumerator Play()
        {
            foreach (var (group, level) in new[] { ("FXVolume", Decibels.Silence), ("MusicVolume", Decibels.Silence), ("FXVolume", 0) })
            {
                mixer.SetLevel(group, level);
                var start = Stopwatch.GetTimestamp();
                do
                {
                    clock.Advance(TimeSpan.FromSeconds(1));
                    yield return null;
                }
                while (Runtime.Sound.HasOutput != Runtime.Sound.IsAudible && Stopwatch.GetElapsedTime(start).TotalMinutes < 1);
                wasOpen.Add(Runtime.Sound.HasOutput);
            }
            Runtime.Quit();
        }
    }
}
