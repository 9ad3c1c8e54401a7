using System.Reflection;
using Game.Serialization;
using Game.Ui;

namespace Game.Online.GameServer.Tutorial;

/// <summary>
/// The service that runs tutorials. This file creates their commands and conditions from the server's records, and tells them
/// of panels; the others hold the queue of commands and the registry of the objects that commands point at.
/// </summary>
public partial class TutorialManager : ITutorialManager, ISerializableFactory, IDisposable
{
    private readonly Dictionary<string, Type> _commandTypes = [];
    private readonly Dictionary<string, Type> _conditionTypes = [];
    private readonly Subscriptions _subscriptions = new();

    /// <param name="assembly">May add commands and conditions, but cannot take over a key.</param>
    /// <param name="tooltipPanelType">The panel that tooltip commands open.</param>
    public TutorialManager(Assembly assembly, Type tooltipPanelType)
    {
        TooltipPanelType = tooltipPanelType;
        foreach (var module in new[] { typeof(TutorialManager).Assembly, assembly }.Distinct())
        {
            TutorialUtils.InitTypes<RegisterTutorialCommand, TutorialCommand>(module, _commandTypes);
            TutorialUtils.InitTypes<RegisterTutorialCondition, TutorialCondition>(module, _conditionTypes);
        }

        var streams = ServiceManager.Resolve<StreamFactoryService>();
        streams.AddGlobalISerializableFactory(this);
        _subscriptions.Add(() => streams.RemoveGlobalISerializableFactory(this));
        if (ServiceManager.CanResolve<UIMgr>())
        {
            _subscriptions.OnPanelEntered(panel => FirePanelEvent(panel, isOpen: true));
            _subscriptions.OnPanelExited(panel => FirePanelEvent(panel, isOpen: false));
        }
    }

    public static TutorialManager Current => ServiceManager.Resolve<TutorialManager>();

    public IStateMachineManager StateMachineManager { get; } = new TutorialStateMachineManager();

    public Type TooltipPanelType { get; }

    public virtual bool CanCreate(Type type) =>
        type.IsAssignableTo(typeof(TutorialCommand)) || type.IsAssignableTo(typeof(TutorialCondition));

    public virtual ISerializable? TryCreate(Type type, IDictionary<string, object?> dict) =>
        type.IsAssignableTo(typeof(TutorialCommand)) ? TryCreateCommand(dict)
        : type.IsAssignableTo(typeof(TutorialCondition)) ? TryCreateCondition(dict)
        : null;

    /// <summary>Creates an empty command of the class that the record's "command" names.</summary>
    /// <exception cref="InvalidDataException">No class has that key.</exception>
    public TutorialCommand TryCreateCommand(IDictionary<string, object?> dict) =>
        (TutorialCommand)Create(_commandTypes, dict, "command", "Invalid TutorialCommand command type: ");

    /// <summary>Creates an empty condition of the class that the record's "event" names.</summary>
    /// <exception cref="InvalidDataException">No class has that key.</exception>
    public TutorialCondition TryCreateCondition(IDictionary<string, object?> dict) =>
        (TutorialCondition)Create(_conditionTypes, dict, "event", "Invalid TutorialCondition condition type: ");

    public virtual void Dispose()
    {
        _subscriptions.Clear();
        StopQueue();
        ClearRegistry();
    }

    private static object Create(Dictionary<string, Type> types, IDictionary<string, object?> dict, string entry, string error)
    {
        var key = dict.TryGetValue(entry, out var value) ? value as string : null;
        return Activator.CreateInstance(types.GetValueOrDefault(key ?? "") ?? throw new InvalidDataException(error + key))!;
    }

    private void FirePanelEvent(UIPanel panel, bool isOpen) => StateMachineManager.FireEvent(new()
    {
        ["event"] = "ui_panel_state_change",
        ["ui_panel_target"] = panel.GetType().Name,
        ["is_open"] = isOpen.ToString(),
    });
}
