using Engine;
using Game.Audio;

namespace Game.Tests.Audio;

public sealed class LevelTests : AudioTest
{
    private MixerVolumeParameter Music => Groups.FindParameter("MusicVolume")!;

    [Theory]
    [InlineData(null, -4)]
    [InlineData(-20f, -20)]
    [InlineData(-2f, -4)]
    public void The_stored_level_applies_up_to_the_authored_one(float? stored, float expected)
    {
        if (stored is { } level)
            Runtime.Preferences.SetFloat("MusicVolume_v", level);
        Groups.SetupGroups();
        LoadMixer();

        Assert.Equal(expected, Level("MusicVolume"));
    }

    [Fact]
    public void Before_the_mixer_a_sound_carries_its_groups_level_itself_and_changes_are_ignored()
    {
        Runtime.Preferences.SetFloat("FXVolume_v", -6);
        Groups.SetupGroups();
        Groups.SetMixerParamaterVolume(Music, -30);
        var early = Sound("reward_1").PlayOnce()!;
        Assert.Equal((0.501, null, false), (Math.Round(early.Volume, 3), early.Group, Runtime.Preferences.Has("MusicVolume_v")));

        LoadMixer();
        var late = Sound("reward_1").PlayOnce()!;
        Assert.Equal((1, "Effects"), (late.Volume, late.Group!.Name));
    }

    [Fact]
    public void Blends_add_up_and_the_last_change_wins_over_a_slower_one()
    {
        LoadMixer();
        var (popup, story) = (Load<MixerBlend>("audio/blends/popup"), Load<MixerBlend>("audio/blends/story"));
        Groups.ApplyBlend(popup, true, 0.1f);
        Groups.ApplyBlend(story, true, 0.1f);
        Host.Run(0.2);
        Assert.Equal(-8, Level("Music_Volume"));

        Groups.ApplyBlend(story, false, 2);
        Groups.ApplyBlend(popup, false, 0);
        Host.Run(3);
        Assert.Equal((0, false), (Level("Music_Volume"), story.active));
    }

    [Fact]
    public void Changes_are_recorded_but_restored_defaults_are_not()
    {
        LoadMixer();
        Groups.SetMixerParamaterVolume(Music, -30);
        Groups.ToggleMixerParameter("MusicVolume");
        Groups.TweenParameterOnOff(Music, fadeIn: true, 0.1f);
        Host.Run(0.2);
        Assert.Equal(-80, Level("MusicVolume"));

        Groups.RestoreDefaults();
        Host.Run(0.3);
        Assert.Equal(-4, Level("MusicVolume"));

        Groups.SetupGroups();
        Assert.Equal("Mixer: disabled; start -4; user -30; target -4; off -80", Music.ToString());
    }

    private float Level(string parameter) => Groups.masterMixer!.GetLevel(parameter)!.Value;
}
