/*
 * Tests a particle emitter by its count, its state and the pixels it leaves. Emitter builds one
 * from markup inside an object, the host is then stepped through simulated time, and the outcome
 * is read. Emission and life are apart: an emitter that has been stopped still plays while
 * particles of it live.
 */
using Engine.Particles;
using Engine.Tests.Drawing;

namespace Engine.Tests.Particles;

public sealed class ParticleTests : DrawingTest
{
    [Theory]
    [InlineData("""burst="5" duration="0" """, 5, false)]
    [InlineData("""rate="10" duration="0.55" """, 5, false)]
    [InlineData("""burst="2" duration="0.4" loop="true" """, 6, true)]
    [InlineData("""rate="1000" loop="true" capacity="7" """, 7, true)]
    [InlineData("""burst="5" playOnEnable="false" """, 0, false)]
    public void It_emits_by_burst_and_rate_until_it_ends_or_is_full(string settings, int afterOneSecond, bool goesOn)
    {
        // With a burst of 2 every 0.4 s, one second holds those at 0, 0.4 and 0.8, hence 6; a rate
        // of 10 over 0.55 s gives 5 whole particles. After four seconds in all, particles that
        // live for 2 s have gone, so what does not loop has ended.
        var emitter = Emitter($"""lifetime="2" {settings}""");
        Host.Run(1);
        Assert.Equal(afterOneSecond, emitter.Count);
        Host.Run(3);
        Assert.Equal(goesOn, emitter.IsPlaying);
    }

    [Fact]
    public void A_spark_that_is_shorter_than_a_frame_is_seen_in_one()
    {
        var emitter = Emitter("""burst="3" duration="0" lifetime="0.2" playOnEnable="false" """);
        emitter.Play();
        // The step is longer than the 0.2 s of life, so ageing the sparks in their first step
        // would hide them altogether.
        Host.Step(0.25);
        Assert.Equal(3, emitter.Count);
        Host.Step(0.25);
        Assert.Equal(0, emitter.Count);
    }

    [Fact]
    public void Stopped_with_its_children_it_plays_until_the_last_particle_has_gone()
    {
        var emitters = Show("""<use template="effects/trail"><use template="effects/trail"/></use>""")
            .GetAllInChildren<ParticleEmitter>().ToArray();
        Host.Run(1);
        emitters[0].Stop();
        Assert.All(emitters, emitter => Assert.True(emitter is { IsPlaying: true, IsEmitting: false }));
        DrawFrames(60);
        Assert.False(NextFrameNeedsDrawing());

        emitters[0].Play(withChildren: false);
        Assert.Equal([true, false], emitters.Select(emitter => emitter.IsPlaying));
    }

    [Theory]
    [InlineData(false, 300)]
    [InlineData(true, 200)]
    public void Particles_fly_and_go_along_with_their_object_unless_they_are_a_trail(bool leavesTrail, int x)
    {
        var trail = leavesTrail ? "true" : "false";
        var emitter = Emitter($"""burst="1" lifetime="9" direction="90" speed="100" colors="#FF0000" leavesTrail="{trail}" """);
        // Moved after the burst: both particles fly 100, but the one that is no trail is carried
        // 100 further, to 300 instead of 200.
        emitter.Transform.Position = new Vector2(100, 0);
        Host.Run(1);
        Assert.Equal("#FF0000", Seen(x, 50));
    }

    [Fact]
    public void One_seed_is_one_picture()
    {
        byte[] Burst(int seed)
        {
            // Seeded before the effect is shown, since particles may draw from the dice as soon as
            // it is enabled.
            Dice.Source = new Random(seed);
            var screen = Show("""<use template="effects/burst" scale="0.3"/>""");
            Host.Run(0.3);
            using var picture = Host.TakePicture();
            // Otherwise the next picture would hold this burst as well.
            screen.DestroyNow();
            return picture.Bytes;
        }

        Assert.Equal(Burst(1), Burst(1));
        Assert.NotEqual(Burst(1), Burst(2));
    }

    private ParticleEmitter Emitter(string settings) =>
        Show($"""<object><ParticleEmitter picture="particles/shapes#puff" {settings}/></object>""")
            .GetInChildren<ParticleEmitter>()!;
}
