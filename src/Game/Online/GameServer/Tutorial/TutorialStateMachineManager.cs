namespace Game.Online.GameServer.Tutorial;

/// <inheritdoc cref="IStateMachineManager"/>
public sealed class TutorialStateMachineManager : IStateMachineManager
{
    private readonly List<ITutorialStateMachine> _machines = [];

    public event Action? OnLoadComplete;

    public bool GameLoaded { get; private set; }

    public bool GameStarted { get; set; }

    public ITutorialStateMachine? ActiveStateMachine { get; set; }

    public IReadOnlyList<ITutorialStateMachine> StateMachines => _machines;

    /// <summary>Wraps a request's callback so that the event is fired after it.</summary>
    public static CallbackDelegate AppendEvent(CallbackDelegate? callback, Dictionary<string, string?> entries) => response =>
    {
        callback?.Invoke(response);
        TutorialManager.Current.StateMachineManager.FireEvent(entries);
    };

    /// <summary>Wraps a request's callback so that both events are fired after it, in this order.</summary>
    public static CallbackDelegate AppendEvents(
        CallbackDelegate? callback, Dictionary<string, string?> first, Dictionary<string, string?> second) =>
        AppendEvent(AppendEvent(callback, first), second);

    public void SetGameLoaded()
    {
        GameLoaded = true;
        Guard.Raise(OnLoadComplete);
    }

    public void Register(ITutorialStateMachine machine) => _machines.Add(machine);

    public bool IsGroupActive(string group) => _machines.Exists(machine => machine.Group == group && machine.IsActive);

    public void FireEvent(Dictionary<string, string?> entries)
    {
        if (ActiveStateMachine is { } active)
            active.FireEvent(entries);
        else if (_machines.Find(machine => machine.FireEvent(entries)) is { IsCompleted: false } begun)
            ActiveStateMachine = begun;

        foreach (var machine in _machines)
            machine.TrySkip(entries);
    }

    public void RemoveActiveStateMachine(ITutorialStateMachine? machine)
    {
        if (machine is null || machine == ActiveStateMachine)
            ActiveStateMachine = null;
    }
}
