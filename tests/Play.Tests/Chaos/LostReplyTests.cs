/*
 * Plays each named deed in a fresh game and compares the outcome on a working line with that on a
 * line that loses replies. The table holds a starting place, starting goods and the steps to play;
 * Begin sets the game up, the steps run, and Outcome gathers the rewards shown and the goods
 * owned. A second test silences the line at the moment of the claim and goes through the restart
 * that the game offers. A third does the same kind of check for deleting an account. DeedGame adds
 * the waiting, claiming and panel handling that the deeds share.
 */
using Backend;
using Engine.Hosting;
using Game.Account;
using Game.Ads;
using Game.Collection;
using Game.DevConsole;
using Game.Framework;
using Game.IdleScreen;
using Game.Live;
using Game.Online.GameServer;
using Game.Online.GameServer.Purchasing;
using Game.Online.Platform;
using Game.Online.Resources;
using Game.Rewards;
using Game.Rewards.Core.Loot;
using Game.Shell;
using Game.Social;
using Game.Store;
using Game.Ui;
using Play.Tests.Live;
using Play.Tests.Outside;
using static Play.Tests.PlayedGame;

namespace Play.Tests.Chaos;

/// <summary>
/// Everything that spends, pays, claims or decides is done twice: on a line that works, and on a <see cref="LossyLine"/>. Both
/// must show the same and leave the same behind.
/// </summary>
public sealed class LostReplyTests
{
    /// <summary>
    /// Handed to HeadStart as goods owned, so that no deed with a price fails for lack of means.
    /// Deeds that need levels append them.
    /// </summary>
    private const string Rich =
        "3000 brass, 90 sunstone, 90 maple, 60 nightgown, 40 dew_catcher, 20 button, 20 ribbon, 20 feather";

    /// <summary>
    /// The key is the name of the test case. The second argument of the steps collects lines for
    /// the outcome, for results that would not show among the possessions.
    /// </summary>
    private static readonly Dictionary<string, Deed> Deeds = new()
    {
        ["a level, an outfit and a machine"] = new("glasshouse", $"{Rich}, maple level 1, nightgown level 1", (game, _) =>
        {
            var (maple, nightgown) = (Held<Agent>("agent.maple"), ResourceCache.Current.GetCached("costume.nightgown")!.id);
            game.Ask(done => AgentController.PurchaseLevelUp(maple, done, Fail));
            game.Ask(NetMsg.Post("agent/purchase_level_for_hard_currency").Param("id", maple.id).Param("price", 99));
            game.Ask(AgentController.PurchaseCostumeLevelUp(nightgown));
            var machine = Held<GeneratorUpgrade>("idle_generator.dew_catcher").id;
            game.Ask(NetMsg.Post("idle/purchase_generator_level").Param("id", machine));
            // Takes no callback to wait for, so the game runs on for five seconds to let the
            // request go out and be answered.
            maple.EquipCostume(nightgown);
            game.Host.Run(5, step: 0.1);
        }),
        ["a swap that is made"] = new("glasshouse", Rich, (game, _) =>
        {
            // The trade may still be empty at the start, and only a populated one can be executed
            // or dismissed.
            Populate(game);
            game.Ask(done => TradeController.Execute(Trade.id, 0, _ => done(), Fail));
        }),
        ["a swap that is declined"] = new("glasshouse", Rich, (game, shown) =>
        {
            Populate(game);
            game.Ask(TradeController.Dismiss(Trade.id));
            // Declining need not change what is owned, so the new state is noted to give the
            // outcome something to compare.
            shown.Add($"{Trade.state}");
        }),
        ["a goal and a milestone"] = new("clock_row", "", (game, _) =>
        {
            game.ClaimAGoal();
            game.GiveGlim(1_000_000);
            Simulation.CurrentStage!.generators[0].IncrementGeneratorUnit(15);
            // Gives the game time to send the new units before the reward for them is asked for.
            game.Host.Run(10, step: 0.25);
            ZinnowRewardMoment.Show(Simulation.ServerContent, 0, null, wait: true);
        }),
        ["a lamp"] = new("clock_row", "", (game, _) =>
        {
            GameCommands.godMode = true;
            game.ClaimAGoal();
            game.Click(Display.ascensionButton);
            game.Click(game.Await<AscensionPopupPanel>().okButton);
            game.SkipFight(score: 350);
            // The flag is static and would outlive this game, so it is put back before Outcome
            // starts the game again.
            GameCommands.godMode = false;
        }),
        ["a parcel for sunstones"] = new("glasshouse", Rich, (game, shown) => Buy(game, shown, "good_parcel")),
        ["a parcel for a chit"] = new("glasshouse", "", (game, shown) => Buy(game, shown, "on_the_house")),
        ["sunstones at the till"] = new("bakehouse_again", "", (game, shown) => Buy(game, shown, "handful", () =>
            game.Click(game.Settled<TillPanel>().ringButton))),
        ["a playbill on a machine"] = new("observatory", "", (game, _) =>
        {
            // Exactly one machine may offer the ad, or Single throws.
            var row = Screen.generatorUIs.Single(each => each.directRewardAd!.ActiveSelf);
            Screen.ScrollToRoom(row.listIndex + 1);
            game.Host.Run(0.5);
            game.Click(row.directRewardAdButton!);
            game.Click(game.Await<AdsConfirmationPopup>().confirmButton);
            game.ReadPlaybill();
        }),
        ["a visitor"] = new("clock_row", "", (game, _) =>
        {
            // Looked up afresh at each use, because the visitor comes and goes while the game
            // runs.
            IdleGeneratorUI? Visited() => Screen.generatorUIs.SingleOrDefault(row => row.floatingAdButton!.IsRunning);
            game.Host.RunUntil(() => Visited() is not null, withinSeconds: 320, step: 0.25);
            Screen.ScrollToRoom(Visited()!.listIndex + 1);
            game.Host.Run(2, step: 0.25);
            game.Click(Visited()!.floatingAdButton!);
            game.Click(game.Await<FloatingAdPopupPanel>().collectButton);
        }),
        ["a visit, an errand and a present of the platform"] = new("great_lamp", "odo level 4", (game, shown) =>
        {
            SocialFollowComponent.RequestReward(SocialFollowComponent.SocialMediaType.website);
            game.Ask(NetMsg.Post("errands/claim").Param("errand", "member_level"));
            game.Ask(done => Platform.Calendars.Claim("first_week").Then(_ => done()).Error(error => Assert.Fail($"{error}")));
        }),
        ["a post on the noticeboard"] = new("glasshouse", "", (game, _) =>
        {
            SocialShareButton.StaticOnClickAuthorize();
            NoticeboardPage.Sign(game.Host);
            game.Click(game.Await<SocialShareRewardConfirmPopup>().confirmButton);
        }),
        ["the prizes of First Spark"] = new("clock_row", "", (game, _) => game.PlayEvent())
        {
            Events = HeadStartEvents.All,
            Goals = "1 done",
        },
        ["the prizes of a regatta"] = new("glasshouse", "", (game, _) => game.PlayEvent())
        {
            Events = HeadStartEvents.Recurring,
        },
        ["an account of one's own"] = new("glasshouse", "", (game, shown) =>
        {
            game.Click(Display.gamesettingsButton);
            game.Click(game.Await<GameSettingsMenu>().accountButton);
            var panel = game.Await<AccountSettingsPanel>();
            panel.OpenCreateAccountPanel();
            (panel.createEmail.Value, panel.createPassword.Value) = ("wick@example.org", "moth to a flame");
            panel.createPasswordConfirm.Value = panel.createPassword.Value;
            panel.CreateAccountClicked();
            // An account changes no possessions, so the words of the dialog and the e-mail address
            // stand for the result.
            shown.AddRange(Read(game.Await<ConfirmationPopupPanel>()));
            shown.Add($"{Platform.User.email}");
        }),
        ["the gifts of the notices"] = new("glasshouse", "", (game, _) =>
        {
            game.Click(Display.gamesettingsButton);
            game.Click(game.Await<GameSettingsMenu>().bulletinButton);
            game.Host.RunUntil(() => game.Await<BulletinPanel>().collectAllButton.Interactable, step: 0.1);
            // Called only after the panel has loaded its notices, because a test may silence the
            // line here.
            game.BeforeAsking();
            game.Click(game.Await<BulletinPanel>().collectAllButton);
        }),
        ["the gift of a curio"] = new("glasshouse", "", (game, _) =>
        {
            game.Click(EventGame.EventButton);
            game.Join();
            game.Give("collector.curio_banjo", 1);
            game.Dismiss();
            // The curio was earned inside the event, and is collected after switching back.
            game.Switch();
            game.BeforeAsking();
            CollectorHelper.CollectFromCollector((CollectorArchetype)ResourceCache.Current.GetCached("collector.curio_banjo")!);
        })
        {
            Events = HeadStartEvents.Recurring,
        },
        ["a level with a click"] = new("glasshouse", $"{Rich}, maple level 1", (game, _) =>
        {
            AgentDetailsPanel.OpenWith(Held<Agent>("agent.maple"), backAction: null);
            var button = game.Settled<AgentDetailsPanel>().purchaseButton!;
            // The panel is open and settled by now, so a line silenced here affects the purchase
            // and not the way to it.
            game.BeforeAsking();
            game.Click(button);
        }),
    };

    /// <summary>
    /// Drawn from the table, so a deed added there is tested on both lines without further work.
    /// </summary>
    public static TheoryData<string> Names => [.. Deeds.Keys];

    private static PlatformService Platform => ServiceManager.Resolve<PlatformService>();

    /// <summary>
    /// Read from the server content at each use, so the state seen after a request is the current
    /// one.
    /// </summary>
    private static TradeStatus Trade => Simulation.ServerContent.trade!;

    [Theory]
    [MemberData(nameof(Names))]
    public void Whatever_gets_lost_on_the_way_is_paid_once_and_shown_once(string name)
    {
        // The working line sets the standard. A payment made twice would change the possessions,
        // and a reward shown twice would add a line.
        var expected = Outcome(Deeds[name], isLossy: false);
        Assert.Equal(expected, Outcome(Deeds[name], isLossy: true));
    }

    /// <summary>
    /// Only deeds that call BeforeAsking can stand here. With any other the line would never fall
    /// silent, and the wait for the error dialog would fail.
    /// </summary>
    [Theory]
    [InlineData("a level with a click")]
    [InlineData("the gift of a curio")]
    [InlineData("the prizes of First Spark")]
    [InlineData("the prizes of a regatta")]
    [InlineData("the gifts of the notices")]
    public void What_was_done_although_no_reply_ever_came_is_there_after_the_restart_that_the_game_offers(string name)
    {
        var expected = Outcome(Deeds[name], isLossy: false);
        using var game = new DeedGame();
        var line = game.LoseReplies();
        // Set before the deed begins but run by the deed itself, so that starting up and finding
        // the button still get their answers.
        game.BeforeAsking = () => line.Mute = "";
        Begin(game, Deeds[name]);

        Deeds[name].Do(game, []);
        game.Host.Run(10, step: 0.1);
        // The hint appears while the game is still waiting, and the error dialog follows only
        // later, so the two are checked in this order.
        Assert.Contains(game.Host.ReadScreen(), seen => seen.Words == LanguageManager.Get("NoAnswerYet"));
        game.Look($"no-answer-yet {name}");
        Assert.Contains(LanguageManager.Get("ErrorMayBeDoneText"), Read(game.Await<ErrorPanel>()));
        game.Look($"no-answer {name}");

        // What the player has done meanwhile is sent before the restart.
        Simulation.CurrentStage!.generators[0].IncrementGeneratorUnit(1);
        // Read after the increment, so the count holds the unit that was added while the dialog
        // was open.
        var units = Units();
        game.AwaitRestart(() =>
        {
            // Enter accepts the restart. The line stays silent for three more seconds and is
            // opened only then, so that the new start can get its replies.
            game.Host.Tap(Key.Enter);
            game.Host.Run(3, step: 0.1);
            line.Mute = null;
        });
        game.TakeErrors();

        Assert.Equal(units, Units());
        // The expected list begins with the rewards shown, which this test does not collect. With
        // 2 rewards and 30 possessions, only the last 30 lines are compared.
        Assert.Equal(game.Possessions(), expected.TakeLast(game.Possessions().Count));

        static int Units() => Simulation.CurrentStage!.generators[0].generatorSavedData.generatorUnit;
    }

    [Fact]
    public void A_deletion_whose_reply_is_lost_is_told_as_done()
    {
        using var game = new DeedGame();
        game.LoseReplies();
        game.Start();
        game.Host.Run(10, step: 0.25);
        game.Dismiss();
        // Noted before the deletion, to prove at the end that the restart has brought a different
        // player.
        var player = PlayerId;
        game.Click(Display.gamesettingsButton);
        game.Click(game.Await<GameSettingsMenu>().accountButton);

        var panel = game.Await<AccountSettingsPanel>();
        panel.OpenConfirmDeletePanel(deleteAll: true);
        panel.confirmDeleteInput.Value = "DELETE";
        panel.DeleteAllAccount();
        Assert.Contains("All gone", Read(game.Await<ConfirmationPopupPanel>()));
        game.AwaitRestart(() => game.Host.Tap(Key.Escape));

        Assert.NotEqual(player, PlayerId);
        // The old player's token is refused after the deletion, so errors about it are accepted,
        // and any other fails the test. No errors at all pass too.
        Assert.All(game.TakeErrors(), error => Assert.Contains("TokenError", error));
    }

    /// <summary>The rewards that were shown, and what the player owns in the end.</summary>
    private static List<string> Outcome(Deed deed, bool isLossy)
    {
        using var game = new DeedGame();
        var line = isLossy ? game.LoseReplies() : null;
        Begin(game, deed);
        // Taken after Begin, so that the goods of the head start do not count as an effect of the
        // deed.
        var (before, outcome) = (game.Possessions(), new List<string>());

        deed.Do(game, outcome);
        // Rewards may appear some time after the deed's last step, so the game is watched until it
        // is quiet.
        game.WatchRewards(outcome);

        var owned = game.Possessions();
        // Guards against a deed that does nothing, which would otherwise agree with itself on both
        // lines.
        Assert.NotEqual(before, [.. outcome, .. owned]);
        // A request that is sent again after a lost reply must be answered as a success, not
        // refused as already done. Without a lossy line there is nothing to check.
        Assert.All(line?.Answered ?? [], answer => Assert.Equal(200, answer.Status));
        // A fresh start loads the possessions again, which shows that the client had not merely
        // imagined them.
        game.Quit();
        game.Start();
        Assert.Equal(owned, game.Possessions());
        // Rewards are sorted because late replies may change the order of panels. Possessions stay
        // last and in their own order, as the restart test takes them from the end.
        return [.. outcome.Order(), .. owned];
    }

    private static void Begin(DeedGame game, Deed deed)
    {
        // The clock is set before the start, so that the game finds the regatta already running
        // for an hour.
        game.AdvanceTo(EventGame.RegattaStart.AddHours(1));
        game.Start(new HeadStart(deed.At, deed.Owning) { IsAutomated = true, Events = deed.Events, Goals = deed.Goals });
        // Leaves time for the panels that open at the start, which Dismiss then clears out of the
        // way of the deed's clicks.
        game.Host.Run(10, step: 0.25);
        game.Dismiss();
    }

    private static void Populate(DeedGame game)
    {
        if (Trade.state == TradeStatus.State.Empty)
            game.Ask(done => TradeController.Populate(Trade.id, done, Fail));
    }

    private static void Buy(DeedGame game, List<string> shown, string id, Action? meanwhile = null)
    {
        var offers = Platform.Payments.GetOffers();
        game.Host.RunUntil(() => offers.IsCompleted);
        // Each listing is paired with its store, since the purchase needs both. The id is the
        // third part of the symbol, so a.b.good_parcel matches good_parcel, and exactly one
        // listing may match.
        var (store, listing) = offers.GetResult().stores
            .SelectMany(store => store.listings, (store, listing) => (store, listing))
            .Single(each => each.listing.symbol.Split('.')[2] == id);
        GrantableReward[]? bought = null;
        ServiceManager.Resolve<PurchaseService>().Purchase(
            store, listing, rewards => bought = rewards, error => Assert.Fail(error.ErrorString()));
        // Runs after the purchase has begun and before it is awaited. At the till the purchase
        // cannot finish until this click.
        meanwhile?.Invoke();
        game.Host.RunUntil(() => bought is not null, step: 0.1);
        shown.AddRange(bought!.Select(reward => $"{reward.quantity} of {reward.resource_id}"));
    }

    /// <summary>
    /// The symbol must be cached and the player must hold the item, as neither lookup is checked.
    /// </summary>
    private static T Held<T>(string symbol) where T : RootObject =>
        RootObjectStore.Held<T>(ResourceCache.Current.GetCached(symbol)!.id)!;

    private static void Fail(Response response) => Assert.Fail(response.rawRequest.Text);

    private sealed record Deed(string At, string Owning, Action<DeedGame, List<string>> Do)
    {
        public HeadStartEvents Events { get; init; }

        public string Goals { get; init; } = "";
    }

    private sealed class DeedGame : EventGame
    {
        /// <summary>Called just before the click that pays or claims.</summary>
        public Action BeforeAsking { get; set; } = () => { };

        public void ClaimAGoal()
        {
            var stage = Simulation.CurrentStage!;
            stage.ClaimGoal(stage.activeGoals.First(goal => goal!.canClaim)!);
            // Closes the reward panels, so that they do not cover the next step. The list is
            // thrown away, so these rewards are missing from the outcome in both runs alike.
            WatchRewards([]);
        }

        /// <summary>Enters the event that runs, earns something in it, goes home, and claims it when it is over.</summary>
        public void PlayEvent()
        {
            Click(EventButton);
            Join();
            AutomateFirstMachine();
            Switch();
            // Stops five seconds short of the end, so that the event ends while the game is
            // running and its state can change to Complete.
            AdvanceTo(Events.RunningEvent!.endTime.AddSeconds(-5));
            Host.RunUntil(() => Events.GetState() == EventState.Complete, step: 0.1);
            Dismiss();

            // Read before the claim, which may change it. While the pseudo event is not yet done
            // there is no leaderboard to close.
            var hasBoard = !Events.HasDonePseudoEvent;
            Click(EventButton);
            var close = Await<EventThresholdPanel>().closeButtons[0];
            if (hasBoard)
            {
                Click(close);
                close = Await<EventLeaderboardPanel>().closeButtons[0];
            }
            // Closing the last panel is what claims the prizes, so with a leaderboard this comes
            // after the threshold panel has been closed.
            BeforeAsking();
            Click(close);
        }

        public void Ask(NetMsg.Builder request) => Ask(done => request.OnSuccess(_ => done()).OnError(Fail).Send());

        /// <summary>
        /// Turns a call with a callback into one that waits: the game is stepped by 0.1 seconds
        /// until the callback has run.
        /// </summary>
        public void Ask(Action<Action> ask)
        {
            var isDone = false;
            ask(() => isDone = true);
            Host.RunUntil(() => isDone, step: 0.1);
        }

        /// <summary>Notes the panels that bring rewards, and closes all until nothing has come for ten seconds.</summary>
        public void WatchRewards(List<string> shown)
        {
            UIPanel? last = null;
            // Ten seconds are 40 quiet steps of 0.25, and every panel that is closed starts the
            // count again. Steps during which the interface is locked count as quiet.
            for (var calm = 0.0; calm < 10; calm += 0.25)
            {
                Host.Step(0.25);
                if (Cover is not { } cover || Panels.IsAnyUILocked)
                    continue;

                // One panel may hold several cards, each with a tap of its own.
                if (cover != last && cover.GetType().Name is var name && name.Contains("Reward") && !name.Contains("Confirm"))
                    shown.Add(name);
                // Remembered so that a panel which needs several taps is noted once. Names with
                // Confirm are left out because such a panel, like SocialShareRewardConfirmPopup,
                // asks before the reward and does not bring it.
                last = cover;
                Host.Run(2, step: 0.25);
                Host.Tap(Key.Escape);
                Host.Run(1, step: 0.25);
                calm = 0;
            }
        }

        /// <summary>
        /// One line of text for each item, group after group, so that two games can be compared as
        /// lists and a failure names the item that differs.
        /// </summary>
        public List<string> Possessions()
        {
            var owner = Game.Account.Character.GetFirst()!;
            return
            [
                .. owner.wallet.Select(each => $"{each.Archetype!.symbol}: {each.quantity}"),
                .. owner.materials.Select(each => $"{each.Archetype!.symbol}: {each.quantity}"),
                .. owner.collection.Select(each =>
                    $"{each.id}: {each.quantity}, level {each.Level}, in {each.EquippedCostumeId}"),
                .. owner.costumes.Select(each => $"{each.id}: {each.quantity}, level {each.level}"),
                .. owner.generatorUpgrades.Select(each => $"{each.id}: {each.quantity}, level {each.level}"),
            ];
        }
    }
}
