using Game.Ads;
using Game.IdleScreen;

namespace Game.Shell;

// Which entries the player has been introduced to.
public sealed partial class MainHUDPanel
{
    [Authored] public FreeOfferButton? freeOfferButton;

    private readonly HudRevealLevels _revealLevels = new();

    /// <summary>Has an entry show from another stage than usual.</summary>
    /// <param name="key">One of the targets of <see cref="HudRevealLevels"/>.</param>
    /// <param name="level">The index of that stage.</param>
    /// <param name="permanent">Whether it outlasts this run of the game.</param>
    public void OverrideRevealStage(string key, int? level, bool permanent)
    {
        _revealLevels.SetOverride(key, level, permanent);
        if (_host is { HasContent: true })
            UpdateButtonReveals(_host.ServerContent);
    }

    private void UpdateButtonReveals(Idle.Content operation)
    {
        var isEvent = operation.Archetype is { IsEvent: true };
        var hasShop = Shows(_revealLevels.shop);
        var hasBoost = Shows(_revealLevels.adwatch) && operation.boostAd is { allowed: true };

        collectionToggle.Owner.ActiveSelf = Shows(_revealLevels.agents);
        generatorUpgradesToggle.Owner.ActiveSelf = Shows(_revealLevels.generators);
        storeToggle.Owner.ActiveSelf = hasShop;
        walletUI.SetCurrenciesInteractable(hasShop);
        ShowMostRecentOffers();
        freeOfferButton?.SetLevelAllowedAndEnable(!isEvent && Shows(_revealLevels.tapjoy));
        uiMgr.EnsurePanel<IdlePanel>(idle => idle.SetAdWatchActive(hasBoost));

        bool Shows(int? level) => isEvent || operation.currentStageIndex >= level;
    }
}
