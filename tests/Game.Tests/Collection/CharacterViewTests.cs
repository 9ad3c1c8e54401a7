/*
 * Drives a WebSpine, which loads a character from its bundle, and watches the
 * AgentSkeletonAnimation that shows it. Set only starts a load, so tests run frames until the view
 * has a skeleton, or play for some seconds, before they look.
 */
using Engine;
using Engine.Authoring;
using Game.Collection;
using Game.Tests.Idle;
using static Game.Collection.HologramAnimationType;

namespace Game.Tests.Collection;

public sealed class CharacterViewTests : IdleGame
{
    private readonly WebSpine _spine;

    public CharacterViewTests() => _spine = Runtime.Assets.Load<Template>("kit/character").Instantiate().Get<WebSpine>()!;

    private AgentSkeletonAnimation View => (AgentSkeletonAnimation)_spine.View;

    private static bool IsHeld => Runtime.Assets.Exists<Engine.Skeletons.Skeleton>("hoot/hoot");

    [Fact]
    public void What_is_asked_before_the_character_arrives_is_played_when_it_does()
    {
        _spine.Set("hoot");
        _spine.PlayAnimationOnce("Walk_Cycle_Alt");
        _spine.PlayAnimationOnce("Cheer");
        _spine.SetHologram(GreyOut);
        // Asking for the same character again must not discard what is waiting for it. Of the two
        // animations the later one wins.
        _spine.Set("hoot");
        Host.RunUntil(() => View.Skeleton is not null);
        Assert.Equal("Cheer", View.Current!.Name);
        Assert.Equal(1, View.Material!.GetFloat("_Grey"));

        Play(5);
        Assert.Equal("Idle", View.Current.Name);

        // A different character starts without the grey of the previous one.
        _spine.Set("pim");
        Host.RunUntil(() => View.Skeleton is not null);
        Assert.Equal(0, View.Material.GetFloat("_Grey"));
    }

    [Fact]
    public void The_bundle_is_held_only_while_the_view_is_active()
    {
        _spine.Set("hoot");
        Play(1);
        Assert.True(IsHeld);

        _spine.Owner.ActiveSelf = false;
        Play(1);
        Assert.False(IsHeld);

        // No second call of Set is needed: the view remembers its character and loads it again.
        _spine.Owner.ActiveSelf = true;
        Play(1);
        Assert.NotNull(View.Skeleton);
    }

    [Fact]
    public void A_bundle_without_a_character_leaves_the_view_empty()
    {
        _spine.OnLoadComplete += () => Assert.Fail("Nothing has been loaded.");
        _spine.Set("effects");
        Play(1);
        Assert.Null(View.Skeleton);
        Assert.Contains(TakeErrors(), error => error.Contains("Could not find effects"));
    }

    [Fact]
    public void A_character_moves_twelve_times_a_second_without_losing_time()
    {
        _spine.Set("hoot");
        Host.RunUntil(() => View.Skeleton is not null);
        var positions = new HashSet<float>();
        // Sixty frames make about one second, so some twelve distinct positions are expected, and
        // the last one near 1 shows that the time between the moves is not dropped.
        for (var frame = 0; frame < 60; frame++)
        {
            Host.Step();
            positions.Add(View.Position);
        }

        Assert.InRange(positions.Count, 11, 13);
        Assert.Equal(1, positions.Max(), 0.15f);
    }

    [Fact]
    public void A_character_can_be_hidden_when_its_effect_is_over()
    {
        // No character has been set, so hiding works without a skeleton.
        View.PlayCurveAnimationThenHide(LevelUp);
        Play(0.5);
        Assert.True(View.Visible);
        Play(1);
        Assert.False(View.Visible);
    }
}
