using Game.Ui;

namespace Game.Live;

/// <summary>
/// The event button of a promotion. It shows only while the event that is promoted is announced or can be entered.
/// </summary>
public sealed class BulletinEventPromoButton : EventNotifierButton
{
    /// <summary>The symbol of the operation that the promotion is about.</summary>
    public string? overrideThemeContentSymbol;

    public override void UpdateUI()
    {
        var isPromoted = EventService.RunningEvent is { } running && running.GetContentSymbol() == overrideThemeContentSymbol;
        if (isPromoted && !InEventContent && EventService.GetState() != EventState.Complete)
            base.UpdateUI();
        else
            Owner.ActiveSelf = false;
    }

    public override void OnClick()
    {
        ServiceManager.Find<UIMgr>()?.ClosePanel<BulletinPanel>();
        base.OnClick();
    }
}
