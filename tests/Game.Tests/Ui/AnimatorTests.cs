using Engine;
using Engine.Drawing;
using Engine.Particles;
using Game.Ui;

namespace Game.Tests.Ui;

public sealed class AnimatorTests : CanvasTest
{
    private readonly UIAnimator _animator;
    private readonly List<string?> _completed = [];

    public AnimatorTests()
    {
        Mount("test", ("states.xml", """
            <UIAnimationStateMachineData><animationStates>
              <state stateName="up"><positionTween end="0 100"/></state>
              <state stateName="high"><positionTween end="0 200"/></state>
              <state stateName="exit" animationLength="0.25" returnLength="0.5"><canvasTween end="0"/></state>
              <state stateName="spin" animationMotion="loop"><rotationTween end="100"/></state>
              <state stateName="sway" animationMotion="ping_pong"><rotationTween end="100"/></state>
              <state stateName="spark"><particleAnimation curve="1"/></state>
              <state stateName="grey">
                <materialAnimation><floatTweens><item materialPropertyName="_Grey" end="1"/></floatTweens></materialAnimation>
              </state>
              <state stateName="flash">
                <materialAnimation><floatTweens><item materialPropertyName="_Flash" end="1"/></floatTweens></materialAnimation>
              </state>
            </animationStates></UIAnimationStateMachineData>
            """));
        _animator = Show("""
            <object name="Leader">
              <Box material="materials/hologram"/><CanvasGroup/><UIEventRelay/>
              <UIAnimator stateMachineData="test/states" rectTarget="#" graphicTarget="#" canvasGroup="#" uiEventRelay="#"
                          particleSystems="#Sparks"/>
              <object name="Sparks" active="false"><ParticleEmitter picture="icons#icon_glim" loop="true" rate="9"/></object>
              <object name="Follower">
                <Box material="materials/hologram"/>
                <UIAnimator stateMachineData="test/states" rectTarget="#" graphicTarget="#" stateRelay="#Leader">
                  <stateRelayDelays><item state="up" delay="0.5"/></stateRelayDelays>
                </UIAnimator>
              </object>
            </object>
            """).Get<UIAnimator>()!;
        Host.Step();
        _animator.uiEventRelay!.OnCustomEvent += (name, _, _, _) => _completed.Add(name);
    }

    private float Y => _animator.Transform.Position.Y;

    [Theory]
    [InlineData(null, "", "", true)]
    [InlineData("pressed", "pressed", null, true)]
    [InlineData("full.normal", null, "full", true)]
    [InlineData("full.pressed", "pressed", "full", true)]
    [InlineData("full.pressed", "pressed", null, false)]
    [InlineData("fuller.pressed", "pressed", "full", false)]
    [InlineData("full", "", "full", false)]
    [InlineData(null, "", "full", false)]
    public void A_prefix_and_a_state_make_a_full_name(string? full, string? state, string? prefix, bool matches) =>
        Assert.Equal(matches, UIAnimationStateMachineData.EqualToFullyQualifiedState(full, state, prefix));

    [Fact]
    public void A_state_sets_out_from_where_things_are_and_reports_its_end_once()
    {
        Play("up", quarters: 2);
        Play("high", quarters: 2);
        Assert.Equal(125, Y);

        Play("high", quarters: 6);
        Assert.Equal((200, false), (Y, _animator.Enabled));
        Assert.Equal(["high"], _completed);
    }

    [Fact]
    public void The_way_back_takes_as_long_as_the_way_so_far_unless_the_state_says_otherwise()
    {
        Play("up", quarters: 2);
        Play("no such state", quarters: 1);
        Assert.Equal(25, Y);

        _animator.Play("exit", instant: true);
        Assert.Equal((0, 0), (Y, _animator.canvasGroup!.Alpha));
        Play(null, quarters: 1);
        Assert.Equal(0.5f, _animator.canvasGroup.Alpha);
        Assert.Empty(_completed);
    }

    [Theory]
    [InlineData("spin", new float[] { 25, 50, 75, 100, 25, 50, 75, 100, 25 })]
    [InlineData("sway", new float[] { 25, 50, 75, 100, 75, 50, 25, 0, 25 })]
    public void An_endless_state_reports_its_first_cycle_and_leaves_the_others_at_rest(string state, float[] angles)
    {
        _animator.Play("up", instant: true);
        foreach (var angle in angles)
        {
            Play(state, quarters: 1);
            Assert.Equal(angle, _animator.Transform.Rotation);
        }
        Assert.Equal(0, Y);
        Assert.Equal([state], _completed);
    }

    [Fact]
    public void A_later_play_cancels_a_delayed_one_and_switching_off_jumps_to_the_end()
    {
        _animator.Play("high", delay: 0.5f);
        Play("up", quarters: 3);
        _animator.Owner.ActiveSelf = false;
        Assert.Equal((100, false), (Y, _animator.inDelay));
        Assert.Empty(_completed);
    }

    [Fact]
    public void A_state_played_on_hearing_of_an_end_is_not_cut_short()
    {
        _animator.uiEventRelay!.OnCustomEvent += (_, _, _, _) => _animator.Play("high");
        Play("up", quarters: 7);
        Assert.Equal(150, Y);
    }

    [Fact]
    public void A_follower_waits_unless_the_play_is_instant()
    {
        var follower = _animator.Owner.Find("Follower")!.Transform;
        Play("up", quarters: 1);
        Assert.Equal(Vector2.Zero, follower.Position);
        Play("up", quarters: 3);
        Assert.InRange(follower.Position.Y, 1, 50);

        _animator.Play("high", instant: true);
        Assert.Equal(200, follower.Position.Y);
    }

    [Fact]
    public void Materials_move_on_a_copy_until_the_rest_is_reached()
    {
        var (graphic, shared) = (_animator.graphicTarget!, Runtime.Assets.Load<Material>("materials/hologram"));
        Play("grey", quarters: 5);
        Play("flash", quarters: 1);
        Assert.Equal((0.75f, 0.25f), (graphic.Material!.GetFloat("_Grey"), graphic.Material.GetFloat("_Flash")));
        Assert.Equal(0, shared.GetFloat("_Grey"));

        Play(null, quarters: 2);
        Assert.Same(shared, graphic.Material);
    }

    [Fact]
    public void An_effect_plays_in_its_state_only_and_again_when_that_returns()
    {
        var effect = _animator.Owner.GetInChildren<ParticleEmitter>(includeInactive: true)!;
        foreach (var state in (string?[])["spark", null, "spark", "up"])
        {
            Play(state, quarters: 2);
            Assert.Equal(state == "spark", effect.IsPlaying);
        }
    }

    [Fact]
    public void A_button_of_the_kit_shows_its_looks_and_the_family_of_its_prefix()
    {
        var button = Show("""
            <use template="kit/button"><UIAnimator stateMachineData="states/inviting" rectTarget="#"/></use>
            """).Get<VexorButton>()!;
        button.StatePrefix = "automate";
        Assert.Equal("automate.normal", StateOf(button.uiAnimator));

        Host.Run(0.1);
        Host.MovePointer(button.Transform.WorldRect.Center);
        Host.Run(0.2);
        Assert.Equal("automate.highlighted", StateOf(button.uiAnimator));

        Host.Press(button.Transform.WorldRect.Center);
        Host.Run(0.2);
        Assert.Null(StateOf(button.uiAnimator));
        Assert.Equal((6, Vector2.One), (button.Owner.Get<Box>()!.Sink, button.Transform.Scale));
    }

    [Fact]
    public void A_toggle_starts_in_its_look_and_follows_its_value()
    {
        var toggle = Show("""
            <use template="kit/toggle" on="true"><UIAnimator stateMachineData="states/toggle" rectTarget="#"/></use>
            """).Get<VexorToggle>()!;
        Assert.Equal(new Vector2(1.1f), toggle.Transform.Scale);

        Host.Step();
        Host.Click(toggle.Owner);
        Assert.Equal("off_highlighted", StateOf(toggle.uiAnimator));
        toggle.Interactable = false;
        Assert.Equal("disabled", StateOf(toggle.uiAnimator));
    }

    private static string? StateOf(UIAnimator? animator) => animator!.StateMachine!.CurrentState?.stateName;

    private void Play(string? state, int quarters)
    {
        _animator.Play(state);
        Host.Run(quarters * 0.25, step: 0.25);
    }
}
