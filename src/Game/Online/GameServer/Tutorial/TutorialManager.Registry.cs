using System.Collections;
using Game.Ui;

namespace Game.Online.GameServer.Tutorial;

// The objects of the interface that commands can point at, by their tutorial ids.
public partial class TutorialManager
{
    private readonly Dictionary<string, SceneObject> _tutorialIds = [];
    private readonly Dictionary<string, Queue<Action<List<SceneObject>>>> _queuedUITargetCommands = [];

    public event Action<string, SceneObject>? OnTutorialIDRegistered;

    public event Action<string>? OnTutorialIDDeregistered;

    public IReadOnlyCollection<string> RegisteredIds => _tutorialIds.Keys;

    public static List<ParsedTutorialRef> ProcessRefs(IEnumerable<string> references) =>
        [.. references.Select(text => new ParsedTutorialRef(text))];

    /// <summary>The cell at this position of a recycling list, or else the child at this position.</summary>
    public static SceneObject? GetChildAtIndex(SceneObject parent, int index) =>
        parent.Get<AbstractVirtualList>() is { } list ? list.GetCell(index) : parent.Children.ElementAtOrDefault(index);

    /// <returns>False, with an error, if another object has the id. That one keeps it.</returns>
    public bool RegisterTutorialID(string id, SceneObject target)
    {
        if (!_tutorialIds.TryAdd(id, target))
        {
            Log.Error($"Tutorial ID {id} used by multiple objects: {_tutorialIds[id]}, {target}");
            return false;
        }

        Guard.Raise(OnTutorialIDRegistered, id, target, context: null);
        if (_queuedUITargetCommands.ContainsKey(id))
            ServiceManager.Resolve<CoroutineService>().StartNew(RoutineGroup, RunWaitingActions(id));
        return true;
    }

    public void DeregisterTutorialID(string id)
    {
        _tutorialIds.Remove(id);
        Guard.Raise(OnTutorialIDDeregistered, id);
    }

    public SceneObject? GetTutorialObject(string reference) => GetTutorialObject(new ParsedTutorialRef(reference));

    /// <summary>The object that the reference names; of a prefix, the first.</summary>
    public SceneObject? GetTutorialObject(ParsedTutorialRef reference) => reference.type switch
    {
        RefType.Direct => _tutorialIds.GetValueOrDefault(reference.id),
        RefType.Index when _tutorialIds.TryGetValue(reference.id, out var parent) => GetChildAtIndex(parent, reference.num),
        RefType.Prefix => WithPrefix(reference).FirstOrDefault(),
        _ => null,
    };

    public List<SceneObject> GetTutorialObjects(string reference) => new ParsedTutorialRef(reference) switch
    {
        { type: RefType.Prefix } prefix => [.. WithPrefix(prefix)],
        var single => GetTutorialObject(single) is { } found ? [found] : [],
    };

    /// <summary>Runs the action now if the reference names anything, or else once exactly this text is registered.</summary>
    public void ExecuteCommandOnRegister(string reference, Action<List<SceneObject>> action)
    {
        if (GetTutorialObjects(reference) is [_, ..] targets)
        {
            action(targets);
            return;
        }

        _queuedUITargetCommands.TryAdd(reference, []);
        _queuedUITargetCommands[reference].Enqueue(action);
    }

    /// <summary>Completes the running tooltip if this is one of its triggers, as if the player had used it.</summary>
    public void ForceFire(Game.Tutorial.TutorialID trigger)
    {
        if (_runningCommand is Game.Tutorial.ModelessTooltipCommand tooltip && tooltip.HasTrigger(trigger.fullyQualifiedId))
            tooltip.Complete();
    }

    private IEnumerable<SceneObject> WithPrefix(ParsedTutorialRef prefix) =>
        _tutorialIds.Where(entry => prefix.Matches(entry.Key)).Select(entry => entry.Value);

    private IEnumerator RunWaitingActions(string id)
    {
        yield return Yielders.EndOfFrame;
        if (GetTutorialObjects(id) is not [_, ..] targets || !_queuedUITargetCommands.Remove(id, out var actions))
            yield break;

        foreach (var action in actions)
            action(targets);
    }

    private void ClearRegistry()
    {
        _tutorialIds.Clear();
        _queuedUITargetCommands.Clear();
        OnTutorialIDRegistered = null;
        OnTutorialIDDeregistered = null;
    }
}
