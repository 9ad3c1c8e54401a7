using System.Collections;
using Engine.Layout;
using Game.Collection;

namespace Game.IdleScreen;

// The display case below the last room, and the visit to it when a new member joins.
public sealed partial class IdlePanel
{
    private const string HighlightKey = "displaycase_highlight";

    [Authored] public DisplayCaseUI? displayCaseUITemplate;

    private readonly DisplayCaseController _dcController = new();

    /// <summary>Null while the building has no display case.</summary>
    public DisplayCaseUI? DisplayCase { get; private set; }

    public void UnloadDisplayCase()
    {
        _dcController.Unload();
        DisplayCase?.Owner.DestroyNow();
        DisplayCase = null;
    }

    private void TryLoadDisplayCase()
    {
        var pages = DisplayCaseController.CanShowDisplayCase() ? DisplayCaseController.Sets.Count : 0;
        if (pages == 0 || antFarmRig.displayCaseRig is not { } rig || displayCaseUITemplate is null)
            return;

        antFarmRig.SetDisplayCase(_loader);
        DisplayCase = displayCaseUITemplate.Instantiate(generatorRoot);
        generatorRoot.RebuildLayoutNow();
        DisplayCase.scrollSyncer.displayCase = rig;
        DisplayCase.Init(pages);
        DisplayCase.RegisterInterestTargets(interestSet);
        _dcController.Load(rig, DisplayCase);
    }

    private void OnCollectionMemberCreated(CollectionMemberCreatedEvent created) =>
        TryHighlight(created.member!.ContentArchetypeId, created.member.Id);

    private void OnCostumeCreated(CostumeCreatedEvent created) =>
        TryHighlight(created.costume!.ContentArchetypeId, created.costume.Id);

    private bool CanDoDisplayCaseHighlight(long contentArchetypeId, long id) =>
        _dcController.CanShowAgent(id) && serverContent.Archetype is { IsEvent: false }
        && contentArchetypeId == serverContent.ArchetypeId;

    private void TryHighlight(long contentArchetypeId, long id)
    {
        if (!CanDoDisplayCaseHighlight(contentArchetypeId, id))
            return;

        var routines = ServiceManager.Resolve<CoroutineService>();
        routines.StopAll(HighlightKey);
        _isHighlightDue = true;
        routines.StartNew(HighlightKey, ScheduleDisplayCaseHighlight(id));
    }

    private IEnumerator ScheduleDisplayCaseHighlight(long agentId)
    {
        if (!ServiceManager.CanResolve<WaitForIdleService>())
        {
            Log.Error("IdlePanel::ScheduleDisplayCaseHighlight -> WaitForIdleService is null", this);
            yield break;
        }

        // The member's record arrives before its reward is shown, which the highlight must not get ahead of. Then comes the
        // reveal in the member's room, from which the highlight would scroll away.
        yield return null;
        yield return Wait.Until(() => !_wasCovered && !IsProbablyAnimating);

        ServiceManager.Resolve<WaitForIdleService>()
            .Wait(WaitForIdleOrder.EventAnnouncement, () => HighlightDisplayCaseAgent(agentId), WaitForIdleAllow.All);
    }

    private void HighlightDisplayCaseAgent(long agentId)
    {
        _isHighlightDue = false;
        if (!_dcController.CanShowAgent(agentId))
            return;

        _dcController.ShowAgent(agentId);
        ExtendAnimationTime(ListScrolling.GlideSeconds + RevealSeconds);
        ScrollForAWhile(() =>
        {
            var list = generatorScrollView;
            var end = list.OffsetThatCentres(list.Content.Size.Y);
            list.ArriveAt(end);
            return end;
        });
    }
}
