using Engine;
using Game.Bundles;
using Game.Framework;
using Game.Shell;
using Game.Ui;

namespace Game.Tests.Ui;

public sealed class PanelLoadingTests : PanelGame
{
    [Fact]
    public void The_table_knows_what_the_start_up_needs()
    {
        UIPanelMapping_Game.Init();
        var rows = UIPanelMapping.GetEntryList();

        Assert.Equal(
            ["confirm_panel", "inputpopuppanel", "eventpurchasecancelledpopuppanel", "mainhudpanel", "idlepanelantfarm"],
            UIPanelMapping.GetImmediateDownloadList());
        Assert.Equal(
            ["LoadingSpinnerPanel", "LoadingWidget", "TutorialMask"],
            rows.Where(row => row.instantiateType == InstantiationType.Immediate).Select(row => row.sceneName));
        Assert.Equal([typeof(ErrorPanel)], rows.Select(row => row.systemType).Where(type => !UIPanelMapping.CanLoad(type)));
    }

    [Fact]
    public void Requests_share_one_load_under_a_lock_which_an_action_that_throws_cannot_keep()
    {
        List<string> done = [];
        var first = Panels.EnsurePanel<InputPopupPanel>(_ => throw new InvalidOperationException("clumsy"));
        var second = Panels.EnsurePanel<InputPopupPanel>(_ => done.Add("second"));
        Assert.True(first == second && Panels.IsAnyUILocked);

        Host.RunUntil(() => first.IsLoaded);
        Panels.EnsurePanel<InputPopupPanel>(_ => done.Add("at once"));

        Assert.Equal(["second", "at once"], done);
        Assert.False(Panels.IsAnyUILocked);
        Assert.Single(Panels.AllPanels);
        Assert.Contains("clumsy", Assert.Single(TakeErrors()));
    }

    [Theory]
    [InlineData("no_such_bundle", "Lost")]
    [InlineData("confirm_panel", "NoSuchScene")]
    [InlineData("ui", "icons")]
    public void A_failed_load_unlocks_tells_the_player_and_is_tried_afresh(string bundle, string scene)
    {
        UIPanelMapping.AddPanel(typeof(Lost), bundle, scene);
        for (var attempt = 0; attempt < 2; attempt++)
        {
            var future = Panels.GotoPanel<Lost>();
            Assert.True(future.Error is null && Panels.IsAnyUILocked);
            var error = AwaitPanel<ErrorPanel>();

            Assert.True(future.Error is not null && !Panels.IsAnyUILocked);
            Assert.NotEmpty(TakeErrors());
            Assert.DoesNotContain(bundle, Bundles.GetActivelyLoadedBundlesDebug());
            error.Close();
        }
    }

    [Fact]
    public void A_request_that_throws_leaves_no_load_for_the_next_to_wait_on()
    {
        ServiceManager.Remove<AssetBundleManager>();
        Assert.Throws<InvalidOperationException>(Panels.GotoPanel<ConfirmationPopupPanel>);

        Provide(Bundles);
        Panels.GotoPanel<ConfirmationPopupPanel>();
        AwaitPanel<ConfirmationPopupPanel>();
    }

    [Fact]
    public void A_scene_without_the_panel_is_a_failed_load()
    {
        UIPanelMapping.AddPanel(typeof(Lost), "confirm_panel", "ConfirmationPopupPanel");
        Panels.GotoPanel<Lost>();
        AwaitPanel<ErrorPanel>();

        Assert.False(Panels.IsAnyUILocked);
        Assert.Contains("Lost cannot be loaded", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_panel_that_was_destroyed_is_loaded_again()
    {
        Panels.GotoPanel<ConfirmationPopupPanel>();
        AwaitPanel<ConfirmationPopupPanel>().Owner.DestroyNow();

        Panels.GotoPanel<ConfirmationPopupPanel>();
        Assert.True(AwaitPanel<ConfirmationPopupPanel>().IsAlive());
    }

    [Fact]
    public void An_unknown_panel_is_refused_before_anything_is_locked()
    {
        Assert.Throws<ArgumentException>(() => Panels.GotoPanel<Lost>());
        Assert.False(Panels.IsAnyUILocked);
    }

    private sealed class Lost : UIPanel;
}
