using Engine;
using Engine.Animation;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Typography;
using Game.Audio;
using Game.Framework;
using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Services;
using Game.Ui;
using static Game.Idle.GeneratorBalanceArchetype;

namespace Game.IdleScreen;

// What is paid for once, and may need an agent besides: the generator itself, and its automation.
public sealed partial class IdleGeneratorUI
{
    [Authored(Required = true)] private SceneObject _lockedGroup = null!;
    [Authored] private WebSprite? _iconLocked;
    [Authored] private Text? _titleLocked;
    [Authored(Required = true)] private VexorButton _purchaseButton = null!;
    [Authored(Required = true)] private Text _purchaseCostAmount = null!;
    [Authored] private SoundFX? _buildSound;

    /// <summary>Holds the three below, and is hidden if no agent is needed.</summary>
    [Authored(Required = true)] private SceneObject _agentRequirement = null!;

    [Authored(Required = true)] private WebSprite _agentIcon = null!;
    [Authored(Required = true)] private Image _agentLockIndicator = null!;
    [Authored(Required = true)] private Text _agentRequirementsTxtSmall = null!;
    [Authored] private SpriteAndColor _agentLocked = new();
    [Authored] private SpriteAndColor _agentUnlocked = new();

    [Authored(Required = true)] private VexorButton _automateButton = null!;
    [Authored] private Text? _automateCostAmount;
    [Authored] private SoundFX? _automateSound;

    /// <summary>Greets the new generator.</summary>
    [Authored] private ClipPlayer? _builtClip;

    /// <summary>Gives the room of the automate button to its neighbour.</summary>
    [Authored] private ClipPlayer? _automatedClip;

    private InterestTarget? _buyInterestTarget;
    private InterestTarget? _automateInterestTarget;

    private GeneratorBalanceArchetype Balance => (GeneratorBalanceArchetype)_clientGenerator.generatorBalanceData;

    /// <summary>The first that is not met; if all are, the first.</summary>
    public static AgentLevelRequirement? SelectRequirementToShow(AgentLevelRequirement[]? requirements)
    {
        if (requirements is not [var first, ..])
            return null;

        var objects = ServiceManager.Resolve<RootObjectStore>();
        return Array.Find(requirements, requirement => !requirement.Validate(objects)) ?? first;
    }

    private void SetUpPurchase()
    {
        _purchaseCostAmount.Value = Util.ToIdleCurrencyString(_clientGenerator.costToBuy);
        _automateCostAmount?.Value = Util.ToIdleCurrencyString(_clientGenerator.costToAutomate);
        if (_clientGenerator.IsAutomated())
            _automatedClip?.Sample(_automatedClip.Length);

        if (!IsPurchased)
        {
            _titleLocked?.Value = _serverGenerator.Archetype?.Name ?? "";
            _iconLocked?.ImageRef = _serverGenerator.Archetype?.Icon;
            InitializeBuyRequirement();
        }

        UpdatePurchaseButtonState();
        UpdateAutomateButton();
    }

    private void InitializeBuyRequirement()
    {
        var requirement = SelectRequirementToShow(Balance.BuyRequirements);
        _agentRequirement.ActiveSelf = requirement is not null;
        if (requirement is null)
            return;

        _agentRequirementsTxtSmall.Value = LanguageManager.Get("AgentRequirements", requirement.level);
        _agentIcon.ImageRef = (ServiceManager.Resolve<ResourceCache>().GetCached(requirement.agentId) as IDisplayableResource)?.Icon;
        UpdateBuyUnlocked();
    }

    private void UpdateBuyUnlocked()
    {
        if (State is { canBuy: true })
            (_clientGenerator.MeetsBuyUnlockRequirements() ? _agentUnlocked : _agentLocked).Set(_agentLockIndicator);
    }

    private void UpdatePurchaseButtonState()
    {
        if (State is not { canBuy: true })
            return;

        var canBuy = _clientGenerator.CanBuy();
        _purchaseButton.SetStatePrefix(canBuy ? null : "needs_requirements");
        _buyInterestTarget?.Set(canBuy);
    }

    private void UpdateAutomateButton()
    {
        var isOffered = State is { canAutomate: true };
        var canAutomate = isOffered && _clientGenerator.CanAutomate();
        _automateButton.Owner.ActiveSelf = isOffered;
        _automateButton.SetStatePrefix(canAutomate ? "automate" : null);
        _automateInterestTarget?.Set(canAutomate);
    }

    private void OnPurchase()
    {
        EventBuilder.GeneratorPurchaseClick(_clientGenerator).Track();
        if (_clientGenerator.CanBuy())
            _clientGenerator.Buy();
        else if (SelectRequirementToShow(Balance.BuyRequirements) is { } needed)
            AgentRequirementPopupPanel.ShowRequirement(
                needed.agentId, needed.level, "AgentRequirementsPurchase", Balance.costToBuy, _clientGenerator.Buy);
    }

    private void OnAutomate()
    {
        EventBuilder.GeneratorAutomateClick(_clientGenerator).Track();
        if (SelectRequirementToShow(Balance.AutomationRequirements) is { } needed)
            AgentRequirementPopupPanel.ShowRequirement(
                needed.agentId, needed.level, "AgentRequirementsAutomate", Balance.costToAutomate, _clientGenerator.Automate);
        else
            _clientGenerator.Automate();
    }

    private void OnBought()
    {
        _buildSound?.PlayOnce();
        _builtClip?.Play();
        SetUpUnits();
        _buyInterestTarget?.Set(false);
        UpdateDirectRewardAdSlot();
        OnBuy?.Invoke(listIndex);
    }

    private void OnAutomated()
    {
        _automateSound?.PlayOnce();
        _automatedClip?.Play();
    }
}
