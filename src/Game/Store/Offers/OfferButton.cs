using Engine.Drawing;
using Game.Online.Resources;
using Game.Ui;
using Tickwork;

namespace Game.Store;

/// <summary>Leads from the head-up display to one offer, and shows the first thing in it and the time that is left.</summary>
public sealed class OfferButton : Component, IResourceCallback
{
    [Authored(Required = true)] public Button Button = null!;
    [Authored(Required = true)] public Text OfferText = null!;
    [Authored(Required = true)] public OfferTimerDisplay Timer = null!;
    [Authored] public WebSprite? buttonIcon;
    [Authored] public Picture? defaultIcon;
    [Authored] public Material? defaultMaterial;

    private Offer? _offer;

    public IGenerator? Generator => _offer?.generator;

    public void Set(Offer? offer, Action? onTimeComplete)
    {
        if (offer is null)
        {
            ErrorLogger.ReportFault("Trying to set an OfferButton without a valid offer.");
            return;
        }

        _offer = offer;
        if (buttonIcon is not null && offer.listing.FirstSpec() is { } symbol)
            ResourceCache.Current.FetchBySymbol(symbol, this);
        else
            OnResourceFetched(null);

        var isTimed = offer.SecondsRemaining > 0;
        OfferText.Value = LanguageManager.Get(isTimed ? "Offer" : "SpecialOffer");
        Timer.Owner.ActiveSelf = isTimed;
        if (isTimed)
            Timer.Set(offer, onTimeComplete);
    }

    public void OnResourceFetched(Resource? resource)
    {
        if (!this.IsAlive() || buttonIcon is null)
            return;

        var icon = (resource as IDisplayableResource)?.Icon;
        buttonIcon.ImageRef = icon;
        buttonIcon.ImageCom?.Material = icon is null ? defaultMaterial : null;
        if (icon is null)
            buttonIcon.ImageCom?.Picture = defaultIcon;
    }

    protected override void OnCreated() => Button.Clicked.Add(() => OfferPanel.OpenWith(_offer));
}
