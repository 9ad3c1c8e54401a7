/*
 * Load has the rig build its pages, then wires the overlay's arrows, the scroll syncer's events
 * and the gain of new items to handlers here. A move begins in OnPageRight or OnPageLeft, which
 * prepare a page, and ends in OnPageSettled, which shifts the rig and then refreshes the overlay.
 * ShowAgent instead jumps straight to a set and starts a coroutine that makes members gesture.
 * Unload undoes the wiring and must precede another Load, so Load calls it itself.
 */
using System.Collections;
using Game.Collection;
using Game.Idle;
using Game.Online.GameServer;

namespace Game.IdleScreen;

/// <summary>
/// Decides which sets the display case shows, and connects its overlay in the list to its rig in the building.
/// </summary>
public sealed class DisplayCaseController
{
    private const string HighlightKey = "display_case_highlight";

    private readonly Subscriptions _whileLoaded = new();
    private IdleDisplayCaseRig? _displayCaseRig;
    private DisplayCaseUI _displayCaseUI = null!;

    // From the start of a drag or an arrow move until the page settles. The arrows do nothing meanwhile.
    private bool _isMoving;

    /// <summary>An event shows its set of collectors, if it has one; the main operation shows the player's sets.</summary>
    public static IReadOnlyList<SetProgress> Sets => CurrentContent.Archetype?.eventOverride switch
    {
        null => Account.Character.GetFirst()?.collectionSets ?? [],
        { collectorsSet: { } set } => [set],
        _ => [],
    };

    private static Idle.Content CurrentContent => TickworkService.Current.ServerContent;

    public static bool CanShowDisplayCase() => CurrentContent.Archetype is { IsEvent: true }
        ? HasEventCollector(CurrentContent)
        : Account.Character.GetFirst() is { CanShowDisplayCase: true };

    /// <summary>
    /// Null stands for the current content. A collectors' set without members counts as none.
    /// </summary>
    public static bool HasEventCollector(Idle.Content? content) =>
        (content ?? CurrentContent).Archetype?.eventOverride?.collectorsSet?.Archetype is { MemberCount: > 0 };

    public void Load(IdleDisplayCaseRig rig, DisplayCaseUI ui)
    {
        Unload();
        if (Sets is [])
        {
            ErrorLogger.ReportFault("No valid set was found for display case(s).");
            return;
        }

        (_displayCaseRig, _displayCaseUI) = (rig, ui);
        // The pages must exist before the next line, since GetMainPageSet reads the set from the
        // current page.
        rig.SetupMainGamePages(Sets, ui);
        ui.SetCollectionSet(rig.GetMainPageSet());

        // The overlay is destroyed with each unloading, and its events go with it.
        ui.OnRightArrowClicked += NextCollectionSet;
        ui.OnLeftArrowClicked += PreviousCollectionSet;
        ui.scrollSyncer.OnMovedRight += OnPageRight;
        ui.scrollSyncer.OnMovedLeft += OnPageLeft;
        ui.scrollSyncer.OnPageSettled += OnPageSettled;
        foreach (var key in (string[])[Agent.CreatedKey, Costume.CreatedKey, Collector.CreatedKey])
            _whileLoaded.Listen(key, OnSetItemGained);
    }

    public void Unload()
    {
        _whileLoaded.Clear();
        ServiceManager.Find<CoroutineService>()?.StopAll(HighlightKey);
        // The rig may have been destroyed before this runs, and then there is nothing left to
        // clear.
        if (Once.Take(ref _displayCaseRig) is { IsDestroyed: false } rig)
            rig.Clear();
        _isMoving = false;
    }

    public void NextCollectionSet() => Turn(goRight: true);

    public void PreviousCollectionSet() => Turn(goRight: false);

    public bool CanShowAgent(long agentId) => _displayCaseRig?.GetAgentIndex(agentId) is not null;

    /// <summary>Turns to the member's set, and has the member gesture. In a set that is complete now, all members do.</summary>
    public void ShowAgent(long agentId)
    {
        // GoToPage is tried last because it rebuilds the pages. If the member is in no set,
        // nothing has changed yet.
        if (_displayCaseRig is not { } rig || rig.GetAgentIndex(agentId) is not { } set || !rig.GoToPage(set))
            return;

        // Recentre ends a running drag or slide without raising OnPageSettled, so the flag would
        // otherwise stay set and block the arrows.
        _isMoving = false;
        _displayCaseUI.scrollSyncer.Recentre();
        _displayCaseUI.UpdatePageText(rig.GetSetIndex(set));
        _displayCaseUI.SetCollectionSet(set);

        var routines = ServiceManager.Resolve<CoroutineService>();
        // A highlight still waiting for an earlier member is dropped, so only the latest request
        // plays.
        routines.StopAll(HighlightKey);
        routines.StartNew(HighlightKey, HighlightWhenLoaded(rig, agentId));
    }

    private IEnumerator HighlightWhenLoaded(IdleDisplayCaseRig rig, long agentId)
    {
        yield return Wait.Until(() => rig.IsSettled);
        // A cleared rig has no pages and therefore counts as settled, so the page can be missing
        // here.
        if (rig.GetMainPage() is not { } page)
            yield break;

        var isComplete = page.AgentRigs.All(member => !member.IsGrey);
        var members = page.AgentRigs.Where(member => isComplete || member.AgentId == agentId).ToList();
        // Skeletons load separately from the definitions awaited above. The chosen members wait
        // for each other, so that they greet together.
        yield return Wait.Until(() => members.TrueForAll(member => member.HasArrived));
        members.ForEach(member => member.HighlightAgent());
        if (isComplete)
            _displayCaseUI.CelebrateSet();
    }

    private void Turn(bool goRight)
    {
        if (_isMoving || !_displayCaseUI.scrollSyncer.isDraggable)
            return;

        // The page beyond the neighbour is prepared before the slide starts. The syncer raises its
        // moved events only for drags, so an arrow calls the handler directly.
        if (goRight)
            OnPageRight();
        else
            OnPageLeft();
        _displayCaseUI.scrollSyncer.GoToPage(goRight);
    }

    private void OnPageRight()
    {
        _isMoving = true;
        _displayCaseRig?.OnPageRight();
    }

    private void OnPageLeft()
    {
        _isMoving = true;
        _displayCaseRig?.OnPageLeft();
    }

    private void OnPageSettled(bool isRight, bool moved)
    {
        _isMoving = false;
        // The rig goes first, as the last line reads its new current page. With three sets, going
        // left from the first gives index (0 - 1 + 6) % 3 = 2, and the overlay's own count gives
        // (0 + 2) % 3 = 2, shown as "3 / 3". A drag that snaps back has moved false and keeps
        // both.
        _displayCaseRig?.OnPageSettled(isRight, moved);
        _displayCaseUI.OnPageSettled(isRight, moved);
        _displayCaseUI.SetCollectionSet(_displayCaseRig?.GetMainPageSet());
    }

    private void OnSetItemGained()
    {
        // Reveals grey members on the current page only; the others read ownership when they are
        // next shown. The overlay then recounts the owned members.
        _displayCaseRig?.OnSetItemGained();
        _displayCaseUI.SetCollectionSet(_displayCaseRig?.GetMainPageSet());
    }
}
