/*
 * Tests that the sound device opens and closes with the levels of the mixer.
 */
using System.Collections;
using System.Diagnostics;
using Engine.Hosting;
using Engine.Platform;
using Engine.Sound;
using Engine.Tests.Objects;

namespace Engine.Tests.Hosting;

public sealed class WindowSoundTests : WindowTest
{
    [Fact]
    public void The_sound_device_is_open_only_while_a_sound_would_be_heard()
    {
        var clock = new ManualClock();
        using var host = Open(Options with { Clock = clock });
        Runtime.Assets.MountUnpacked(ContentFolder.Authored!);
        var mixer = Runtime.Sound.Mixer = Runtime.Assets.Load<Mixer>("audio_mixer/mixer");
        var wasOpen = new List<bool>();

        new SceneObject("Player").Add<Idler>().StartRoutine(Play());
        host.Run();

        Assert.Equal([true, false, true], wasOpen);

        IEnumerator Play()
        {
            // The levels add up: with effects silent the music can still be heard, with both
            // silent nothing can, and effects at 0 decibels bring the sound back.
            foreach (var (group, level) in new[] { ("FXVolume", Decibels.Silence), ("MusicVolume", Decibels.Silence), ("FXVolume", 0) })
            {
                mixer.SetLevel(group, level);
                var start = Stopwatch.GetTimestamp();
                // At least one frame passes after each change. The manual clock moves a second per
                // frame, so delays pass quickly, while the stopwatch limits the real wait to a
                // minute.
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
