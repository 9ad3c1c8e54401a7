using Game.Collection;
using Game.Ui;

namespace Game.Store;

/// <summary>
/// Somebody steps in to present an automation offer. It opens the offer over itself, and leaves when that closes.
/// </summary>
public sealed class OfferInterruptPanel : UIPanel
{
    [Authored(Required = true)] public QZSequencer speachAnimation = null!;
    [Authored(Required = true)] public Text speakerLabel = null!;
    [Authored(Required = true)] public Text speachText = null!;
    [Authored(Required = true)] public WebSpine actorWebSpine = null!;
    [Authored(Required = true)] public string actorBundle = "";
    [Authored] public bool hologram;

    private Offer? _offer;

    public static void OpenWith(Offer automationOffer) =>
        UIMgr.Current.GotoPanel<OfferInterruptPanel>(panel => panel._offer = automationOffer);

    protected override void OnOpen()
    {
        speakerLabel.Value = LanguageManager.Get("OfferInterruptSpeaker");
        speachText.Value = LanguageManager.Get("OfferInterruptSpeech", _offer?.listing.DefaultTitle());
        speachAnimation.PlaySequence();
        actorWebSpine.Set(actorBundle);
        actorWebSpine.SetHologram(hologram);

        WhileOpen.OnPanelExited(panel =>
        {
            if (panel is OfferPanel)
                Close();
        });

        if (Once.Take(ref _offer) is { } offer)
            OfferPanel.OpenWith(offer);
    }

    protected override void OnExitComplete() => actorWebSpine.Set(null);
}
