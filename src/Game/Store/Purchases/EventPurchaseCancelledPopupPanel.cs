using Game.Online.GameServer.Purchasing;
using Game.Ui;

namespace Game.Store;

/// <summary>Tells the player that an event ended before a purchase in it went through, and that nothing was charged.</summary>
public sealed class EventPurchaseCancelledPopupPanel : UIPanel
{
    /// <summary>What the server's refusal of such a purchase contains.</summary>
    public const string Marker = "Conditional Event Offer";

    [Authored(Required = true)] public Button confirmButton = null!;
    [Authored(Required = true)] public Text confirmButtonText = null!;
    [Authored(Required = true)] public Text titleText = null!;
    [Authored(Required = true)] public Text messageText = null!;

    protected override Selectable FirstFocus => confirmButton;

    public static void OpenWith(Online.GameServer.Purchasing.PurchaseError error) =>
        UIMgr.Current.EnsurePanel<EventPurchaseCancelledPopupPanel>(popup =>
        {
            popup.Set(error);
            popup.Open();
        });

    public override void OnStandaloneRun() => Set(new PurchaseDirectError("Parcels"));

    private void Set(Online.GameServer.Purchasing.PurchaseError error)
    {
        titleText.Value = LanguageManager.Get("EventPurchaseCancelledTitle");
        messageText.Value = LanguageManager.Get("EventPurchaseCancelledMessage", error.GetTitle());
        confirmButtonText.Value = LanguageManager.Get("EventPurchaseCancelledButton");
    }
}
