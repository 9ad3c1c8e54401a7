using Engine.Animation;
using Engine.Drawing;
using Engine.Tweening;
using Game.Idle;
using Game.IdleScreen;
using Game.Online.GameServer;
using Game.Tutorial;
using Game.Ui;
using Tickwork;

namespace Game.Collection;

/// <summary>One generator on the upgrades screen: its room, output, agents and bonuses, and its upgrade button.</summary>
public sealed partial class GeneratorUpgradeUI : Component, IViewFor<GeneratorUpgrade>
{
    private const float UpgradeSeconds = 0.75f;
    private const string ColorFadeProperty = "_ColorFade", NoiseProperty = "_Noise";

    [Authored] public WebSprite? icon;
    [Authored(Required = true)] public WebSprite generatorImage = null!;
    [Authored(Required = true)] public Text title = null!, level = null!, payoutPerSecond = null!, productionTime = null!;
    [Authored(Required = true)] public Text quantity = null!, statusText = null!, lockedText = null!;
    [Authored] public Text? bonusHeader, lockedTitle;

    /// <summary>The two faces of the row: the second shows for a generator that the player has not reached yet.</summary>
    [Authored(Required = true)] public SceneObject unlockedRoot = null!, lockRoot = null!;

    [Authored(Required = true)] public UIMaterialFill levelCollectionProgress = null!;
    [Authored(Required = true)] public MaxedShardUpgradeButton upgradeButton = null!;
    [Authored(Required = true)] public AutomationIndicator automationIndicator = null!;
    [Authored(Required = true)] public Button infoButton = null!;
    [Authored(Required = true)] public UpgradableNotificationIcon upgradePip = null!;
    [Authored] public WebSprite[] agentIcons = [];
    [Authored] public Graphic[] agentBackgrounds = [];
    [Authored] public Material? presentAgentMaterial, lockedAgentMaterial;
    [Authored(Required = true)] public BonusLine speedBonus = null!, payoutBonus = null!;
    [Authored] public int productionTimeMaxLength = 13;

    /// <summary>
    /// What the picture is washed in: at rest, while its upgrade can be bought, and at the height of the animation.
    /// </summary>
    [Authored] public Color defaultColor = new(0.2f, 0.6f, 1), readyColor = new(0.9237f, 1, 0.183f);

    /// <inheritdoc cref="defaultColor"/>
    [Authored] public Color upgradeColor = new(1, 0.8258f, 0);

    private IGeneratorUpgradeDelegate? _delegate;
    private int _previousLevel;
    private Material? _pictureMaterial;
    private Sequence? _upgradeAnimation;

    /// <summary>Null for a locked generator.</summary>
    public GeneratorUpgrade? Upgrade { get; private set; }

    private Color RestingColor => upgradePip.Owner.ActiveSelf ? readyColor : defaultColor;

    public void SetDelegate(IGeneratorUpgradeDelegate? screen) => _delegate = screen;

    public void Set(GeneratorUpgrade upgrade)
    {
        Show(upgrade, upgrade.Archetype);
        _previousLevel = upgrade.Level;
        upgradePip.Set(upgrade.Id);
        ShowPictureColor(RestingColor);
        UpdateAgents(upgrade.Archetype?.associatedAgents ?? []);
        WhileEnabled.Bind(upgrade, () => OnUpgradeUpdated(upgrade));
        if (upgrade.FindGenerator() is not { } generator)
            return;

        WhileEnabled.Listen<GeneratorPayoutChangedEvent>(_ => UpdateProduction(upgrade), generator);
        WhileEnabled.Listen<GeneratorSpeedChangedEvent>(_ => UpdateProduction(upgrade), generator);
    }

    public void SetLocked(GeneratorArchetype archetype)
    {
        Show(upgrade: null, archetype);
        upgradeButton.SetLocked();
        generatorImage.ImageRef = archetype.GetRoomImage(1);
        lockedTitle?.Value = archetype.Name;
        lockedText.Value =
            LanguageManager.Get("UnlockRequirements", archetype.unlockStage < 0 ? "???" : $"{archetype.unlockStage + 1}");
    }

    /// <summary>Tutorials point at the button of the cell that gets 0.</summary>
    /// <param name="index">Counted from the row that is marked for them.</param>
    public void ApplyTutorialId(int index)
    {
        if (index == 0)
            upgradeButton.Owner.GetOrAdd<TutorialID>().SetFullyQualifiedId("GeneratorUpgradeButtons:0");
        else
            upgradeButton.Owner.Get<TutorialID>()?.DeregisterById();
    }

    public string GetProductionTime(double speed) => FormatSpeed(speed, productionTimeMaxLength);

    protected override void OnCreated()
    {
        generatorImage.ImageCom!.Material = _pictureMaterial = generatorImage.ImageCom.Material?.Copy();
        upgradeButton.button.onClick = () => _delegate?.TryUpgrade(Upgrade!);
        infoButton.Clicked.Add(() => _delegate?.ShowInfo(Upgrade!));
    }

    protected override void OnDisabled()
    {
        Release();
        upgradeButton.Owner.Get<TutorialID>()?.DeregisterById();
    }

    private void Release()
    {
        WhileEnabled.Clear();
        upgradeButton.button.CleanUp();
        upgradePip.Clear();
        _upgradeAnimation?.Stop();
        ShowPictureColor(defaultColor);
    }

    private void Show(GeneratorUpgrade? upgrade, GeneratorArchetype? archetype)
    {
        Release();
        Upgrade = upgrade;
        (unlockedRoot.ActiveSelf, lockRoot.ActiveSelf) = (upgrade is not null, upgrade is null);
        title.Value = archetype?.Name ?? "";
        icon?.ImageRef = archetype?.Icon;
    }

    private void OnUpgradeUpdated(GeneratorUpgrade upgrade)
    {
        generatorImage.ImageRef = upgrade.Archetype?.GetRoomImage(upgrade.Level);
        level.Value = LanguageManager.Get("LevelShort", upgrade.Level);
        if (upgrade.Level != _previousLevel)
            PlayUpgradeAnimation();
        _previousLevel = upgrade.Level;

        UpdateProduction(upgrade);
        payoutBonus.Set(upgrade, ModifierDisplayUtil.GeneratorPayoutCategory);
        speedBonus.Set(upgrade, ModifierDisplayUtil.GeneratorSpeedCategory);
        var cost = upgrade.NextLevelCost;
        quantity.Value = cost is null ? LanguageManager.Get("AtMaxLevel") : $"{upgrade.Shards}/{cost.quantity}";
        levelCollectionProgress.SetFill(upgrade.ShardProgress(), threshold: 0);
        bonusHeader?.Value = LanguageManager.Get(cost is null ? "GeneratorMaxLevelBonus" : "NextLevel");
        upgradeButton.Set(upgrade, _delegate);
    }

    private void UpdateProduction(GeneratorUpgrade upgrade)
    {
        var generator = upgrade.FindGenerator();
        var isAutomated = generator?.IsAutomated() is true;
        automationIndicator.Set(isAutomated);
        statusText.Value = generator is null
            ? LanguageManager.Get("GeneratorNotInStage")
            : LanguageManager.Get(isAutomated ? "GeneratorAutomated" : "GeneratorNotAutomated");

        if (generator is { generatorState.canBuy: false })
            ShowProduction(generator.payoutCurrencyPerSecond, generator.speed);
        else if (generator is null && upgrade.Archetype is { } archetype)
            ShowProduction(archetype.basePayout / archetype.baseSpeed, archetype.baseSpeed);
        else
            payoutPerSecond.Value = productionTime.Value = LanguageManager.Get("NA");
    }

    private void ShowProduction(double perSecond, double seconds)
    {
        payoutPerSecond.Value = LanguageManager.Get("GeneratorPayoutPerSecond", Util.ToIdleCurrencyString(perSecond));
        productionTime.Value = GetProductionTime(seconds);
    }

    private void UpdateAgents(long[] agentIds)
    {
        foreach (var (index, background) in agentBackgrounds.Index())
        {
            var agent = index < agentIds.Length ? RootObjectStore.Held<Agent>(agentIds[index]) : null;
            background.Owner.ActiveSelf = index < agentIds.Length;
            background.Material = agent is null ? lockedAgentMaterial : presentAgentMaterial;
            agentIcons[index].ImageRef = agent?.Archetype?.Icon;
            agentIcons[index].Owner.Parent?.ActiveSelf = agent is not null;
        }
    }

    private void PlayUpgradeAnimation()
    {
        Tween.FinishAll(level.Transform);
        level.Transform.WobbleScale(Vector2.One, Wobble.Punch(0.5f)).After(0.25f);
        _upgradeAnimation?.Stop();
        _upgradeAnimation = new Sequence().For(this)
            .Then(Tween.Between(0f, 1, UpgradeSeconds, Charge).Eased(Ease.InOutElastic))
            .Then(Tween.Between(1f, 0, UpgradeSeconds / 2, Charge));

        void Charge(float share) => ShowPictureColor(Color.Lerp(RestingColor, upgradeColor, share), noise: share);
    }

    private void ShowPictureColor(Color color, float noise = 0)
    {
        // A colour that does not show counts as none, and then the picture is drawn without its shader.
        _pictureMaterial?.SetColor(ColorFadeProperty, color.A > 0 ? color : Color.Clear);
        _pictureMaterial?.SetFloat(NoiseProperty, Math.Max(0, noise));
    }
}
