using Engine;
using Game.Collection;
using Game.Framework;
using Game.Idle;
using Tickwork;

namespace Game.Tests.Idle;

/// <summary>Does whatever can be done, at once: not a good player, but one who keeps the queue busy.</summary>
public sealed class EagerPlayer(IdleGame game)
{
    private const int MostRounds = 3000;

    public void PlayUntil(Func<bool> isDone)
    {
        for (var round = 0; !isDone(); round++)
        {
            Assert.Empty(game.Dialogs);
            if (round == MostRounds)
                Assert.Fail($"Stuck in {game.Stage.stageData.id}: {string.Join("; ", game.Operation.Goals.Select(Describe))}");
            if (game.Queue.IsIdle)
                AskTheServer();

            // Also while a request is under way.
            foreach (var generator in game.Stage.generators.OrderBy(_ => Dice.Source.Next()))
                Work(generator);
            game.Play(2);
            if (round % 4 == 0)
                game.StayAway(2 * 3600);
        }
    }

    private void Work(IGenerator generator)
    {
        generator.Collect(1);
        generator.Buy();
        generator.Automate();
        if (game.Simulation.Economy.GetMaxGeneratorUnit(generator, true) is > 0 and var units)
            generator.IncrementGeneratorUnit(units);
    }

    private void AskTheServer()
    {
        if (game.Operation.PendingUnitTargetRewards > 0)
            UnitTargetController.ClaimRewards(game.Operation, 0, _ => { }, ErrorLogger.HandleError, null);
        else if (game.Stage.CanAscend())
            game.Simulation.ClientContent.Ascend(game.Operation.ascensionRewards[2].score);
        else if (Array.Find(game.Stage.activeGoals, goal => goal is { canClaim: true }) is { } met)
            game.Stage.ClaimGoal(met);
        else
            Spend();
    }

    private void Spend()
    {
        var trade = game.Operation.trade;
        if (trade is { IsAvailable: true, state: TradeStatus.State.Empty })
            TradeController.Populate(trade.id, () => { }, ErrorLogger.HandleError);
        else if (trade is { IsAvailable: true, ask.HasEnough: true })
            TradeController.Execute(trade.id, 0, _ => { }, ErrorLogger.HandleError);
        else if (Game.Account.Character.GetFirst()!.collection.Find(CanPromote) is { } agent)
            AgentController.PurchaseLevelUp(agent, onComplete: null, onError: null);
    }

    private static string Describe(Goal goal) => $"{goal.Name} {goal.ProgressionLocalized}/{goal.TargetProgressionLocalized}";

    private static bool CanPromote(Agent agent) => agent.Shards >= agent.NextLevelCost?.quantity;
}
