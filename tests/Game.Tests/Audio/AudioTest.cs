using Engine;
using Engine.Assets;
using Engine.Authoring;
using Engine.Sound;
using Game.Audio;
using Game.Bundles;

namespace Game.Tests.Audio;

/// <summary>The shipped audio manager, as it is before there are bundles.</summary>
public abstract class AudioTest : TestGame
{
    protected AudioTest() => Audio = Load<Template>("audio/manager").Instantiate().Get<AudioManager>()!;

    protected AudioManager Audio { get; }

    protected AudioGroupManager Groups => Audio.audioGroupManager;

    protected IReadOnlyList<SoundSource> Sources => Audio.audioSourceManager.PlayingSources;

    protected static T Load<T>(string name) where T : Asset => Runtime.Assets.Load<T>(name);

    protected static SoundFX Sound(params string[] clips) => new()
    {
        clips = [.. clips.Select(clip => Load<SoundClip>("sounds/clips/" + clip))],
        group = Load<MixerGroup>("audio/groups/effects"),
    };

    protected void LoadMixer()
    {
        ProvideComponent<AssetBundleManager>().Init(new AssetConfig());
        Host.RunUntil(() => Groups.masterMixer is not null);
    }
}
