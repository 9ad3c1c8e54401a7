using Engine;
using Engine.Drawing;
using Engine.Typography;
using Game.Shell;
using Game.Tests.Ui;
using Game.Ui;

namespace Game.Tests.Shell;

/// <summary>The small components that any scene may carry, written as they would be there.</summary>
public sealed class SmallWidgetTests : CanvasTest
{
    private const string Lit = "kit/close", Out = "kit/gloamling", Lock = "kit/moth";

    [Theory]
    [InlineData("Image")]
    [InlineData("LayeredImage")]
    public void A_swapper_shows_the_state_in_the_set_and_keeps_its_picture_where_that_has_none(string kind)
    {
        var shown = Show($"""
            <object><{kind}/><UIAnimator stateMachineData="states/button"/>
              <VexorSpriteSwapper><spriteSets>
                <item name="lamp">
                  <states><item stateName="normal" sprite="{Out}"/><item stateName="pressed" sprite="{Lit}"/></states>
                </item>
                <item name="locked"><states><item stateName="pressed" sprite="{Lock}"/></states></item>
              </spriteSets></VexorSpriteSwapper>
            </object>
            """);
        var (animator, swapper) = (shown.Get<UIAnimator>()!, shown.Get<VexorSpriteSwapper>()!);

        animator.Play("pressed");
        AssertShows(Lit, shown);
        Assert.True(swapper.ChangeSpriteSet("locked"));
        animator.Play(null);
        AssertShows(Lock, shown);
        Assert.Contains("Could not locate the state normal", Assert.Single(TakeErrors()));

        Assert.True(swapper.ChangeSpriteSet("lamp"));
        AssertShows(Out, shown);
        Assert.False(swapper.ChangeSpriteSet("unknown") || swapper.ChangeSpriteSet("lamp"));
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void A_borrowed_default_picture_shows_only_in_the_default_state_and_can_be_given_back()
    {
        var shown = Show($"""
            <object><Image/><UIAnimator stateMachineData="states/button"/>
              <QZSVGButton><svgStates>
                <item stateName="default" sprite="{Out}"/><item stateName="pressed" sprite="{Lit}"/>
                <item stateName="disabled" sprite="{Lock}"/>
              </svgStates></QZSVGButton>
            </object>
            """);
        var (animator, button) = (shown.Get<UIAnimator>()!, shown.Get<QZSVGButton>()!);

        animator.Play("pressed");
        Assert.True(button.ChangeDefaultToState("disabled"));
        AssertShows(Lit, shown);
        animator.Play(null);
        AssertShows(Lock, shown);
        Assert.True(button.RestoreLastDefaultState());
        AssertShows(Out, shown);
    }

    [Fact]
    public void Colours_are_swapped_on_a_copy_even_before_the_first_frame()
    {
        var shown = Show("""
            <object><Image material="materials/recolor"/><VexorMaskableColorSwapper swappedRedColor="#000000"/></object>
            """);
        var own = shown.Get<Image>()!.Material!.GetColor("_RedColor");

        shown.Get<VexorMaskableColorSwapper>()!.SetSwapped();
        Host.Step();
        Assert.Equal(Color.Black, shown.Get<Image>()!.Material!.GetColor("_RedColor"));
        Assert.NotEqual(Color.Black, Runtime.Assets.Load<Material>("materials/recolor").GetColor("_RedColor"));

        shown.Get<VexorMaskableColorSwapper>()!.SetDefault();
        Assert.Equal(own, shown.Get<Image>()!.Material!.GetColor("_RedColor"));
    }

    [Theory]
    [InlineData(-1, "materials/dull")]
    [InlineData(1, "materials/grey")]
    [InlineData(7, "materials/grey")]
    public void A_rarity_beyond_the_list_takes_its_nearest_end(int rarity, string material)
    {
        Mount("test", ("rarities.xml", """<RarityMaterialConfig rarityMaterials="materials/dull materials/grey"/>"""));
        var shown = Show("""<object><Image/><RarityMaterialDisplay graphic="#" config="test/rarities"/></object>""");
        shown.Get<RarityMaterialDisplay>()!.Set(rarity);
        Assert.Same(Runtime.Assets.Load<Material>(material), shown.Get<Image>()!.Material);
    }

    [Fact]
    public void A_count_hides_at_zero_also_if_that_is_its_first()
    {
        var shown = Show("""<object><Text/><CanvasGroup/><NotificationIcon countTxt="#"/></object>""");
        foreach (var (count, alpha) in new[] { (0, 0f), (12, 1), (0, 0) })
        {
            shown.Get<NotificationIcon>()!.SetCount(count);
            Assert.Equal(($"{count}", alpha), (shown.Get<Text>()!.Value, shown.Get<CanvasGroup>()!.Alpha));
        }
    }

    [Theory]
    [InlineData("https://example.org/terms", 1)]
    [InlineData("file:///etc/passwd", 0)]
    public void A_link_opens_only_if_it_is_a_web_address(string address, int opened)
    {
        var shown = Show("""<object size="600 80"><Text align="center" catchesPointer="true"/><OpenHyperlinks/></object>""");
        shown.Get<Text>()!.Value = $"<link={address}>Our terms of service</link>";
        Host.Step();

        Host.Click(shown.Transform.WorldRect.Min + Vector2.One);
        Host.Click(shown);
        Assert.Equal(opened, Host.OpenedLinks.Count);
    }

    [Fact]
    public void A_world_is_drawn_only_while_it_is_the_current_one_and_uncovered()
    {
        Provide(new UIMgr(autoEnterSinglePanel: false));
        var game = Provide(new GameService());
        var world = Show("""<object><WorldWindow/><CoveringWorldCameraDisabler worldMode="idle"/></object>""")
            .Get<WorldWindow>()!;
        var cover = Spawn<Cover>();
        Assert.True(world.Enabled);

        cover.Open();
        Assert.False(world.Enabled);
        game.CurrentWorldMode = GameService.WorldMode.BossFight;
        cover.Close();
        Assert.False(world.Enabled);
        game.CurrentWorldMode = GameService.WorldMode.Idle;
        Assert.True(world.Enabled);
    }

    private static void AssertShows(string picture, SceneObject shown) =>
        Assert.Same(Runtime.Assets.Load<Picture>(picture), shown.Get<Image>()?.Picture ?? shown.Get<LayeredImage>()!.Picture);

    private sealed class Cover : UIPanel;
}
