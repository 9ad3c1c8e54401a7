using Engine;
using Engine.Authoring;
using Engine.Hosting;
using Engine.Widgets;
using Game.Ui;

namespace Game.Tests.Ui;

/// <summary>The manager and the life of a panel, with panels made from the kit.</summary>
public sealed class PanelStackTests : TestGame
{
    private const int Base = 0, Screen = 2, Popup = 3, Dialog = 7;

    private readonly UIMgr _ui;
    private readonly List<string> _heard = [];

    public PanelStackTests()
    {
        _ui = Provide(new UIMgr(autoEnterSinglePanel: false));
        _ui.OnPanelEntered += panel => _heard.Add($"+{panel.Owner.Name}");
        _ui.OnPanelExited += panel => _heard.Add($"-{panel.Owner.Name}");
        _ui.OnCoveredChanged += covered => _heard.Add($"covered:{covered}");
        _ui.OnUILockedChanged += locked => _heard.Add($"locked:{locked}");
        Spawn<UIKeyInputHandler>();
    }

    private string Stack => string.Join(' ', _ui.ActivePanels.Select(panel => panel.Owner.Name));

    private string Heard => string.Join(' ', _heard);

    [Fact]
    public void Panels_stack_by_layer_and_displace_their_rivals_and_the_popups_above()
    {
        var overlay = Open("A", Base, exclusive: false);
        Open("B", Base);
        Open("C", Popup);
        Open("Q", Dialog);
        Assert.Equal("A B C Q", Stack);

        Open("D", Screen);
        Open("E", Base);
        Open("F", Base, exclusive: false);
        Assert.Equal("F A E D Q", Stack);
        Assert.Equal("covered:True +A +B +C +Q -C +D -B +E +F", Heard);
        Assert.Equal([100, 100, 100, 300, 800], _ui.ActivePanels.Select(panel => panel.canvas!.SortOrder));
        Assert.False(_ui.IsPanelHighestShown(overlay));
    }

    [Fact]
    public void Only_exclusive_panels_count_as_lying_above()
    {
        var home = Open("Home", Base);
        Open("Hint", Dialog, exclusive: false);
        Assert.True(_ui.IsPanelHighestShown(home));
    }

    [Fact]
    public void The_interface_is_locked_from_the_first_lock_to_the_last_release()
    {
        var panel = Open("A", Base);
        _heard.Clear();

        _ui.AddLock("x");
        _ui.AddLock("x");
        using (_ui.MakeLockScope("y"))
        {
            _ui.RemoveLock("x");
            Assert.False(panel.canvasGroup.Interactable || _ui.IsWorldBlocked());
            Assert.Equal(SelectionState.Normal, panel.EscapeButton!.State);
        }
        _ui.LockUIQuiet();
        _ui.IsUILocked = false;

        Assert.Equal("locked:True locked:False locked:False", Heard);
        Assert.True(panel.canvasGroup.Interactable && _ui.IsWorldBlocked());
    }

    [Fact]
    public void The_back_key_goes_to_the_highest_panel_with_a_button_for_it_and_not_through_a_lock()
    {
        Open("A", Base);
        Open("B", Screen);
        Open("C", Popup).EscapeButton!.Interactable = false;

        _ui.IsUILocked = true;
        Host.Tap(Key.Escape);
        Assert.Equal("A B C", Stack);

        _ui.IsUILocked = false;
        Host.Tap(Key.Escape);
        Assert.Equal("A C", Stack);
    }

    [Fact]
    public void A_moving_panel_is_usable_once_it_has_arrived_and_seen_until_it_has_left()
    {
        var panel = Open("A", Popup, moves: true);
        Assert.False(panel.canvasGroup.Interactable);
        Host.Run(0.2);
        Assert.True(panel.Body.Transform.Scale.X > 1);
        Host.Run(0.2);
        Assert.Equal((true, 1, 1), (panel.canvasGroup.Interactable, panel.canvasGroup.Alpha, panel.Body.Transform.Scale.X));

        panel.Close();
        Assert.Equal((false, true, 0), (panel.canvasGroup.Interactable, panel.Body.IsActive, panel.Exits));
        Host.Run(0.2);
        Assert.Equal((false, false, 1), (panel.canvas!.Enabled, panel.Body.IsActive, panel.Exits));
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(true, 0.1)]
    [InlineData(false, 0)]
    public void A_panel_that_is_opened_again_while_it_leaves_stays(bool moves, double after)
    {
        var panel = Open("A", Popup, moves: moves);
        Host.Run(0.5);
        if (after == 0)
            panel.Closed += panel.Open;
        panel.Close();
        Host.Run(after);
        panel.Open();
        Host.Run(0.5);

        Assert.True(panel is { IsOpen: true, Body.IsActive: true, canvasGroup: { Interactable: true, Alpha: 1 }, Exits: 0 });
    }

    [Fact]
    public void A_panel_does_not_wait_for_a_motion_that_it_lacks()
    {
        var root = SceneObject.Detached("Bare");
        var panel = root.Add(new Probe { waitForInteractable = true, uiEventRelay = root.Add<UIEventRelay>() });
        root.SetParent(null);

        panel.Open();
        Assert.True(panel.canvasGroup is { Interactable: true, Alpha: 1 });
        panel.Close();
        Assert.Equal(1, panel.Exits);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Children_that_start_active_run_for_two_frames_and_stay_only_if_it_was_opened(bool opened)
    {
        var root = SceneObject.Detached("Eager");
        var child = new SceneObject("Child", root);
        var panel = root.Add<Probe>();
        root.SetParent(null);
        if (opened)
            panel.Open();

        Assert.False(panel.isInitialized);
        Host.RunFrames(2);
        Assert.Equal((true, opened), (panel.isInitialized, child.IsActive));
    }

    [Fact]
    public void A_panel_that_a_listener_closes_while_it_opens_is_not_announced_afterwards()
    {
        var first = Open("A", Screen);
        var third = Open("C", Screen, opens: false);
        first.Closed += third.Close;
        third.Open();

        Assert.True(third.IsClosed);
        Assert.DoesNotContain("+C", _heard);
    }

    [Theory]
    [InlineData(0.05)]
    [InlineData(0.15)]
    public void A_panel_that_closes_within_the_delay_of_its_relay_goes_and_can_come_again(double after)
    {
        var panel = Open("A", Popup, moves: true, opens: false);
        panel.uiEventRelay!.delayTime = 0.1f;

        panel.Open();
        Host.Run(after);
        panel.Close();
        Host.Run(1.5);
        Assert.Equal((false, 1), (panel.Body.IsActive, panel.Exits));

        panel.Open();
        Host.Run(1);
        Assert.True(panel is { Body.IsActive: true, canvasGroup: { Interactable: true, Alpha: 1 } });
    }

    [Fact]
    public void A_look_that_is_sent_to_the_animator_of_an_open_panel_plays()
    {
        var panel = Open("A", Popup, moves: true);
        Host.Run(0.5);
        List<string?> played = [];
        panel.Owner.Get<UIAnimator>()!.OnStateBegin += (state, _) => played.Add(state);

        panel.RelayCustomEvent(UIAnimator.ExitState);
        Host.Run(0.1);
        Assert.Equal([UIAnimator.ExitState], played);
    }

    [Fact]
    public void A_panel_that_is_to_be_seen_first_catches_the_clicks_of_its_first_second()
    {
        var panel = Open("A", Popup, opens: false);
        var clicks = 0;
        panel.closeButton!.Clicked.Add(() => clicks++);
        panel.SecondsToSee = 1;
        panel.Open();

        for (var click = 0; click < 8; click++)
        {
            Host.Click(panel.closeButton.Owner);
            Host.Run(0.05);
        }
        Assert.Equal((0, true), (clicks, panel.canvasGroup.BlocksPointer));

        Host.Run(0.5);
        Host.Click(panel.closeButton.Owner);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Such_a_panel_is_not_seen_for_longer_because_a_frame_hangs()
    {
        var panel = Open("A", Popup, opens: false);
        panel.SecondsToSee = 1;
        panel.Open();
        Host.Step(5);

        Host.Click(panel.closeButton!.Owner);
        Assert.True(panel.IsOpen);

        Host.Run(0.7);
        Host.Click(panel.closeButton.Owner);
        Assert.False(panel.IsOpen);
    }

    [Theory]
    [InlineData(0.05)]
    [InlineData(0.4)]
    public void Clicking_that_simply_goes_on_does_nothing_to_a_panel_that_waits_for_a_pause(double pause)
    {
        var panel = Open("A", Popup, opens: false);
        var clicks = 0;
        panel.closeButton!.Clicked.Add(() => clicks++);
        (panel.SecondsToSee, panel.WaitsForPause) = (1, true);
        Host.Click(Vector2.Zero);
        panel.Open();

        for (var end = Time.RealSinceStart + 4; Time.RealSinceStart < end; Host.Run(pause))
            Host.Click(panel.closeButton.Owner);
        Assert.Equal(0, clicks);

        Host.Run(0.6);
        Host.Click(panel.closeButton.Owner);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void An_open_panel_keeps_what_it_was_opened_for()
    {
        var panel = Open("A", Popup, opens: false);

        _ui.GotoPanel<Probe>(probe => probe.Subject = "first");
        _ui.GotoPanel<Probe>(probe => probe.Subject = "second");
        Assert.Equal("first", panel.Subject);

        panel.Close();
        _ui.GotoPanel<Probe>(probe => probe.Subject = "third");
        Assert.Equal("third", panel.Subject);
    }

    [Fact]
    public void A_relay_drops_what_comes_during_its_delay_but_not_for_ever_once_it_was_switched_off()
    {
        var relay = new SceneObject("Relay").Add(new UIEventRelay { delayTime = 0.2f });
        relay.OnEvent += (type, _, _) => _heard.Add($"{type}");
        relay.DoRelay(UIEventType.Open);
        relay.DoRelay(UIEventType.Close);
        Host.Run(0.3);
        relay.DoRelay(UIEventType.Open);
        relay.Owner.ActiveSelf = false;
        relay.Owner.ActiveSelf = true;
        relay.DoRelay(UIEventType.Close);
        Host.Run(0.3);

        Assert.Equal("Open Close", Heard);
    }

    [Fact]
    public void A_receiver_that_is_destroyed_before_its_relay_hears_no_more()
    {
        var relay = new SceneObject("Relay").Add<UIEventRelay>();
        var row = new SceneObject("Row").Add(new Receiver(_heard) { uiEventRelay = relay });
        relay.DoRelay(UIEventType.Open);
        row.Owner.DestroyNow();
        relay.DoRelay(UIEventType.Close);

        Assert.Equal("Open", Heard);
    }

    [Theory]
    [InlineData("close", "enabled alive")]
    [InlineData("disable", "open alive")]
    [InlineData("destroy", "")]
    public void Subscriptions_end_with_what_they_were_made_for(string ending, string stillHeard)
    {
        var panel = Open("A", Popup);
        var signal = new Signal();
        List<string> heard = [];
        panel.Listen(signal, heard);

        if (ending is "close")
            panel.Close();
        else if (ending is "disable")
            panel.Enabled = false;
        else
            panel.Owner.DestroyNow();
        signal.Raise();

        Assert.Equal(stillHeard, string.Join(' ', heard));
    }

    private Probe Open(string name, int layer, bool exclusive = true, bool moves = false, bool opens = true)
    {
        var holder = SceneObject.Detached("Holder");
        var root = Runtime.Assets.Load<Template>("kit/popup").Instantiate(holder);
        root.Name = name;
        var panel = root.Add(new Probe
        {
            LayerId = UILayerConfig.Load().Layers[layer].Id,
            ExclusiveToLayer = exclusive,
            closeButton = root.Find("Body/Card/Close")!.Get<Button>(),
            uiEventRelay = moves ? root.Get<UIEventRelay>() : null,
            waitForInteractable = moves,
        });
        root.MoveToScene(Runtime.Scenes.Active);
        if (opens)
            panel.Open();
        return panel;
    }

    private sealed class Probe : UIPanel
    {
        public int Exits { get; private set; }

        public string? Subject { get; set; }

        public SceneObject Body => Owner.Find("Body")!;

        public void Listen(Signal signal, List<string> heard)
        {
            WhileOpen.Listen(signal, () => heard.Add("open"));
            WhileEnabled.Listen(signal, () => heard.Add("enabled"));
            WhileAlive.Listen(signal, () => heard.Add("alive"));
        }

        protected override void OnExitComplete() => Exits++;
    }

    private sealed class Receiver(List<string> heard) : UIEventReceiver
    {
        public override void ProcessRelay(UIEventType type, float delay = 0, bool begin = true) => heard.Add($"{type}");
    }
}
