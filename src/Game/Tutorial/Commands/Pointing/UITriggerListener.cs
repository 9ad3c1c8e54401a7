using Game.Serialization;

namespace Game.Tutorial;

/// <summary>Completes a command when the player uses one of the buttons or toggles that its "ui_triggers" name.</summary>
/// <param name="triggersRequired">Whether the command makes sense only if all of the buttons can be used.</param>
public sealed class UITriggerListener(AbstractHighlightCommand command, List<string> triggers, bool triggersRequired)
{
    private readonly Dictionary<string, Button> _uiButtons = [];
    private readonly Dictionary<string, Toggle> _uiToggles = [];

    /// <summary>Never empty. The mask's hole is over the first.</summary>
    public IReadOnlyList<string> Triggers => triggers;

    /// <summary>Binds "ui_triggers". Loading makes a listener unless the list is absent or empty.</summary>
    public static void Serialize(
        IStreamSerializer s, ref UITriggerListener? listener, AbstractHighlightCommand command, bool triggersRequired)
    {
        List<string> triggers = [.. listener?.Triggers ?? []];
        if (s.SerializeList("ui_triggers", ref triggers) && s.isLoading)
            listener = triggers.Count > 0 ? new UITriggerListener(command, triggers, triggersRequired) : null;
    }

    public bool HasTrigger(string? tutorialId) => tutorialId is not null && triggers.Contains(tutorialId);

    /// <returns>Whether at least one trigger is listened to.</returns>
    public bool AddListeners() => triggers.Count(trigger => AddTriggerListener(trigger, null)) > 0;

    /// <param name="target">Null to look it up.</param>
    public bool AddTriggerListener(string triggerId, SceneObject? target)
    {
        target ??= TutorialManager.Current.GetTutorialObject(triggerId);
        if (target is null)
        {
            Log.Error($"Tutorial modeless trigger with id {triggerId} not found in AddTriggerListener.");
            return false;
        }

        if (target.GetInChildren<Button>() is { } button && _uiButtons.TryAdd(triggerId, button))
        {
            button.Clicked.Add(command.Complete);
            return true;
        }

        if (target.GetInChildren<Toggle>() is { } toggle && _uiToggles.TryAdd(triggerId, toggle))
        {
            toggle.ValueChanged.Add(OnValueChanged);
            return true;
        }

        Log.Warning($"Tutorial modeless trigger with id {triggerId} has no button or toggle component.");
        return false;
    }

    public void RemoveListeners() => triggers.ForEach(RemoveTriggerListener);

    public void RemoveTriggerListener(string triggerId)
    {
        if (_uiButtons.Remove(triggerId, out var button))
            button.Clicked.Remove(command.Complete);
        if (_uiToggles.Remove(triggerId, out var toggle))
            toggle.ValueChanged.Remove(OnValueChanged);
    }

    public void OnTutorialIDRegistered(string id, SceneObject target)
    {
        if (HasTrigger(id))
            AddTriggerListener(id, target);
    }

    public void OnTutorialIDDeRegistered(string id) => RemoveTriggerListener(id);

    public bool CheckPreRequisites() =>
        !triggersRequired || _uiButtons.Values.All(button => button is { IsRunning: true, Interactable: true });

    private void OnValueChanged(bool _) => command.Complete();
}
