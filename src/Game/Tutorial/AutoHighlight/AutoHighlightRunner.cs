using Game.Idle;
using Game.IdleScreen;
using Game.Online.GameServer;
using Game.Online.GameServer.Tutorial;
using Tickwork;

namespace Game.Tutorial;

/// <summary>
/// Asks a strategy in every frame what the player should do next, and shows the arrow there. It shows none while a tutorial's
/// commands run, and ends with the stage.
/// </summary>
public sealed class AutoHighlightRunner : SceneLoadedServiceResolver<AutoHighlightRunner>
{
    private readonly TickworkService _simulation = TickworkService.Current;
    private readonly TutorialManager _tutorials = (TutorialManager)TutorialManager.Current;
    private ITargetStrategy? _strategy;
    private ParsedTutorialRef? _reference;
    private HighlightArrow? _arrow;
    private InterestTarget? _interestTarget;

    public Target Target { get; private set; }

    public void Run()
    {
        WhileAlive.Listen<GoalClaimedEvent>(_ => BuildStrategy());
        WhileAlive.Listen<GoalClaimCancelledEvent>(_ => BuildStrategy());
        WhileAlive.Listen<StageBeganEvent>(_ => Owner.Destroy());
        WhileAlive.Listen(typeof(IdleGoalUI), () => _strategy = null);
        _tutorials.OnTutorialQueueActivated += PointAtNothing;
        WhileAlive.Add(() => _tutorials.OnTutorialQueueActivated -= PointAtNothing);
        WhileAlive.Add(PointAtNothing);
        BuildStrategy();
    }

    protected override void OnFrame()
    {
        var isQuiet = _strategy is null || _tutorials.HasCommands;
        SetTarget(isQuiet ? Target.None : _strategy!.Calculate());

        // The target may register later, as the ascension button does when it first shows.
        if (!_arrow.IsAlive() && _reference is { } reference && _tutorials.GetTutorialObject(reference) is { } control)
            PointAt(control);
    }

    private void BuildStrategy() =>
        _strategy = _simulation.CurrentStage is { } stage ? TargetStrategy.CreateForGoal(stage) : null;

    private void PointAtNothing() => SetTarget(Target.None);

    private void SetTarget(Target target)
    {
        if (target == Target)
            return;

        Target = target;
        _reference = target.TutorialId is { } id ? new ParsedTutorialRef(id) : null;
        if (_arrow.IsAlive())
            _arrow.HideHighlight();
        _arrow = null;
        Once.Take(ref _interestTarget)?.Set(false);
    }

    private void PointAt(SceneObject control)
    {
        _arrow = control.GetInChildren<HighlightArrow>(includeInactive: true);
        if (_arrow is null)
            _reference = null;
        _arrow?.ShowUnmaskedHighlight();

        // Arrows at the edges of the list lead to a row that is out of sight. Only for this control must they be told of it.
        if (Target.type == TargetType.GeneratorUnits)
            _interestTarget = ServiceManager.Find<UnitPurchaseInterestTargets>()?.Get(Target.index);
        _interestTarget?.Set(true);
    }
}
