using Backend.Definitions;
using Backend.Definitions.Collection;
using Backend.Definitions.Idle;
using Backend.Definitions.Market;
using Backend.GameServer.Loot;
using Backend.GameServer.Rules;
using Backend.GameServer.State;
using Backend.Http;

namespace Backend.GameServer.Market;

/// <summary>
/// The market of one operation, as it stands for the turn's player. Views and purchases both start from its wares, so whatever
/// is not shown cannot be bought.
/// </summary>
internal sealed class Stall
{
    private readonly Turn _turn;
    private readonly Player _player;

    private Stall(Turn turn, Operation operation, MarketDefinition market)
    {
        _turn = turn;
        _player = turn.Player;
        Operation = operation;
        Market = market;

        var stalls = _player.State<MarketState>().Stalls;
        stalls.TryAdd(operation.Id, new StallState());
        State = stalls[operation.Id];
    }

    public Operation Operation { get; }

    public MarketDefinition Market { get; }

    public StallState State { get; }

    public double Now => _turn.Now;

    public int Coupons => Math.Max(0, Market.Coupons.Count(gate => gate.IsOpenTo(_player)) - State.CouponsSpent);

    public static Stall? Of(Turn turn, Operation operation) =>
        operation.Definition.Market is { } market ? new Stall(turn, operation, market) : null;

    public static List<Stall> All(Turn turn) => [.. turn.Player.Operations.Select(each => Of(turn, each)).OfType<Stall>()];

    /// <summary>Finds a ware that can be bought now, or refuses.</summary>
    /// <param name="turn">The buyer's turn.</param>
    /// <param name="listing">The symbol of the ware.</param>
    /// <param name="store">The symbol of its store; null for any.</param>
    public static (Stall Stall, Ware Ware) Find(Turn turn, string listing, string? store = null)
    {
        foreach (var stall in All(turn))
        {
            var stores = stall.Market.Stores.Where(each => store is null || each.SymbolIn(stall.Operation.Stage) == store);
            if (stores.SelectMany(stall.WaresOf).FirstOrDefault(each => each.Symbol == listing) is not { } ware)
                continue;

            stall.Operation.RequireRunning(turn.Now);
            return Countdown.HasEnded(ware.ReadyAt, stall.Now)
                ? (stall, ware)
                : throw new Refusal(409, "NotReadyError", $"This is back in {Math.Ceiling(ware.ReadyAt - stall.Now)} seconds.");
        }

        throw new Refusal(404, "NotOnSaleError", $"{Refusal.Quote(listing)} is not on sale.");
    }

    /// <summary>All that is on sale in a store, or will be again when its pause is over.</summary>
    public IEnumerable<Ware> WaresOf(StoreDefinition store) =>
        store.Listings.Select(Resolve).OfType<Ware>().Concat(store.Shelf is { } shelf ? CardsOf(shelf) : []);

    /// <summary>Starts the clocks of listings that have just opened, and restocks the shelf when that is due.</summary>
    public void CatchUp()
    {
        foreach (var store in Market.Stores)
        {
            foreach (var ware in store.Listings.Where(listing => listing.Lasts is not null).Select(Resolve).OfType<Ware>())
            {
                if (!IsAheadOfGenerator(ware))
                    SalesOf(ware).OpenedAt ??= Now;
            }

            var isDue = State.Shelf is null || State.Shelf.RestocksAt <= Now;
            if (store.Shelf is { } shelf && isDue && shelf.Gate.IsOpenTo(_player))
                Restock(shelf);
        }
    }

    public void BeginStage()
    {
        State.Visit++;
        State.Shelf = null;
        Forget((_, sales) => sales.IsOfStage);
    }

    /// <summary>
    /// Most of those who help in a stage join during it, when its shelf has been stocked. On the shelf, a newcomer who helps
    /// takes the place of somebody who does not.
    /// </summary>
    public void MakeRoomFor(AgentDefinition newcomer)
    {
        var cards = State.Shelf?.Cards ?? [];
        var place = cards.FindIndex(card => card is AgentDefinition agent && !HelpsHere(agent));
        if (place >= 0 && HelpsHere(newcomer))
            cards[place] = newcomer;
    }

    /// <summary>
    /// Takes the price of a ware that is sold for game currency, and counts the sale. The caller gives the goods.
    /// </summary>
    public void Charge(Ware ware)
    {
        if (ware.Price is not { } price)
            throw Refusal.Conflict("This is not sold for a game currency.");
        if (ware.Goods.Any(goods => goods.Resource is TimeSkipDefinition)
            && !Operation.Generators.Exists(each => each.IsAutomated))
            throw Refusal.Conflict("No generator is automated, so this would pay nothing.");

        if (IsAheadOfGenerator(ware))
            throw Refusal.Conflict($"This is offered once {ware.Edition!.Automates!.Symbol} has been bought.");

        _turn.Pay(price);
        CountSale(ware);
    }

    public void CountSale(Ware ware)
    {
        var sales = SalesOf(ware);
        sales.Count++;
        sales.Pause = ware.Listing?.Pause?.For(_player) ?? 0;
        sales.ReadyAt = Now + sales.Pause;
        if (ware.Listing is not { HasCooldown: true })
            Operation.Count(GoalType.MakePurchases, 1);
    }

    /// <summary>
    /// An automation offer is listed before its generator has been bought, so that the client has it at hand at that moment.
    /// </summary>
    private bool IsAheadOfGenerator(Ware ware) => ware.Edition?.Automates is { } kind
        && !Operation.Generators.Exists(generator => generator.Room.Generator == kind && generator.Units > 0);

    private Sales SalesOf(Ware ware)
    {
        State.Sales.TryAdd(ware.Symbol, new Sales { IsOfStage = ware.Edition is not { Stage: null } });
        return State.Sales[ware.Symbol];
    }

    private void Forget(Func<string, Sales, bool> isMeant) =>
        State.Sales = State.Sales.Where(entry => !isMeant(entry.Key, entry.Value)).ToDictionary();

    private Ware? Resolve(ListingDefinition listing)
    {
        var stage = Operation.Stage;
        var edition = listing.Editions.FirstOrDefault(each => each.Stage is null || each.Stage == stage);
        if (edition is null || !listing.Gate.IsOpenTo(_player) || !IsOpen(edition))
            return null;

        // The client remembers an offer's expiry by its symbol, which must therefore differ from lap to lap.
        var symbol = edition.Stage is null ? listing.Symbol : $"{listing.Symbol}.{stage.Key}.{State.Visit}";
        var sales = State.Sales.GetValueOrDefault(symbol) ?? new Sales();
        var endsAt = (sales.OpenedAt ?? Now) + listing.Lasts;
        if (sales.Count >= listing.Limit || endsAt <= Now)
            return null;

        var goods = edition.Goods.Select(each =>
            each.Resource is CostumeDefinition && _player[each.Resource].Level > 0 ? listing.Instead ?? each : each);
        return new Ware(symbol, [.. goods.Select(each => each.In(stage))], listing.Price?.In(stage))
        {
            Listing = listing,
            Edition = edition,
            ReadyAt = sales.ReadyAt,
            Pause = sales.ReadyAt > Now ? sales.Pause : listing.Pause?.For(_player) ?? 0,
            EndsAt = endsAt,
            Remaining = listing.Limit - sales.Count,
        };
    }

    /// <summary>Agents join through goals only, so their shards go on sale once they have.</summary>
    private bool IsOpen(ListingDefinition.Edition edition) =>
        (edition.Gate?.IsOpenInStageOf(Operation) ?? true)
        && !Operation.Generators.Exists(generator => generator.Room.Generator == edition.Automates && generator.IsAutomated)
        && edition.Goods.All(goods => _player.MayBeSold(goods.Resource));

    private IEnumerable<Ware> CardsOf(ShelfDefinition shelf)
    {
        var price = shelf.Price.In(Operation.Stage);
        foreach (var card in State.Shelf?.Cards ?? [])
        {
            if (card is null)
                continue;

            var symbol = $"{shelf.Symbol}.{State.Shelf!.Id}.{card.Id}";
            var bought = State.Sales.GetValueOrDefault(symbol)?.Count ?? 0;
            var goods = new Goods(card, shelf.Amount).In(Operation.Stage);
            var raised = price with { Quantity = price.Quantity * (bought + 1) };
            yield return new Ware(symbol, [goods], raised) { Step = price.Quantity };
        }
    }

    /// <summary>
    /// Agents who lack shards come first, and of those the ones who help in this stage. The last card is one of its generators,
    /// once those are open.
    /// </summary>
    private void Restock(ShelfDefinition shelf)
    {
        var dice = _turn.NewDice();
        var generators = Operation.Stage.Rooms.Select(room => room.Generator).ToList();
        var agents = Operation.Definition.Agents.Where(_player.CanRaise)
            .OrderBy(agent => !_player.LacksShards(agent))
            .ThenBy(agent => !HelpsHere(agent))
            .ThenBy(_ => dice.Next());
        var spareParts = generators.Where(_player.CanRaise)
            .OrderBy(generator => !_player.LacksShards(generator))
            .ThenBy(_ => dice.Next())
            .Take(shelf.Generators?.IsOpenTo(_player) is true ? 1 : 0)
            .ToList();

        var untilMidnight = TimeSpan.SecondsPerDay - _turn.Now % TimeSpan.SecondsPerDay;
        State.Shelf = new ShelfStock(
            _player.NewId(), Now + untilMidnight, [.. agents.Take(shelf.Cards - spareParts.Count), .. spareParts]);
        Forget((symbol, _) => symbol.StartsWith(shelf.Symbol + '.', StringComparison.Ordinal));
    }

    private bool HelpsHere(AgentDefinition agent) =>
        Operation.Stage.Rooms.Any(room => room.Generator.Agents.Contains(agent));
}

/// <summary>The rule that no purchase and no trade brings a stranger.</summary>
internal static class StrangerRule
{
    /// <summary>False for shards of an agent or a collector that the player does not have.</summary>
    public static bool MayBeSold(this Player player, Grantable goods) =>
        goods is not (AgentDefinition or CollectorDefinition) || player[goods].Level > 0;
}
