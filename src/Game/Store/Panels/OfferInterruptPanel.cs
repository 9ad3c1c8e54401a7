using Game.Ui;

namespace Game.Store;

/// <summary>Stand-in: an offer that comes unasked.</summary>
public sealed class OfferInterruptPanel : UnfinishedPanel
{
    public static void OpenWith(Offer offer) =>
        UIMgr.Current.GotoPanel<OfferInterruptPanel>();
}
