using Game.Ui;

namespace Game.Account;

/// <summary>The credits, which scroll by themselves. Closing them leads back to the account screen.</summary>
public sealed class CreditPanel : UIPanel
{
    [Authored(Required = true)] public CreditScroller creditScroller = null!;

    public void ClosePanel() => GiveWayTo<AccountSettingsPanel>();

    protected override void OnCloseClicked() => ClosePanel();
}
