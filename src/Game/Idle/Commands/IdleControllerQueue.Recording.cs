/*
 * Records the player's actions as commands, either at the end of _queue or, for automated
 * collections, in _pendingCollects with one entry per generator. Where possible a new action is
 * merged into a waiting command instead of adding another. Order matters, since the server replays
 * what it receives: held collections go in before a change that affects them.
 */
namespace Game.Idle;

// What the game tells the queue. A change that alters what generators pay, or that spends what they have paid,
// first puts the held collections in line.
public sealed partial class IdleControllerQueue
{
    public void OnPurchaseGenerator(long generatorId, double cost) =>
        AppendAfterCollects(new PurchaseCommand(generatorId, cost));

    public void OnAutomateGenerator(long generatorId, double cost) =>
        AppendAfterCollects(new AutomateCommand(generatorId, cost));

    /// <summary>
    /// Flushes before looking for a command to extend, so a collect that has just joined the queue
    /// ends the run and a new command starts behind it. Without one in between, two purchases of 1
    /// unit for the same generator become one command with amount 2.
    /// </summary>
    public void OnIncrementGeneratorUnit(long generatorId, int amount, double cost)
    {
        FlushCollects();
        (Last<IncrementUnitCommand>(generatorId) ?? Append(new IncrementUnitCommand(generatorId))).Add(amount, cost);
    }

    public void OnCollectGenerator(
        long generatorId, ulong count, double payout, DateTime collectTime, bool automated, int unit, double per_collect_payout)
    {
        // Automated collects gather outside the queue until a flush; manual ones enter it at once,
        // joining the last command if that is a collect of the same generator.
        var command = automated
            ? HeldCollect(generatorId)
            : Last<CollectCommand>(generatorId) ?? Append(new CollectCommand(generatorId));
        command.Add(count, payout, collectTime, unit, per_collect_payout);
    }

    /// <summary>
    /// Credits the extra on top of the earnings of an absence. A batch has room for one, so a second joins it.
    /// </summary>
    public void OnReentryBoost(double payout)
    {
        FlushCollects();
        // Pays the player here as well as recording the command, so callers must not credit the
        // payout again.
        currencyManager.AddCurrencyAmount(Content.CurrencyId, payout);
        (_queue.OfType<ReentryBoostCommand>().FirstOrDefault() ?? Append(new ReentryBoostCommand())).Add(payout);
    }

    public void OnFloatingAdBoost(double payout) => OnReentryBoost(payout);

    /// <summary>
    /// Adds a fixed sum that does not depend on generator income, so held collections can stay
    /// where they are.
    /// </summary>
    public void OnClaimTimeSkip(long timeSkipId, double currencyGained) =>
        Append(new TimeSkipCommand(timeSkipId, currencyGained));

    public void OnClaimCurrencyGrant(long grantId, double payout) => Append(new CurrencyGrantCommand(grantId, payout));

    public void OnAdvanceBoost() => AppendAfterCollects(new AdvanceBoostCommand(Timestamp));

    public void OnForceBoostCheat(int seconds) => AppendAfterCollects(new ForceBoostCheat(Timestamp + seconds));

    public void OnForcedIdleProgression(double amount) => AppendAfterCollects(new ForcedIdleGoalCommand(amount));

    /// <summary>
    /// Queues no command of its own. Collections are flushed before the event is raised, so
    /// listeners find them already in line.
    /// </summary>
    public void OnBoostExpiration()
    {
        FlushCollects();
        Guard.Raise(OnBoostExpirationEvent);
    }

    private T Append<T>(T command) where T : ICommand
    {
        _queue.Add(command);
        return command;
    }

    private void AppendAfterCollects(ICommand command)
    {
        FlushCollects();
        _queue.Add(command);
    }

    /// <summary>
    /// Looks only at the very end of the queue, because merging into an earlier command would move
    /// an action ahead of those recorded in between. Returns null for an empty queue, another kind
    /// of command or another generator.
    /// </summary>
    private T? Last<T>(long generatorId) where T : GeneratorCommand =>
        _queue is [.., T last] && last.GeneratorId == generatorId ? last : null;

    private CollectCommand HeldCollect(long generatorId) => _pendingCollects.TryGetValue(generatorId, out var held)
        ? held
        : _pendingCollects[generatorId] = new CollectCommand(generatorId);
}
