using Engine;
using Game.Audio;
using Game.Framework;

namespace Game.Tests.Audio;

public sealed class AudioRestartTests : BackendGame
{
    [Fact]
    public void The_title_gives_way_to_the_jukebox_and_a_restart_keeps_nothing_but_the_one_manager()
    {
        Session.Boot();
        Host.RunUntil(() => ServiceManager.Exists<AudioManager>());
        var audio = ServiceManager.Resolve<AudioManager>();
        var (groups, shop) = (audio.audioGroupManager, Runtime.Assets.Load<SoundFX>("sounds/music_shop"));
        var title = Runtime.Assets.Load<SoundFX>("sounds/music_title");
        Host.RunUntil(() => title.isPlaying);
        FinishStart();
        Host.RunUntil(() => audio.dynamicMusic.currentSong is not null);
        Assert.False(title.isPlaying);

        groups.ApplyBlend(Runtime.Assets.Load<MixerBlend>("audio/blends/own_music"), true, 0.1f);
        shop.PlayOnce();
        Host.Run(1);

        var oldMixer = groups.masterMixer;
        ServiceManager.OnTeardown();
        Assert.DoesNotContain(audio.audioSourceManager.PlayingSources, source => source.IsPlaying);
        Assert.False(audio.dynamicMusic.useSongsJukebox);
        Host.RunUntil(() => groups.masterMixer != oldMixer);

        Assert.Same(audio, Assert.Single(Runtime.Scenes.FindAll<AudioManager>()));
        Assert.Same(audio, ServiceManager.Resolve<AudioManager>());
        Assert.Equal((0, 0), (groups.FindParameter("Music_Volume")!.targetValue, shop.PlayOnce()!.Position));
    }
}
