using System.Collections;
using Game.Online.GameServer.Tutorial;
using Game.Shell;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>
/// Holds actions back until the player looks at the idle screen undisturbed. They run one at a time, lowest order first,
/// so one that opens a popup holds the rest back until that is closed.
/// </summary>
public sealed class WaitForIdleService
{
    private readonly List<Entry> _entries = [];
    private bool _isCoroutineRunning;

    private static bool IsTutorialRunning =>
        ServiceManager.Find<TutorialManager>()?.StateMachineManager.ActiveStateMachine is not null;

    // The title screen is no panel, and still fades out when the game has started.
    private static bool IsBehindTitleScreen => Runtime.Scenes.FindAll<StartupLoadingScreen>().Any(title => title.IsRunning);

    /// <summary>The action may run inside this call. One that is waiting already is not added again.</summary>
    public void Wait(int order, Action action, WaitForIdleAllow allow)
    {
        if (_entries.Exists(entry => entry.Action == action))
            return;

        _entries.Add(new Entry(order, action, allow));
        if (!_isCoroutineRunning)
            ServiceManager.Resolve<CoroutineService>().StartRoutine(RunWhenIdle());
    }

    /// <summary>Whether an action of this order has not had its turn yet.</summary>
    public bool IsWaiting(int order) => _entries.Exists(entry => entry.Order == order);

    public void Cancel(Action action) => _entries.RemoveAll(entry => entry.Action == action);

    private IEnumerator RunWhenIdle()
    {
        _isCoroutineRunning = true;
        var ui = UIMgr.Current;
        while (_entries.Count > 0)
        {
            if (Next(ui) is { } entry)
            {
                _entries.Remove(entry);
                Guard.Raise(entry.Action);
            }
            else
            {
                yield return null;
            }
        }

        _isCoroutineRunning = false;
    }

    private Entry? Next(UIMgr ui)
    {
        if (ui.IsAnyUILocked || ui.FindPanelIfExists<IdlePanel>() is not { } panel || !ui.IsPanelHighestShown(panel))
            return null;

        var needed = (IsTutorialRunning ? WaitForIdleAllow.Tutorial : WaitForIdleAllow.None)
            | (panel.IsProbablyAnimating ? WaitForIdleAllow.IdleAnimations : WaitForIdleAllow.None);
        Entry? first = null;
        foreach (var entry in _entries)
        {
            if (entry.Allow.HasFlag(needed) && (first is null || entry.Order < first.Order))
                first = entry;
        }

        return first is null || IsBehindTitleScreen ? null : first;
    }

    private sealed record Entry(int Order, Action Action, WaitForIdleAllow Allow);
}
