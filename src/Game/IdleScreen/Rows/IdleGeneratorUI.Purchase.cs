/*
 * Handles the buying and the automating of a generator, from the locked look of the row to the
 * sounds that follow. SetUpPurchase writes the prices and sets the first state of both buttons,
 * and the update methods refresh that state from the generator's own checks. A click either acts
 * directly or goes through AgentRequirementPopupPanel, which is given the purchase as its action.
 * OnBought and OnAutomated then bring the row up to date and play the effects.
 */
using Engine.Animation;
using Engine.Drawing;
using Game.Analytics;
using Game.Audio;
using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Ui;
using Tickwork;
using static Game.Idle.GeneratorBalanceArchetype;

namespace Game.IdleScreen;

// What is paid for once, and may need an agent besides: the generator itself, and its automation.
public sealed partial class IdleGeneratorUI
{
    [Authored(Required = true)] public SceneObject lockedGroup = null!;
    [Authored] public WebSprite? iconLocked;
    [Authored] public Text? titleLocked;
    [Authored(Required = true)] public VexorButton purchaseButton = null!;
    [Authored(Required = true)] public Text purchaseCostAmount = null!;
    [Authored] public SoundFX? buildSound;

    /// <summary>Points at the price, when that is all that stands in the way.</summary>
    [Authored] public QZSequencer? tooDearSequence;
    [Authored] public SoundFX? tooDearSound;

    /// <summary>Holds the three below, and is hidden if no agent is needed.</summary>
    [Authored(Required = true)] public SceneObject agentRequirement = null!;

    [Authored(Required = true)] public WebSprite agentIcon = null!;
    [Authored(Required = true)] public Image agentLockIndicator = null!;
    [Authored(Required = true)] public Text agentRequirementsTxtSmall = null!;
    [Authored] public SpriteAndColor agentLocked = new();
    [Authored] public SpriteAndColor agentUnlocked = new();

    [Authored(Required = true)] public VexorButton automateButton = null!;
    [Authored] public Text? automateCostAmount;
    [Authored] public SoundFX? automateSound;

    /// <summary>Greets the new generator.</summary>
    [Authored] public ClipPlayer? builtClip;

    /// <summary>Gives the room of the automate button to its neighbour.</summary>
    [Authored] public ClipPlayer? automatedClip;

    /// <summary>
    /// Both targets may be null, and they are switched on only while the matching purchase can be
    /// made.
    /// </summary>
    private InterestTarget? _buyInterestTarget;
    private InterestTarget? _automateInterestTarget;

    /// <summary>
    /// The cast throws if the generator's balance data is of another type.
    /// </summary>
    private GeneratorBalanceArchetype Balance => (GeneratorBalanceArchetype)_clientGenerator.generatorBalanceData;

    /// <summary>The first that is not met; if all are, the first.</summary>
    public static AgentLevelRequirement? SelectRequirementToShow(AgentLevelRequirement[]? requirements)
    {
        // Null and an empty array both mean that no agent is needed.
        if (requirements is not [var first, ..])
            return null;

        var objects = ServiceManager.Resolve<RootObjectStore>();
        // If the first of two is met and the second is not, the second is returned. If both are
        // met the search finds nothing and the first is returned, so a null result never means
        // "all met".
        return Array.Find(requirements, requirement => !requirement.Validate(objects)) ?? first;
    }

    /// <summary>Where it takes an agent, the player is shown who that is first.</summary>
    internal static void AskToAutomate(IGenerator generator)
    {
        EventBuilder.GeneratorAutomateClick(generator).Track();
        var balance = (GeneratorBalanceArchetype)generator.generatorBalanceData;
        // A requirement that is already met is still returned, so the popup opens for it too, and
        // its purchase button then runs Automate. Only a generator without requirements is
        // automated straight from the click.
        if (SelectRequirementToShow(balance.AutomationRequirements) is { } needed)
            AgentRequirementPopupPanel.ShowRequirement(
                needed.agentId, needed.level, "AgentRequirementsAutomate", balance.costToAutomate, generator.Automate);
        else
            generator.Automate();
    }

    private void SetUpPurchase()
    {
        purchaseCostAmount.Value = Util.ToIdleCurrencyString(_clientGenerator.costToBuy);
        automateCostAmount?.Value = Util.ToIdleCurrencyString(_clientGenerator.costToAutomate);
        // A generator that is already automated takes the last pose of the clip at once, without
        // playing it.
        if (_clientGenerator.IsAutomated())
            automatedClip?.Sample(automatedClip.Length);

        // The locked title, icon and requirement are filled in only for a generator that is still
        // to be bought.
        if (!IsPurchased)
        {
            titleLocked?.Value = _serverGenerator.Archetype?.Name ?? "";
            iconLocked?.ImageRef = _serverGenerator.Archetype?.Icon;
            InitializeBuyRequirement();
        }

        UpdatePurchaseButtonState();
        UpdateAutomateButton();
    }

    private void InitializeBuyRequirement()
    {
        // Without a requirement the whole group is hidden, and its icon and text are left as they
        // were.
        var requirement = SelectRequirementToShow(Balance.BuyRequirements);
        agentRequirement.ActiveSelf = requirement is not null;
        if (requirement is null)
            return;

        agentRequirementsTxtSmall.Value = LanguageManager.Get("AgentRequirements", requirement.level);
        // Only the cache is asked, so an agent that is not in it, or has no icon to display,
        // leaves the icon reference null.
        var agent = ResourceCache.Current.GetCached(requirement.agentId) as IDisplayableResource;
        agentIcon.ImageRef = agent?.Icon;
        UpdateBuyUnlocked();
    }

    private void UpdateBuyUnlocked()
    {
        // The lock shows whether the unlock requirements are met, which is asked apart from
        // CanBuy. Outside the state in which buying is possible it keeps its last look.
        if (State is { canBuy: true })
            (_clientGenerator.MeetsBuyUnlockRequirements() ? agentUnlocked : agentLocked).Set(agentLockIndicator);
    }

    private void UpdatePurchaseButtonState()
    {
        // Once buying is no longer on offer this returns early and leaves the interest target
        // alone, which is why OnBought switches it off itself.
        if (State is not { canBuy: true })
            return;

        var canBuy = _clientGenerator.CanBuy();
        purchaseButton.SetStatePrefix(canBuy ? null : "needs_requirements");
        _buyInterestTarget?.Set(canBuy);
    }

    private void UpdateAutomateButton()
    {
        var isOffered = State is { canAutomate: true };
        // The generator is asked only if automation is on offer. Otherwise the result is false,
        // which also clears the prefix and the interest target while the button is hidden.
        var canAutomate = isOffered && _clientGenerator.CanAutomate();
        automateButton.Owner.ActiveSelf = isOffered;
        automateButton.SetStatePrefix(canAutomate ? "automate" : null);
        _automateInterestTarget?.Set(canAutomate);
    }

    private void OnPurchase()
    {
        EventBuilder.GeneratorPurchaseClick(_clientGenerator).Track();
        // The order sets the answer to a click. A generator that can be bought is bought without a
        // popup; one that names an agent opens the popup, even if only money is short; and one
        // that needs no agent can only point at its price.
        if (_clientGenerator.CanBuy())
        {
            _clientGenerator.Buy();
        }
        else if (SelectRequirementToShow(Balance.BuyRequirements) is { } needed)
        {
            AgentRequirementPopupPanel.ShowRequirement(
                needed.agentId, needed.level, "AgentRequirementsPurchase", Balance.costToBuy, _clientGenerator.Buy);
        }
        else
        {
            tooDearSequence?.PlaySequence();
            tooDearSound?.PlayOnce();
        }
    }

    private void OnAutomate() => AskToAutomate(_clientGenerator);

    private void OnBought()
    {
        buildSound?.PlayOnce();
        builtClip?.Play();
        // The units are set up before the listeners hear of the purchase, so that they find the
        // row complete.
        SetUpUnits();
        _buyInterestTarget?.Set(false);
        // An ad offered before the purchase has been waiting out of sight, and this is where it
        // can appear.
        UpdateDirectRewardAdSlot();
        // Listeners get the row's index in the list, not the generator.
        OnBuy?.Invoke(listIndex);
    }

    /// <summary>
    /// Only the effects are played here; the state of the button is left to UpdateAutomateButton.
    /// </summary>
    private void OnAutomated()
    {
        automateSound?.PlayOnce();
        automatedClip?.Play();
    }
}
