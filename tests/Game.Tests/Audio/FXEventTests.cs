using Engine;
using Engine.Animation;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Particles;
using Game.Audio;
using Game.Framework;
using static Game.Audio.FXEventType;

namespace Game.Tests.Audio;

public sealed class FXEventTests : AudioTest
{
    private readonly SceneObject _stage;

    public FXEventTests()
    {
        Provide(new HidePoolService());
        _stage = Spawn<Canvas>().Owner;
        Mount("fx",
            ("puff.xml", """<object name="Puff"><ParticleEmitter picture="particles/shapes#glow" burst="1"/></object>"""),
            ("sounds.xml", """
                <FXSoundConfig><effects>
                  <item eventType="OnSpawn OnBonus" soundFX="sounds/reward" stopType="OnUpgrade"/>
                </effects></FXSoundConfig>
                """),
            ("particles.xml", """
                <FXParticleConfig><effects>
                  <item eventType="OnCollect" eventTeamRequirement="either" particleTemplate="fx/puff" stopType="OnUpgrade"/>
                </effects></FXParticleConfig>
                """),
            ("moves.xml", """
                <FXAnimatorConfig><effects>
                  <item eventType="OnPurchase" eventTeamRequirement="other-team" animatorTriggerName="hop"/>
                </effects></FXAnimatorConfig>
                """),
            ("actor.xml", """
                <object name="Actor">
                  <FXEventRelay eventConfigs="fx/sounds fx/particles fx/moves"/>
                  <object name="Body"><ClipPlayer><clips><clip name="hop">
                    <tracks><track property="Scale" keys="0: 1; 1: 2"/></tracks>
                  </clip></clips></ClipPlayer></object>
                </object>
                """));
    }

    [Fact]
    public void A_sound_is_played_by_its_team_and_stopped_by_the_other()
    {
        var (friend, foe, sound) = (Actor(isLocal: true), Actor(isLocal: false), Load<SoundFX>("sounds/reward"));
        (FXEventRelay, FXEventType, bool)[] steps =
            [(foe, OnSpawn, false), (friend, OnBonus, true), (friend, OnUpgrade, true), (foe, OnUpgrade, false)];
        foreach (var (actor, type, isHeard) in steps)
        {
            Host.Run(0.5);
            actor.RelayEvent(type);
            Assert.Equal(isHeard, sound.isPlaying);
        }
    }

    [Fact]
    public void A_flood_of_sounds_is_thinned_out()
    {
        var actor = Actor(isLocal: true);
        foreach (var (wait, sounding) in new[] { (0.1, 0), (0.4, 1), (0.3, 1), (0.15, 2) })
        {
            Host.Run(wait);
            actor.RelayEvent(OnSpawn);
            Assert.Equal(sounding, Sources.Count);
        }
    }

    [Fact]
    public void A_particle_follows_the_actor_or_stays_where_it_is_told_and_gives_way_to_the_next()
    {
        var actor = Actor(isLocal: false);
        actor.RelayEvent(OnCollect);
        Assert.Same(actor.Owner, Assert.Single(Playing()).Owner.Parent);

        actor.RelayEvent(OnCollect, new Vector2(30, 40));
        actor.Transform.Position = new Vector2(500, 0);
        Assert.InRange(Vector2.Distance(new Vector2(30, 40), Assert.Single(Playing()).Transform.WorldPosition), 0, 0.01);

        actor.RelayEvent(OnUpgrade);
        Assert.Empty(Playing());

        for (var round = 0; round < 5; round++)
        {
            actor.RelayEvent(OnCollect);
            Host.Run(3, step: 0.1);
        }
        Assert.Equal(2, Runtime.Scenes.FindAll<ParticleEmitter>().Count());

        IEnumerable<ParticleEmitter> Playing() => _stage.GetAllInChildren<ParticleEmitter>().Where(emitter => emitter.IsPlaying);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void An_event_of_the_right_team_plays_a_clip(bool isLocal, bool moves)
    {
        var actor = Actor(isLocal);
        actor.RelayEvent(OnPurchase);

        Assert.Equal(moves, actor.Owner.GetInChildren<ClipPlayer>()!.IsPlaying);
    }

    [Fact]
    public void A_pooled_actor_hears_each_broadcast_once_and_only_while_it_is_out()
    {
        var (actor, broadcaster, heard) = (Actor(isLocal: true), Spawn<FXEventBroadcaster>(), 0);
        actor.OnEvent += (_, _, _) => heard++;
        actor.AddBroadcaster(broadcaster);
        for (var spawn = 0; spawn < 3; spawn++)
        {
            actor.Owner.ActiveSelf = true;
            actor.InitializeArray();
            broadcaster.FireEvent(OnAutomate);
            actor.Owner.ActiveSelf = false;
            broadcaster.FireEvent(OnAutomate);
        }

        Assert.Equal((3, 1), (heard, actor.eventConfigs[0].eventSources.Count));
    }

    private FXEventRelay Actor(bool isLocal)
    {
        var relay = Load<Template>("fx/actor").Instantiate(_stage).Get<FXEventRelay>()!;
        relay.isLocal = isLocal;
        Host.Step();
        return relay;
    }
}
