/*
 * Compares an agent's level and the player's money with what a purchase takes, and offers one of
 * two buttons accordingly. ShowRequirement fetches the agent's definition, and its callback opens
 * the popup and calls Set with the agent and the money of that moment. Set fills in everything
 * shown and stores the actions that the buttons run. While the popup is open, a rise in money to
 * the price calls Set again, so that the purchase button can appear without reopening.
 */
using Game.Collection;
using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Store;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>
/// Shows the agent and the money that buying or automating a generator takes. Its one button pays if both are there, and
/// otherwise leads to where the missing one can be had.
/// </summary>
public sealed class AgentRequirementPopupPanel : UIPanel
{
    [Authored(Required = true)] public Button closeBG = null!;
    [Authored(Required = true)] public Text explanation = null!;
    [Authored(Required = true)] public WebSprite agentIcon = null!;
    [Authored(Required = true)] public RequirementBlock agentBlock = null!;
    [Authored(Required = true)] public RequirementBlock currencyBlock = null!;
    [Authored(Required = true)] public Button upgradeButton = null!;
    [Authored(Required = true)] public Text upgradeButtonText = null!;
    [Authored(Required = true)] public Button purchaseButton = null!;
    [Authored(Required = true)] public Text purchaseButtonText = null!;
    [Authored(Required = true)] public Text purchaseButtonAmount = null!;

    private Action? _onPurchase;
    private Action? _onUpgrade;

    /// <summary>While glim is short: the price, and how to fill the popup again once the machines have earned it.</summary>
    private (double Price, Action<double> Refill)? _shortfall;

    /// <summary>
    /// Set leaves just one of the two buttons active, so the focus falls on the one that can be
    /// seen.
    /// </summary>
    protected override Selectable FirstFocus => purchaseButton.Owner.ActiveSelf ? purchaseButton : upgradeButton;

    public static void ShowRequirement(
        long agentId, int level, string purchaseTitleKey, double purchaseCost, Action? onPurchase) =>
        ResourceCache.Current
            .FetchById(agentId, new ResourceCallback(level, purchaseTitleKey, purchaseCost, onPurchase));

    /// <param name="agent">Null if it has not joined yet.</param>
    public void Set(
        Agent? agent, AgentArchetype archetype, int levelRequired, string purchaseTitleKey, double purchaseCost,
        double currentCurrencyAmount, Action? onPurchase)
    {
        // With no agent the comparison of a null level is false, so an agent who has not joined
        // never meets the requirement. Money equal to the price is enough: 500 of 500 passes.
        var (agentReqMet, currencyReqMet) = (agent?.Level >= levelRequired, currentCurrencyAmount >= purchaseCost);
        var (price, currency) = (Util.ToIdleCurrencyString(purchaseCost), LanguageManager.Get("IdleCurrency"));

        // A missing agent gets the same explanation for every kind of purchase. Otherwise the key
        // is built from the title, as in "AgentRequirementsAutomateHint", so each title key needs
        // a partner that ends in "Hint".
        var explanationKey = agent is null ? "AgentRequirementsMissing" : purchaseTitleKey + "Hint";
        explanation.Value = LanguageManager.Get(explanationKey, archetype.Name);
        agentIcon.ImageRef = archetype.Icon;
        agentBlock.Set(agentReqMet, archetype.Name, LanguageManager.Get("AgentRequirements", levelRequired));
        currencyBlock.Set(currencyReqMet, price, LanguageManager.Get("CurrencyRequirements", currency));

        purchaseButton.Owner.ActiveSelf = agentReqMet && currencyReqMet;
        purchaseButtonText.Value = LanguageManager.Get(purchaseTitleKey);
        purchaseButtonAmount.Value = price;
        _onPurchase = onPurchase;
        // The refill keeps all the arguments of this call except the money, which it takes anew.
        _shortfall = currencyReqMet
            ? null
            : (purchaseCost, money => Set(agent, archetype, levelRequired, purchaseTitleKey, purchaseCost, money, onPurchase));

        // The order of the cases decides where the button leads. An agent of sufficient level
        // leaves only money to earn, so that comes first; if both agent and money are short, the
        // agent is dealt with before the money.
        upgradeButton.Owner.ActiveSelf = !purchaseButton.Owner.ActiveSelf;
        (string Label, Action Go) way = agent switch
        {
            _ when agentReqMet => (LanguageManager.Get("EarnCurrency", currency), GoToIdlePanel),
            not null =>
                (LanguageManager.Get("UpgradeAgent", archetype.Name), () => AgentDetailsPanel.OpenWith(agent, _ => ComeBack())),
            null => (LanguageManager.Get("GetAgent", archetype.Name), () => ShopPanel.OpenWith(ComeBack, null, null)),
        };
        (upgradeButtonText.Value, _onUpgrade) = way;

        // Returning goes through the whole request again, because the agent's level and the money
        // may have changed on the way.
        void ComeBack() => ShowRequirement(archetype.id, levelRequired, purchaseTitleKey, purchaseCost, onPurchase);
    }

    public override void OnStandaloneRun() =>
        Set(null, new AgentArchetype { name = "Wick" }, 1, "AgentRequirementsAutomate", 500, 500, null);

    protected override void OnCreated()
    {
        base.OnCreated();
        closeBG.Clicked.Add(Close);
        // The field is read at the click and not here, since Set replaces the action each time it
        // runs.
        purchaseButton.Clicked.Add(() => CloseWith(_onPurchase));
        upgradeButton.Clicked.Add(() => CloseWith(_onUpgrade));
    }

    protected override void OnOpen()
    {
        var content = TickworkService.Current.ServerContent;
        content.OnCurrencyAmountChanged += OnMoneyChanged;
        // Each opening subscribes once and removes the same handler when it ends, so a closed
        // popup is not refilled.
        WhileOpen.Add(() => content.OnCurrencyAmountChanged -= OnMoneyChanged);
    }

    private void OnMoneyChanged(double previous, double current)
    {
        // The refill runs Set with enough money, which clears the shortfall, so later changes do
        // nothing. With a price of 500, a change to 499 is ignored and one to 500 refills.
        if (_shortfall is var (price, refill) && current >= price)
            refill(current);
    }

    private static void GoToIdlePanel() => UIMgr.Current.GotoPanel<IdlePanel>();

    private sealed class ResourceCallback(int level, string purchaseTitleKey, double purchaseCost, Action? onPurchase)
        : IResourceCallback
    {
        public void OnResourceFetched(Resource? resource)
        {
            // The test also turns away null. In that case no popup opens and the purchase action
            // is not run.
            if (resource is not AgentArchetype archetype)
            {
                Log.Error("A generator needs an agent whose definition could not be fetched.");
                return;
            }

            GoToIdlePanel();
            UIMgr.Current.GotoPanel<AgentRequirementPopupPanel>(popup =>
            {
                // Money and agent are looked up when the popup is filled, not when the definition
                // was asked for, as both may change in between.
                var money = TickworkService.Current.ServerContent.amount;
                var agent = RootObjectStore.Held<Agent>(archetype.id);
                popup.Set(agent, archetype, level, purchaseTitleKey, purchaseCost, money, onPurchase);
            });
        }
    }
}
