using Game.Serialization;

namespace Game.Online.GameServer.Tutorial;

/// <inheritdoc cref="ITutorialState"/>
public sealed class TutorialState : ITutorialState, ISerializable
{
    private string? _id;
    private int _order;
    private bool _forgettable;
    private Dictionary<string, string?>? _match;
    private TutorialCondition? _enterCondition;
    private List<TutorialCommand> _onEnterCommands = [];
    private List<TutorialCommand> _onRestoreCommands = [];

    /// <summary>The symbol of the tutorial that it belongs to.</summary>
    public string Tutorial { get; set; } = "";

    public string? Id => _id;

    public int Order => _order;

    public bool Forgettable => _forgettable;

    public IReadOnlyList<TutorialCommand> OnRestoreCommands => _onRestoreCommands;

    public bool ShouldEnter(Dictionary<string, string?> entries) => _enterCondition?.ShouldEnter(entries) ?? false;

    public void EnteredState(bool processCommands)
    {
        if (processCommands)
            Queue(_onEnterCommands);
    }

    public void RestoreState(List<TutorialCommand> autoRestoreCommands)
    {
        ReplaceCommandWithRange<DoAutoRestoresCommand>(autoRestoreCommands);
        ReplaceCommandWithRange<DoEnterStateCommand>(_onEnterCommands);
        Queue(_onRestoreCommands);
    }

    public void ShouldAlreadyBeEntered(Action<bool> callback)
    {
        if (_enterCondition is null)
            callback(false);
        else
            _enterCondition.Poll(callback);
    }

    public void Resume() => _onEnterCommands.ForEach(command => command.Resume());

    public void GenerateAutoRestoreCommands(List<TutorialCommand> overrides)
    {
        foreach (var command in _onEnterCommands)
        {
            if (!command.TryMergeOverride(overrides))
                command.TrySubtractReset(overrides);
        }
    }

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("state_id", ref _id);
        s.Serialize("order", ref _order);
        TutorialConditions.SerializeCondition(s, "enter_condition", ref _match, ref _enterCondition);
        s.Serialize("forgettable", ref _forgettable);
        s.SerializeList("on_enter_commands", ref _onEnterCommands);
        s.SerializeList("on_restore_commands", ref _onRestoreCommands);
    }

    private void ReplaceCommandWithRange<TPlaceholder>(List<TutorialCommand> replacement) =>
        _onRestoreCommands = [.. _onRestoreCommands.SelectMany(command => command is TPlaceholder ? replacement : [command])];

    private void Queue(List<TutorialCommand> commands)
    {
        foreach (var command in commands)
        {
            command.Tutorial = Tutorial;
            command.State = Id ?? "";
            command.StateOrder = Order;
        }

        TutorialManager.Current.QueueCommands(commands);
    }
}
