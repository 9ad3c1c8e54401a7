/*
 * Runs the generators and goals of a stage between Begin and End. Begin queues the first-time
 * setup, starts the generators, listens for goal messages in order to save, and fills the slots.
 * ClaimGoal queues a claim, moves the slot on and announces ascension when the required count is
 * met. A queued action and its listeners may run before QueueAction returns, so state is read
 * before the call and checked again after it. End stops listening and empties the arrays.
 */
namespace Tickwork;

/// <summary>A stage at play: it keeps one goal active in each slot and says when enough are claimed to ascend.</summary>
public class Stage(StageParameters parameters) : IStage
{
    public IGenerator[] generators { get; private set; } = parameters.generators;
    public IGoal?[] activeGoals { get; private set; } = new IGoal?[parameters.stageData.goalDataSequences.Length];
    public IStageData stageData { get; } = parameters.stageData;
    public IStageSavedData stageSavedData { get; } = parameters.stageSavedData;
    public IModifiableData modifiableData => stageData;

    /// <summary>
    /// The first index is the slot, the second the goal's place in its sequence.
    /// </summary>
    protected IGoal?[][] goals { get; private set; } = parameters.goals;
    protected IActionManager actionManager { get; } = parameters.actionManager;
    protected ICurrencyManager currencyManager { get; } = parameters.currencyManager;

    public virtual void Begin()
    {
        // Read before NewStageAction is queued: that action calls BeginStage on the record, and
        // hasStarted could have changed by the time the event is filled in.
        var wasNew = !stageSavedData.hasStarted;
        if (wasNew)
        {
            var action = actionManager.RequireAction<NewStageAction>();
            action.Load(this);
            actionManager.QueueAction(action, this);
        }

        foreach (var generator in generators)
            generator.Begin();

        // Subscribed before the slots are filled, so that the CreateGoalAction of the first goals
        // already leads to a save.
        actionManager.SubscribeEventListener<CreateGoalAction>(OnGoalCreated);
        actionManager.SubscribeEventListener<ClaimGoalAction>(OnGoalClaimed);
        actionManager.SubscribeEventListener<GoalProgressedEvent>(OnGoalUpdated);
        for (var slotIndex = 0; slotIndex < activeGoals.Length; slotIndex++)
            ActivateGoal(slotIndex);

        var began = actionManager.RequireEvent<StageBeganEvent>();
        (began.stage, began.wasNew) = (this, wasNew);
        actionManager.QueueEvent(began, this);
    }

    public virtual void End()
    {
        // Has to mirror the subscriptions in Begin; one left behind would keep this stage saving
        // its record after its end.
        actionManager.UnsubscribeEventListener<CreateGoalAction>(OnGoalCreated);
        actionManager.UnsubscribeEventListener<ClaimGoalAction>(OnGoalClaimed);
        actionManager.UnsubscribeEventListener<GoalProgressedEvent>(OnGoalUpdated);
        foreach (var generator in generators)
            generator.End();
        foreach (var goal in activeGoals)
            goal?.Deactivate();
        (generators, activeGoals, goals) = ([], [], []);
    }

    public virtual bool CanAscend() => stageSavedData.GetNumberOfCompletedGoals() >= stageData.numberOfGoalsRequired;

    public virtual void ClaimGoal(IGoal goal)
    {
        // The goals of a slot share its record, so one that was claimed before may look claimable through its successor.
        if (!activeGoals.Contains(goal) || !goal.canClaim)
            return;

        // The slot can only move on once the claim has run, and a busy bus would keep the claim waiting.
        if (!actionManager.isActionQueueEmpty)
        {
            ClaimWhenIdle(goal);
            return;
        }

        // Worked out before the claim can raise the count. With 3 goals required it is true at 2
        // completed and false from 3 on, so further claims do not announce ascension again.
        var isLastRequired = stageSavedData.GetNumberOfCompletedGoals() + 1 == stageData.numberOfGoalsRequired;
        var action = actionManager.RequireAction<ClaimGoalAction>();
        action.Load(goal);
        actionManager.QueueAction(action, goal);

        // A listener may have ascended on hearing of the claim, and this stage has no slots any more.
        if (!activeGoals.Contains(goal))
            return;

        // Reads the goalIndex from the slot's record, so it has to come after the claim, which
        // moves it on.
        ActivateGoal(goal.goalSequenceSavedData.slotIndex);

        // The first condition was a forecast; CanAscend confirms that the claim has been counted.
        if (isLastRequired && CanAscend())
            AnnounceAscension();
    }

    public virtual IGenerator? GetGenerator(string id)
    {
        var found = Array.Find(generators, generator => generator.generatorData.id == id);
        if (found is null)
            Report(new GeneratorNotFoundException($"Generator id: {id} not found in Stage id: {stageData.id}"));
        return found;
    }

    public virtual IGoal? GetGoal(string id)
    {
        // Searches the active goals, so the id of a goal whose turn is over or still to come is
        // reported and gives null.
        var found = Array.Find(activeGoals, goal => goal?.goalData.id == id);
        if (found is null)
            Report(new GoalNotFoundException($"Goal id: {id} not found in Stage id: {stageData.id}"));
        return found;
    }

    protected virtual void OnGoalCreated(CreateGoalAction action) => stageSavedData.Save();

    protected virtual void OnGoalClaimed(ClaimGoalAction action) => stageSavedData.Save();

    protected virtual void OnGoalUpdated(GoalProgressedEvent progressed) => stageSavedData.Save();

    protected virtual void ActivateGoal(int slotIndex)
    {
        var goalIndex = stageSavedData.goalSequenceSavedData[slotIndex].goalIndex;
        // Past the end, say at goalIndex 3 in a sequence of 3, ElementAtOrDefault gives null and
        // the slot becomes empty.
        ReplaceGoal(slotIndex, goals[slotIndex].ElementAtOrDefault(goalIndex));
    }

    /// <summary>Deactivates what is in a slot, and feeds and starts the goal that takes its place, if there is one.</summary>
    protected void ReplaceGoal(int slotIndex, IGoal? goal)
    {
        activeGoals[slotIndex]?.Deactivate();
        activeGoals[slotIndex] = goal;
        if (goal is null)
            return;

        (goal as ICurrencyGoal)?.SetCurrencies(currencyManager.GetAllCurrencies());
        (goal as IGeneratorGoal)?.SetGenerators(generators);
        // Above 0 the goal is activated directly. Otherwise it goes through CreateGoalAction,
        // which this stage answers by saving its record.
        if (goal.goalSequenceSavedData.dynamicTargetProgression > 0)
        {
            goal.Activate();
            return;
        }

        var action = actionManager.RequireAction<CreateGoalAction>();
        action.Load(goal);
        actionManager.QueueAction(action, goal);
    }

    protected void AnnounceAscension()
    {
        var available = actionManager.RequireEvent<AscensionAvailableEvent>();
        available.stage = this;
        actionManager.QueueEvent(available, this);
    }

    private void Report(Exception failure) => actionManager.Report(this, failure);

    private void ClaimWhenIdle(IGoal goal)
    {
        actionManager.onActionQueueEmpty += Claim;

        void Claim()
        {
            // Unsubscribes first, because ClaimGoal may queue an action, and the queue running
            // empty again would call this handler once more. ClaimGoal repeats its checks, so the
            // claim lapses if the goal was replaced or the stage ended in the meantime.
            actionManager.onActionQueueEmpty -= Claim;
            ClaimGoal(goal);
        }
    }
}
