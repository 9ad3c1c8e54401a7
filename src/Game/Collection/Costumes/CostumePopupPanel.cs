/*
 * Presents a costume and lets the player wear it, while the other half of the class handles
 * buying. OpenWith waits for the images of the unlock price if they are missing, then stores the
 * member and the archetype and opens the panel. A null archetype stands for the member's own look
 * throughout. OnOpen draws everything through Populate, and changes to currencies or materials
 * redraw just the price. OnClose empties both fields, so callbacks that outlive the popup must
 * capture what they need.
 */
using Engine.Particles;
using Game.Audio;
using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Store;
using Game.Ui;

namespace Game.Collection;

/// <summary>Shows one costume of a member, or its own look, with the buttons to wear it and to unlock or upgrade it.</summary>
public sealed partial class CostumePopupPanel : UIPanel
{
    [Authored(Required = true)] public Button equipButton = null!, closeBg = null!;
    [Authored(Required = true)] public UIPurchaseButton upgradeButton = null!;
    [Authored(Required = true)] public SceneObject agentDescription = null!, currentLevelObj = null!, materialsSection = null!;
    [Authored(Required = true)] public Text currentLevelTxt = null!, variantNameText = null!;
    [Authored(Required = true)] public WebSprite variantImage = null!;

    /// <summary>Lies over the picture of a costume that is not owned.</summary>
    [Authored(Required = true)] public SceneObject agentBgLocked = null!;

    [Authored(Required = true)] public RarityMaterialDisplay rarityDisplay = null!;
    [Authored(Required = true)] public CostumeBonusContainer variantBonuses = null!;
    [Authored] public AgentTraitDisplay[] traitDisplays = [];
    [Authored] public bool showTraits = true;
    [Authored] public CostumeMaterialListItem[] materialItems = [];
    [Authored] public SoundFX? upgradeSound;
    [Authored] public ParticleEmitter? upgradeParticles;

    private ICollectionMember? _member;
    private CostumeArchetype? _archetype;

    /// <summary>The price of the next level or of the unlock; null if nothing more can be bought.</summary>
    public CostumeArchetype.LevelCost? UpgradeCost => Costume is { } owned ? owned.next_level_cost : _archetype?.unlock_cost;

    /// <summary>
    /// Looked up at each use and not stored, so a costume that was locked on opening counts as
    /// owned as soon as the player holds it, and Populate can simply run again.
    /// </summary>
    private Costume? Costume => _archetype is null ? null : RootObjectStore.Held<Costume>(_archetype.id);

    /// <summary>Opens the popup for a costume or an archetype; with neither, it shows the member's own look.</summary>
    public static void OpenWith(ICollectionMember? member, Costume? costume, CostumeArchetype? archetype)
    {
        var uiMgr = UIMgr.Current;
        archetype ??= costume?.Archetype;
        var cost = archetype?.unlock_cost;
        cost?.EnsureResources();
        // Without an unlock price there is nothing to wait for, as with the own look.
        if (cost is null or { HasAllResources: true })
        {
            Show();
            return;
        }

        uiMgr.LoadPanel<CostumePopupPanel>();
        // The cost object is the key of the lock, so the same object must be given to RemoveLock,
        // or the screen would stay locked.
        uiMgr.AddLock(cost);
        ResourceCache.Current.WaitForComplete(() =>
        {
            Show();
            uiMgr.RemoveLock(cost);
        });

        void Show() => uiMgr.GotoPanel<CostumePopupPanel>(popup => (popup._member, popup._archetype) = (member, archetype));
    }

    public override void OnStandaloneRun()
    {
        _member = SampleMembers.Agent;
        _archetype = _member.Costumes.Keys.FirstOrDefault();
        // OpenWith is bypassed here, so the images of the price have to be requested separately.
        UpgradeCost?.EnsureResources();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        closeBg.Clicked.Add(Close);
        upgradeButton.button.Clicked.Add(OnUpgradeClick);
        equipButton.Clicked.Add(OnEquipClick);
        // The handler is tied to the place of the row and not to a material, because the material
        // in a row changes with the costume and its level.
        foreach (var (index, item) in materialItems.Index())
            item.btn.Clicked.Add(() => OnMaterialClick(index));
    }

    protected override void OnOpen()
    {
        Populate();
        WhileOpen.Listen(typeof(Currency.Currency), UpdateCostumeRequirements);
        WhileOpen.Listen(typeof(Account.Material), UpdateCostumeRequirements);
        // A costume that is not owned counts as level 0. A price exists only with an archetype, so
        // the archetype cannot be null in the last test.
        if (UpgradeCost is { } cost && CanPay(cost) && _archetype.RaisingHelps(Costume?.Level ?? 0))
            TutorialEvents.FireGoodBuy(this);
    }

    protected override void OnClose() => (_member, _archetype) = (null, null);

    private void Populate()
    {
        var look = _archetype ?? _member.GetArchetype();
        var isLocked = _archetype is not null && Costume is null;
        variantImage.ImageRef = look?.Icon;
        variantNameText.Value = look?.Name ?? "";
        rarityDisplay.Set(look?.Rarity ?? 0);
        agentBgLocked.ActiveSelf = isLocked;
        agentDescription.ActiveSelf = _archetype is null;
        currentLevelObj.ActiveSelf = _archetype is not null;
        // The own look counts as id 0. With costume 7 worn, the button is disabled for costume 7
        // and enabled for the own look. Members that are not agents cannot change their look.
        equipButton.Interactable = !isLocked && _member is Agent agent && agent.EquippedCostumeId != (_archetype?.id ?? 0);
        PopulateTraits(_archetype?.traits ?? [], owned: !isLocked);

        // A locked costume shows its first level. For the own look the costume is null, which
        // hides the whole bonus container.
        if (isLocked)
            variantBonuses.SetArchetype(_archetype);
        else
            variantBonuses.Set(Costume);
        // The order of the cases matters: the top level has to be caught before the general case.
        // The own look also falls under null, but its level object was hidden above.
        currentLevelTxt.Value = Costume switch
        {
            null => LanguageManager.Get("Locked"),
            { next_level_cost: null } => LanguageManager.Get("MaxLevelShort"),
            { } costume => LanguageManager.Get("Level", costume.Level),
        };
        UpdateCostumeRequirements();
    }

    private void PopulateTraits(string[] symbols, bool owned)
    {
        foreach (var (index, display) in traitDisplays.Index())
        {
            // Places beyond the traits, or a missing configuration, give null, which hides the
            // display.
            var name = index < symbols.Length ? TraitsConfig.Current?.Localize(symbols[index]) : null;
            display.Owner.ActiveSelf = showTraits && name is not null;
            display.SetName(name ?? "");
            display.SetOwned(owned);
        }
    }

    /// <summary>
    /// Runs from Populate and again on each change of currencies or materials while the popup is
    /// open. With nothing left to buy, it hides the button and the materials and leaves their
    /// contents alone.
    /// </summary>
    private void UpdateCostumeRequirements()
    {
        upgradeButton.Owner.ActiveSelf = materialsSection.ActiveSelf = UpgradeCost is not null;
        if (UpgradeCost is not { } cost)
            return;

        foreach (var (index, item) in materialItems.Index())
        {
            // With two materials and four rows, the last two rows get null and are hidden.
            var material = cost.materials.ElementAtOrDefault(index);
            item.Owner.ActiveSelf = material is not null;
            if (material is not null)
                item.Set(material.Archetype?.Icon, material.quantity, AmountHeld(material));
        }

        upgradeButton.SetCost(cost.currency ?? new(), Costume is null ? "Unlock" : "Upgrade");
        // Changes just the state of the button. A tap still reaches OnUpgradeClick, which offers
        // hard currency when the price cannot be paid.
        upgradeButton.button.SetStatePrefix(CanPay(cost) ? null : ShardUpgradeButton.NeedsRequirements);
    }

    private void OnMaterialClick(int index)
    {
        // Captured for the way back, because OnClose may have emptied the fields by then.
        var (member, archetype) = (_member, _archetype);
        if (UpgradeCost?.materials.ElementAtOrDefault(index)?.Archetype is { } material)
            CostumeMaterialPopupPanel.OpenWith(material, () => OpenWith(member, costume: null, archetype), showMissions: false);
    }

    private void OnEquipClick()
    {
        if (_member is not Agent agent)
            return;

        // 0 takes off any costume and returns to the own look. A locked costume would also give 0,
        // but its button is not interactable.
        agent.EquipCostume(Costume?.id ?? 0);
        Close();
    }
}
