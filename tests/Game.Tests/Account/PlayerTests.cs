/*
 * Plays the client against a running backend and checks that its objects agree with what the
 * server holds. The constructor signs in, provides the link and logs in, so each test starts with
 * a loaded character. Tests change the player through the server or through client calls, then
 * wait until the answer has arrived. Where a change must have been stored, they log in again and
 * look at the fetched state.
 */
using Game.Account;
using Game.Collection;
using Game.Currency;
using Game.Framework;
using Game.Idle;
using Game.Online.GameServer;
using Game.Rewards.Core.Loot;
using static Game.Tests.Online.GameServer.LinkTest;

namespace Game.Tests.Account;

/// <summary>A player of the real backend, as the client's objects see them.</summary>
public sealed class PlayerTests : BackendGame
{
    public PlayerTests()
    {
        SignIn();
        ProvideLink(this);
        LogIn();
    }

    /// <summary>
    /// Looked up anew at each use, so that waiting conditions see the present state. The same holds
    /// for Wick and Brass, which throw unless exactly one entry matches.
    /// </summary>
    private static Character Me => Character.GetFirst()!;

    private static Agent Wick => Me.collection.Single(agent => agent.Archetype!.Name == "Wick");

    private static int Brass => Me.wallet.Single(currency => currency.Archetype!.symbol == CurrencySymbols.Soft).quantity;

    [Fact]
    public void The_log_in_brings_the_player_and_every_definition_that_they_depend_on()
    {
        var user = ServiceManager.Resolve<RootObjectStore>().GetFirstAvailableInstance<User>()!;
        var operation = Me.main_content!;

        Assert.Equal((Platform.User.id, "en", Me), (user.id, user.lang, user.character));
        Assert.Contains(Me.wallet, currency =>
            currency is { quantity: 0, Archetype: { symbol: CurrencySymbols.Hard, Name: "Sunstone" } });
        Assert.All(Me.collectionSets, set => Assert.NotEqual(0, set.Archetype!.MemberCount));
        Assert.Equal("Dravella", Assert.Single(Me.collection).Archetype!.Name);
        Assert.Equal(1, Me.collectionSets.Sum(set => set.Archetype!.OwnedMemberCount));
        Assert.Equal(operation.Archetype!.StageSymbols[0], operation.StageArchetype!.full_resource_symbol);
        // Each generator of the operation needs an upgrade whose definition has been loaded;
        // upgrades without one are not counted.
        Assert.Equal(operation.Generators.Length, Me.generatorUpgrades.Count(upgrade => upgrade.Archetype is not null));
        Assert.False(Me.CanEnterEvent || Me.CanShowDisplayCase);
    }

    [Fact]
    public void Every_member_that_a_set_names_can_be_shown_with_its_traits_and_bonuses()
    {
        // The traits are localized through this configuration, so it is fetched along with the
        // members. Both have to be in the cache before the check.
        Cache.FetchBySymbol(TraitsConfig.Symbol, null);
        var sets = Me.collectionSets.ConvertAll(set => set.Archetype!);
        sets.ForEach(set => set.FetchMemberArchetypes(() => { }));
        Host.RunUntil(() => !Cache.IsFetching);

        // Goes through each index of each set. A member that is missing from the cache fails the
        // type check.
        Assert.All(sets.SelectMany(set => Enumerable.Range(0, set.MemberCount).Select(set.TryGetMemberArchetype)), member =>
        {
            var agent = Assert.IsType<AgentArchetype>(member);
            Assert.NotEmpty(agent.Icon!.file!);
            Assert.NotEmpty(agent.modifierDatas);
            Assert.Equal(Me.main_content!.ArchetypeId, agent.GetContentArchetypeId());
            Assert.DoesNotContain(agent.traits, trait => TraitsConfig.Current!.Localize(trait).StartsWith("ul!"));
        });
    }

    [Fact]
    public void An_agent_is_raised_and_dressed_and_stays_so()
    {
        // The first of the 13 unlocks the agent and the other 12 become shards. Level 2 costs 10
        // of them, which leaves 2; level and costume together use up 250 of the 300 brass.
        Give(("agent.wick", 13), (CurrencySymbols.Soft, 300), ("material.button", 3));
        Assert.Equal((12, 10, 1), (Wick.Shards, Wick.NextLevelCost!.quantity, Wick.Level));

        AgentController.PurchaseLevelUp(Wick, null, null);
        Host.RunUntil(() => Wick.Level == 2);
        // A costume is listed before it is owned, with null as its value; the wait below ends once
        // the purchase has filled it in.
        var coat = Assert.Single(Wick.Costumes).Key;
        AgentController.PurchaseCostumeLevelUp(coat.id).Send();
        Host.RunUntil(() => Wick.Costumes[coat] is not null);
        Wick.EquipCostume(coat.id);
        // Logging in again shows that level, costume and balances come from the server and not
        // only from the client's memory.
        LogIn();

        Assert.Equal((2, 50, 0), (Wick.Shards, Brass, Assert.Single(Me.materials).quantity));
        Assert.Same(coat, Wick.Visuals);
        Assert.Same(Assert.Single(Me.costumes), coat.TryGetUnlock());
    }

    [Fact]
    public void Agents_and_their_levels_raise_the_payout_of_the_running_operation()
    {
        var host = TickworkService.Current;
        // One copy unlocks the agent and ten shards pay for exactly one level.
        Give(("agent.wick", 11), (CurrencySymbols.Soft, 50));
        host.SetContent(Me.main_content!);
        var upgrade = ServiceManager.Resolve<RootObjectStore>()
            .Get<GeneratorUpgrade>(Cache.GetCached("idle_generator.moth_jar")!.id)!;
        var jar = upgrade.FindGenerator()!;
        jar.Buy();
        var atFirstLevel = jar.payout;

        AgentController.PurchaseLevelUp(Wick, null, null);
        Host.RunUntil(() => Wick.Level == 2);

        var amounts = Wick.Archetype!.modifiers[0].amounts;
        // Comparing the ratio of the payouts leaves out all that did not change. The amounts are
        // indexed from 0, so level 2 uses amounts[1].
        Assert.Equal(amounts[1] / amounts[0], jar.payout / atFirstLevel);
    }

    [Fact]
    public void The_currency_of_the_events_takes_its_name_from_the_operation_being_played()
    {
        var lanterns = (CurrencyArchetype)Cache.GetCached(CurrencySymbols.EventSoft)!;
        Assert.Equal(("", null), (lanterns.Name, lanterns.Icon));

        // The override is set before the operation is made the running one; until then the
        // currency has an empty name and no icon.
        Me.main_content!.Archetype!.eventOverride = new() { goldName = "Herrings" };
        TickworkService.Current.SetContent(Me.main_content);

        Assert.Equal("Herrings", lanterns.Name);
    }

    [Fact]
    public void A_costume_that_the_server_refuses_comes_off_again()
    {
        Provide(new ErrorLogger());
        Give(("agent.wick", 1));
        var looks = new List<IAgentVisuals?>();
        // Listens before the costume is put on, because the client shows it at once. The refusal
        // then brings the second entry, the agent's own look.
        Me.OnAgentEquipCostume += agent => looks.Add(agent.Visuals);
        var coat = Assert.Single(Wick.Costumes).Key;

        Wick.EquipCostume(coat.id);
        Host.RunUntil(() => looks.Count == 2);

        Assert.Equal([coat, Wick.Archetype], looks);
        Assert.Contains("You do not have", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_gift_over_the_realtime_channel_reaches_its_feature_ready_to_be_shown()
    {
        using var claims = new GrantableClaimManager("gift");
        GrantableReward[]? rewards = null;
        // The claim waits under the same feature name and number that the gift carries, and is
        // registered before the gift is sent.
        claims.OnTransactionComplete(7, granted => rewards = granted);

        Server.Give(Platform.User.id, "agent.odo", 1, "gift", 7);
        Host.RunUntil(() => rewards is not null);

        var agent = Assert.IsType<AgentArchetype>(Assert.Single(rewards!).Resource);
        // The unlock is handed out once: the first call returns the new member of the collection,
        // the second null.
        Assert.Same(Me.collection.Single(member => member.Archetype == agent), agent.TryGetUnlock());
        Assert.Null(agent.TryGetUnlock());
    }

    [Fact]
    public void The_language_follows_the_server_and_so_do_refreshed_definitions()
    {
        User.SetLanguage("de").Send();
        Host.RunUntil(() => LanguageManager.CurrentLanguage.ToIsoString() == "de");
        // The cached definitions are still in the old language and have to be fetched again.
        Cache.RefreshWithServer();
        Host.RunUntil(() => !Cache.IsFetching);

        Assert.Equal("Messing", ((CurrencyArchetype)Cache.GetCached(CurrencySymbols.Soft)!).Name);
    }

    [Theory]
    [InlineData("Odo 2", 0, "Odo 2")]
    [InlineData("", User.EmptyNameError, "")]
    [InlineData("Far too long for any sign", User.RequestError, "")]
    public void A_name_is_checked_by_the_client_and_by_the_server(string name, int expectedCode, string expectedName)
    {
        // Null means no answer yet, which keeps it apart from 0, the test's own sign for success.
        // A refused name leaves the player's name empty.
        int? code = null;
        User.TryUpdatePlayerName(name, _ => code = 0, (_, error) => code = error);
        Host.RunUntil(() => code is not null);

        Assert.Equal((expectedCode, expectedName), (code, Me.playerName));
    }

    [Fact]
    public void The_token_of_a_failed_request_stays_out_of_the_log()
    {
        var failed = false;
        StopBackend();
        User.Fetch(null, _ => failed = true);
        Host.RunUntil(() => failed);

        // The comma directly after "access_token=" shows that the value has been left out.
        Assert.Contains(Host.Logged, entry => entry.Message.Contains("/user?client_api=11&access_token=, Error"));
    }

    private void LogIn()
    {
        var answered = false;
        User.Fetch(_ => answered = true, null);
        // The answer alone is not enough: the definitions that it refers to are still being
        // fetched.
        Host.RunUntil(() => answered && !Cache.IsFetching);
    }

    private void Give(params (string Symbol, int Quantity)[] gifts)
    {
        foreach (var (symbol, quantity) in gifts)
            Server.Give(Platform.User.id, symbol, quantity);
        // The gifts are made on the server, so the client learns of them only by fetching the user
        // again.
        LogIn();
    }
}
