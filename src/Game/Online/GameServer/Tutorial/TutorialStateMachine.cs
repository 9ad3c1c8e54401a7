using Game.Analytics;
using Game.Online.Platform;
using Game.Online.Resources;
using Game.Serialization;

namespace Game.Online.GameServer.Tutorial;

/// <summary>A tutorial as the server defines it, and the state that the player has reached in it.</summary>
[RootObjectStore.Register("tutorial_archetype")]
public sealed class TutorialStateMachine : Resource, ITutorialStateMachine
{
    public const string CompletedState = "completed";
    public const string ResetState = "reset";
    public const string SkipState = "skip";

    private string _symbol = "not deserialized";
    private string? _group;
    private Dictionary<string, string?>? _skipMatch;
    private TutorialCondition? _skipCondition;
    private List<TutorialState> _states = [];
    private List<TutorialCommand> _skipCommands = [];
    private ITutorialState? _currentState;
    private bool _isSkipping;

    public string Symbol => _symbol;

    public string? Group => _group;

    public ITutorialStateStorage Storage { get; private set; } = null!;

    public ITutorialState? CurrentState
    {
        get => _currentState;
        set
        {
            _currentState = value;
            if (value is { Forgettable: false, Id: { } stateId })
                Storage.SetTutorialState(Symbol, stateId);
        }
    }

    public ITutorialState? NextState => _states.ElementAtOrDefault(IndexOf(_currentState) + 1);

    public bool IsCompleted => _currentState is not null && (_currentState.Id == CompletedState || NextState is null);

    public bool IsActive => _currentState is not null && NextState is not null;

    private static IStateMachineManager Manager => TutorialManager.Current.StateMachineManager;

    public void Initialize(ITutorialStateStorage storage)
    {
        Storage = storage;
        if (_states.Count == 0)
            return;

        if (storage.GetTutorialState(Symbol) is { Length: > 0 } saved)
            Resume(saved);
        if (!IsCompleted && _skipCondition?.PollSync(PollReason.Skip) == true)
            ChangeState(_states[^1], processCommands: false);
        else
            CatchUp();
    }

    public bool FireEvent(Dictionary<string, string?> entries)
    {
        if (entries.GetValueOrDefault("event") == "tutorial_skipped")
        {
            var isMeant = entries.GetValueOrDefault("symbol") == Symbol;
            if (isMeant)
                Skip();
            return isMeant;
        }

        if (_isSkipping || NextState is not { } next || !next.ShouldEnter(entries))
            return false;

        ChangeState(next, processCommands: true);
        return true;
    }

    public bool TrySkip(Dictionary<string, string?> entries)
    {
        if (IsActive || IsCompleted || _skipCondition?.ShouldEnter(entries) != true)
            return false;

        Skip();
        return true;
    }

    public void Skip()
    {
        if (IsCompleted || _isSkipping || _states.Count == 0)
            return;

        // Emptying the queue fires an event, which must not enter this tutorial's next state.
        _isSkipping = true;
        var tutorials = TutorialManager.Current;
        Manager.RemoveActiveStateMachine(this);
        tutorials.AbandonRunningCommand(Symbol);
        if (tutorials.ClearQueuedCommands(Symbol))
            TutorialCommands.PrepareSkip();
        foreach (var state in _states.Take(IndexOf(_currentState) + 1))
            state.Resume();

        foreach (var command in _skipCommands)
            (command.Tutorial, command.State) = (Symbol, SkipState);
        tutorials.QueueCommands(_skipCommands);
        ChangeState(_states[^1], processCommands: false);
        _isSkipping = false;
    }

    public void ForceComplete()
    {
        if (!IsCompleted)
            Storage.SetTutorialState(Symbol, CompletedState);
    }

    public List<TutorialCommand> GenerateAutoRestoreCommands(ITutorialState? currentState)
    {
        List<TutorialCommand> overrides = [];
        foreach (var state in _states.TakeWhile(state => state != currentState))
            state.GenerateAutoRestoreCommands(overrides);
        return overrides;
    }

    public void TrackAnalyticsEvent(string? customData) => ServiceManager.Find<PlatformService>()?.Analytics.TrackEvent(
        new TutorialAnalyticsEvent(Symbol, _currentState?.Id, _currentState?.Order ?? 0, customData), sendImmediately: false);

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.Serialize("symbol", ref _symbol);
        s.Serialize("group", ref _group);
        TutorialConditions.SerializeCondition(s, "skip_condition", ref _skipMatch, ref _skipCondition);
        s.SerializeList("states", ref _states);
        s.SerializeList("skip_commands", ref _skipCommands);
        foreach (var state in _states)
            state.Tutorial = Symbol;
    }

    /// <summary>Compares ids, because a newer version of the definition replaces the state objects.</summary>
    private int IndexOf(ITutorialState? state) => state is null ? -1 : _states.FindIndex(each => each.Id == state.Id);

    private void Resume(string saved)
    {
        _currentState = _states.Find(state => state.Id == saved);
        if (_currentState is null)
            Log.Warning($"Could not find state {saved} in tutorial {Symbol}.");

        if (Manager.ActiveStateMachine is null)
            Manager.ActiveStateMachine = this;
        else
            Log.Warning($"Tutorial {Symbol} has state {saved}, but manager already has active state machine.");
    }

    private void CatchUp()
    {
        if (NextState is not { } next)
        {
            RestoreTutorialState();
            return;
        }

        next.ShouldAlreadyBeEntered(isReady =>
        {
            if (isReady)
            {
                CurrentState = next;
                CatchUp();
            }
            else
            {
                RestoreTutorialState();
            }
        });
    }

    private void RestoreTutorialState()
    {
        // A completed tutorial that stayed active would keep every event from the others.
        if (IsCompleted)
            Manager.RemoveActiveStateMachine(this);
        _currentState?.RestoreState(GenerateAutoRestoreCommands(_currentState));
    }

    private void ChangeState(ITutorialState state, bool processCommands)
    {
        CurrentState = state;
        state.EnteredState(processCommands);
        GameEventManager.Raise(new TutorialStateChangedEvent(this, state));
        TrackAnalyticsEvent("change_state");

        // Commands that end at once may have led to a later state already, whose own change has told of the completion.
        if (!IsCompleted || _currentState != state)
            return;

        GameEventManager.Raise(new TutorialCompletedEvent(this));
        Manager.RemoveActiveStateMachine(this);
    }

    public sealed class TutorialStateChangedEvent(TutorialStateMachine tutorial, ITutorialState state) : GameEvent
    {
        public TutorialStateMachine tutorial { get; } = tutorial;

        public ITutorialState state { get; } = state;
    }

    public sealed class TutorialCompletedEvent(TutorialStateMachine tutorial) : GameEvent
    {
        public TutorialStateMachine tutorial { get; } = tutorial;
    }
}
