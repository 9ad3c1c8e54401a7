using Game.Idle;
using Game.IdleScreen;
using Game.Ui;

namespace Game.Collection;

/// <summary>Describes a generator: its payout and cycle time, and every agent and costume that helps it.</summary>
public sealed class UpgradeGeneratorInfoPopup : UIPanel
{
    [Authored(Required = true)] public Button otherCloseButton = null!;
    [Authored(Required = true)] public SceneObject automationRoot = null!, bonusHeader = null!, bonusRoot = null!;
    [Authored(Required = true)] public Text payoutPerSecond = null!, timeText = null!, payoutText = null!;
    [Authored(Required = true)] public BonusFromAgentDisplay bonusPrefab = null!;
    [Authored] public Text? title;
    [Authored] public WebSprite? generatorImage;

    private GeneratorUpgrade _upgrade = null!;

    private ViewPool<BonusFromAgentDisplay> Rows => field ??= new(bonusPrefab, bonusRoot);

    public static void OpenWith(GeneratorUpgrade upgrade) =>
        UIMgr.Current.GotoPanel<UpgradeGeneratorInfoPopup>(popup => popup._upgrade = upgrade);

    /// <summary>"0.5s", "1m1s" or "1h1m".</summary>
    public static string FormatGeneratorTime(double seconds)
    {
        var whole = (long)seconds;
        return seconds switch
        {
            <= 60 => $"{seconds:G4}s",
            <= 3600 => $"{whole / 60}m{whole % 60}s",
            _ => $"{whole / 3600}h{whole / 60 % 60}m",
        };
    }

    public override void OnStandaloneRun() => _upgrade = SampleMembers.Upgrade;

    protected override void OnCreated()
    {
        base.OnCreated();
        otherCloseButton.Clicked.Add(Close);
    }

    protected override void OnOpen()
    {
        if (_upgrade.Archetype is not { } archetype)
            return;

        title?.Value = archetype.Name;
        generatorImage?.ImageRef = archetype.GetRoomImage(_upgrade.Level);

        // A generator that is not built in this stage shows its base values.
        var generator = _upgrade.FindGenerator() is { generatorState.canBuy: false } built ? built : null;
        automationRoot.ActiveSelf = generator?.IsAutomated() is true;
        payoutPerSecond.Value =
            LanguageManager.Get("GeneratorPayoutPerSecond", Util.ToIdleCurrencyString(generator?.payoutCurrencyPerSecond ?? 0));
        timeText.Value = FormatGeneratorTime(generator?.speed ?? archetype.baseSpeed);
        payoutText.Value = Util.ToIdleCurrencyString(generator is null
            ? archetype.basePayout
            : TickworkService.Current.Economy.GetPayout(generator, applyModifiers: true));
        PopulateAgentBonuses(archetype.modifiableId);
    }

    private void PopulateAgentBonuses(string generatorId)
    {
        var character = Account.Character.GetFirst()!;
        var bonuses =
            from modifier in character.collection.Concat<ICostumeModifier>(character.costumes)
            where modifier.ContentArchetypeId == _upgrade.ContentArchetypeId
            from line in modifier.modifierDataCollection.modifierDatas.Index()
            where ModifierDisplayUtil.AffectsGenerator(generatorId, line.Item)
            where line.Item.GetAmount(modifier.modifierDataIndex) > 1
            select (Modifier: modifier, line.Index);
        bonusHeader.ActiveSelf = Rows.Show(bonuses, (row, bonus) => row.Set(bonus.Modifier, bonus.Index)) > 0;
    }
}
