using Engine.Drawing;
using Game.Online.GameServer.Tutorial;
using Game.Serialization;
using Game.Ui;

namespace Game.Tutorial;

/// <summary>
/// Base class of the commands that point at objects. It waits until they can be seen, shows their highlights, follows those
/// that come and go, and takes everything away again when it completes.
/// </summary>
public abstract class AbstractHighlightCommand : TutorialCommand
{
    /// <summary>Whether the rest of the screen is darkened. The subclasses read it.</summary>
    protected bool mask = true;

    private readonly Dictionary<string, List<UIHighlight>> _activeHighlights = [];
    private readonly Subscriptions _registry = new();
    private List<string> _uiHighlights = [];
    private bool _executeImmediate;
    private Action? _callback;

    public override bool SupportsImmediateExecution => _executeImmediate;

    public override string Info => $"{base.Info} ui_highlights={string.Join(',', _uiHighlights)}";

    /// <summary>Whether it has been executed, but shows nothing yet.</summary>
    protected bool IsWaiting { get; private set; }

    /// <summary>Whether whatever it needs besides its targets is there.</summary>
    protected virtual bool IsPrepared => true;

    /// <summary>Opens the mask with its hole over the target; with null, over the whole screen.</summary>
    public static void ShowMask(string? target, bool disableTargetScrolling)
    {
        if (TutorialMaskPanel.IfLoaded is not { } panel)
            return;

        panel.Open();
        panel.SetTarget(target, disableTargetScrolling);
    }

    public override void Serialize(IStreamSerializer s)
    {
        s.SerializeList("ui_highlights", ref _uiHighlights);
        s.Serialize("execute_immediate", ref _executeImmediate);
    }

    public override void Execute(Action callback)
    {
        _callback = callback;
        ExecuteWhenUIReady(CollectIds());
    }

    /// <summary>Takes away what it shows and calls back. Later calls do nothing.</summary>
    public void Complete()
    {
        if (_callback is not { } callback)
            return;

        Abandon();
        callback();
    }

    public override void Abandon()
    {
        // First, because closing a panel fires an event, which may ask this command to give way.
        _callback = null;
        IsWaiting = false;
        base.Abandon();
        _registry.Clear();
        HideAllHighlights();
        TutorialMaskPanel.IfLoaded?.Close();
    }

    /// <summary>The references that must be usable before anything is shown.</summary>
    protected virtual List<string> CollectIds() => [.. _uiHighlights];

    protected virtual void ExecuteWhenUIReady(List<string> allIds)
    {
        var (manager, references) = (Manager, TutorialManager.ProcessRefs(allIds));
        IsWaiting = true;
        After(Wait.Until(() => IsPrepared && AreValidTargets(manager, references)), DoExecute);
    }

    protected virtual void DoExecute()
    {
        IsWaiting = false;
        var manager = Manager;
        manager.OnTutorialIDRegistered += OnTutorialIDRegistered;
        manager.OnTutorialIDDeregistered += OnTutorialIDDeRegistered;
        _registry.Add(() => manager.OnTutorialIDRegistered -= OnTutorialIDRegistered);
        _registry.Add(() => manager.OnTutorialIDDeregistered -= OnTutorialIDDeRegistered);
        ShowHighlights(_uiHighlights);
    }

    protected virtual void OnTutorialIDRegistered(string id, SceneObject target)
    {
        if (_uiHighlights.Contains(id))
            ShowHighlight(id, target);
    }

    protected virtual void OnTutorialIDDeRegistered(string id) => HideHighlights(id);

    /// <summary>The template for targets that have no highlight of their own.</summary>
    protected virtual SceneObject? GetHighlightPrefab() => TutorialTooltipPanel.IfLoaded?.highlightPrefab;

    private static bool AreValidTargets(Online.GameServer.Tutorial.TutorialManager manager, List<ParsedTutorialRef> references)
    {
        foreach (var reference in references)
        {
            if (!IsValidTarget(manager, reference))
                return false;
        }

        return true;
    }

    private static bool IsValidTarget(Online.GameServer.Tutorial.TutorialManager manager, ParsedTutorialRef reference) =>
        manager.GetTutorialObject(reference) is { IsActive: true } target
        && target.Get<CanvasGroup>() is null or { Interactable: true, Alpha: not 0 }
        && target.GetInParents<UIPanel>() is null or { IsOpen: true };

    private void ShowHighlights(List<string> references)
    {
        foreach (var reference in references)
            Manager.GetTutorialObjects(reference).ForEach(target => ShowHighlight(reference, target));
    }

    private void ShowHighlight(string reference, SceneObject target)
    {
        if (target.GetInChildren<UIHighlight>(includeInactive: true) is null)
            GetHighlightPrefab()?.Instantiate(target);

        _activeHighlights.TryAdd(reference, []);
        foreach (var highlight in target.GetAllInChildren<UIHighlight>(includeInactive: true).ToArray())
        {
            _activeHighlights[reference].Add(highlight);
            highlight.ShowHighlight();
        }
    }

    private void HideAllHighlights()
    {
        foreach (var reference in _activeHighlights.Keys.ToArray())
            HideHighlights(reference);
    }

    private void HideHighlights(string reference)
    {
        if (!_activeHighlights.Remove(reference, out var highlights))
            return;

        foreach (var highlight in highlights.Where(highlight => highlight.IsAlive()))
            highlight.HideHighlight();
    }
}
