/*
 * Takes a tap on the purchase button through to the upgraded costume. OnUpgradeClick checks the
 * price against what is held: if it can be paid, the purchase is sent, otherwise OfferHardCurrency
 * asks the server what is missing and opens the popup that sells it. Both ways end in OnUpgraded.
 * Answers arrive later, when this popup may be closed or show another costume, so the callbacks
 * compare their captured archetype with the field.
 */
using Game.Online.GameServer;
using Game.Ui;
using static Game.Collection.HardCurrencyUpgradePopupPanel;

namespace Game.Collection;

// Buying a level of the costume: with its own price, or with hard currency for what is missing.
public sealed partial class CostumePopupPanel
{
    private static int AmountHeld(CostumeArchetype.MaterialAmount material) =>
        RootObjectStore.Held<Account.Material>(material.resource_id)?.quantity ?? 0;

    /// <summary>
    /// A price without a currency part, or with no materials, passes that half of the test.
    /// </summary>
    private static bool CanPay(CostumeArchetype.LevelCost cost) =>
        cost.currency is not { Missing: > 0 } && cost.materials.All(material => AmountHeld(material) >= material.quantity);

    private static CurrencySetParam?[] MissingItems(CostumeArchetype.LevelCost cost, InsificiantCost missing)
    {
        // The amount is what is lacking, not the price: of 5 needed with 3 held, a lack of 2 is
        // shown. The price's entry supplies the icon.
        var materials =
            from lack in missing.materials
            join material in cost.materials on lack.resource_id equals material.resource_id
            select new CurrencySetParam(material.Archetype?.Icon, lack.quantity);
        var currency = new CurrencySetParam(cost.currency?.Archetype?.Icon, missing.currency?.amount ?? 0);
        // The currency comes first, and entries of 0 are dropped, so a price that lacks nothing
        // but one material gives a single item.
        return [.. materials.Prepend(currency).Where(item => item.total > 0)];
    }

    private void OnUpgradeClick()
    {
        if (_archetype is not { } archetype || UpgradeCost is not { } cost)
            return;
        if (!CanPay(cost))
        {
            OfferHardCurrency(archetype, cost);
            return;
        }

        AgentController.PurchaseCostumeLevelUp(archetype.id).SendLocked(() => OnUpgraded(archetype));
    }

    private void OnUpgraded(CostumeArchetype archetype)
    {
        // The player has seen it arrive, so no later reward may introduce it as new.
        RootObjectStore.Held<Costume>(archetype.id)?.ClaimJustAdded();
        upgradeSound?.PlayOnce();
        uiMgr.FindPanelIfExists<AgentDetailsPanel>()?.UpdateCostumes();
        // The steps above concern the costume and the details screen, and apply even if this popup
        // has moved on. What follows would draw on the wrong costume.
        if (_archetype != archetype)
            return;

        Populate();
        upgradeParticles?.Play();
    }

    private void OfferHardCurrency(CostumeArchetype archetype, CostumeArchetype.LevelCost cost)
    {
        // Captured because OnClose empties the field, and opening the store closes this popup
        // before ComeBack needs the member.
        var member = _member;
        GetPurchase(archetype.id, UPGRADE_TYPE.Costume, Offer, OnFailHandleError);

        void Offer(Response response)
        {
            if (_archetype != archetype)
                return;

            var missing = GetCostResponse.Read(response)?.insufficient_cost;
            HardCurrencyUpgradePopupPanel.OpenWith(new HardCurrencyUpgradeParam
            {
                upgradeType = UPGRADE_TYPE.Costume,
                archetypeId = archetype.id,
                agent = member as Agent,
                costume = Costume,
                costumeArchetype = archetype,
                currentLevelTxt = Costume?.Level ?? 0,
                nextLevelTxt = (Costume?.Level ?? 0) + 1,
                currencySets = missing is null ? [] : MissingItems(cost, missing),
                onBackFromStore = ComeBack,
                onStoreOpened = Close,
                onConfirm = Close,
                onPurchaseSuccess = () => OnUpgraded(archetype),
            });
        }

        // The details screen is opened first, so that the popup comes after it. The costume may be
        // null, since the popup finds it by the archetype.
        void ComeBack()
        {
            if (member is not null)
                AgentDetailsPanel.ReopenTo(member);
            OpenWith(member, costume: null, archetype);
        }
    }
}
