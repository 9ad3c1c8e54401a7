using Game.Idle;
using Tickwork;
using GoalClaimedEvent = Game.Idle.GoalClaimedEvent;

namespace Game.IdleScreen;

/// <summary>The goals of the current stage: a card for each slot that still has one.</summary>
public sealed class IdleGoalListUI : Component
{
    [Authored(Required = true)] private IdleGoalUI _goalUITemplate = null!;
    [Authored(Required = true)] private Transform _goalsContainer = null!;

    // By slot, so an empty slot keeps its place.
    private readonly List<IdleGoalUI?> _goalUis = [];
    private TickworkService? _host;

    public void SubscribeToTickworkEvents()
    {
        UnsubscribeFromTickworkEvents();
        _host = TickworkService.Current;
        WhileAlive.OnContentChanged(Cleanup);
        WhileAlive.Listen<StageBeganEvent>(CreateGoals);
        WhileAlive.Listen<GoalClaimedEvent>(OnGoalClaimed);
        WhileAlive.Listen<AscendAction>(OnAscension);
    }

    public void UnsubscribeFromTickworkEvents() => WhileAlive.Clear();

    private void CreateGoals(StageBeganEvent began)
    {
        Cleanup();
        foreach (var goal in _host!.CurrentStage!.activeGoals)
            _goalUis.Add(goal is null ? null : CreateCard(goal));
    }

    private IdleGoalUI CreateCard(IGoal goal)
    {
        var card = _goalUITemplate.Instantiate(_goalsContainer.Owner);
        if (_host!.ServerContent.GetActiveTheme() is { } theme)
            card.UseEventTheme(theme);
        card.Set(goal);
        return card;
    }

    private void OnGoalClaimed(GoalClaimedEvent claimed)
    {
        if (claimed.goal is not { } old || _goalUis.ElementAtOrDefault(old.goalSequenceSavedData.slotIndex) is not { } card)
            return;
        if (claimed.newGoal is { } next)
            card.Set(next);
        else
            card.Leave();
    }

    private void OnAscension(AscendAction ascension) => Cleanup();

    private void Cleanup()
    {
        // A card that was made while the display was closed has never woken, and would not hear of its end.
        foreach (var card in _goalUis)
            card?.Cleanup();
        _goalUis.Clear();
        _goalsContainer.ClearChildren();
    }
}
