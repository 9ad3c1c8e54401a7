using Game.Audio;
using Game.IdleScreen;
using Game.Ui;

namespace Game.Collection;

/// <summary>Asks before a generator's next level is bought, and shows what that brings.</summary>
public sealed class GeneratorUpgradeConfirmationPopup : UIPanel
{
    [Authored(Required = true)] public WebSprite generatorIcon = null!;
    [Authored(Required = true)] public ShardUpgradeButton upgradeButton = null!;
    [Authored(Required = true)] public Text currentLevelText = null!, nextLevelText = null!, shardText = null!;
    [Authored(Required = true)] public GeneratorUpgradeUI.BonusLine payoutBonus = null!, speedBonus = null!;
    [Authored] public Text? generatorName;
    [Authored] public SoundFX? upgradeSound;

    private GeneratorUpgrade? _upgrade;
    private Action<GeneratorUpgrade>? _onConfirm;

    protected override Selectable FirstFocus => upgradeButton.button;

    /// <summary>The upgrade must have a next level.</summary>
    public static void OpenWith(GeneratorUpgrade upgrade, Action<GeneratorUpgrade>? onConfirm) =>
        UIMgr.Current.GotoPanel<GeneratorUpgradeConfirmationPopup>(popup =>
            (popup._upgrade, popup._onConfirm) = (upgrade, onConfirm));

    public override void OnStandaloneRun() => _upgrade = SampleMembers.Upgrade;

    protected override void OnCreated()
    {
        base.OnCreated();
        upgradeButton.onClick = OnConfirmClick;
    }

    protected override void OnOpen()
    {
        Runtime.Pointer.NoteQuestion();
        WhileOpen.Bind(_upgrade, () => Show(_upgrade!));
    }

    protected override void OnClose()
    {
        (_upgrade, _onConfirm) = (null, null);
        upgradeButton.CleanUp();
    }

    private void Show(GeneratorUpgrade upgrade)
    {
        generatorIcon.ImageRef = upgrade.Archetype?.Icon;
        generatorName?.Value = upgrade.Archetype?.Name ?? "";
        upgradeButton.Set(upgrade, onBackFromShop: null);
        currentLevelText.Value = LanguageManager.Get("LevelShort", upgrade.Level);
        nextLevelText.Value = LanguageManager.Get("LevelShort", upgrade.Level + 1);
        payoutBonus.Set(upgrade, ModifierDisplayUtil.GeneratorPayoutCategory);
        speedBonus.Set(upgrade, ModifierDisplayUtil.GeneratorSpeedCategory);
        shardText.Value = $"{upgrade.Shards}/{upgrade.NextLevelCost?.quantity}";
    }

    private void OnConfirmClick()
    {
        _onConfirm?.Invoke(_upgrade!);
        upgradeSound?.PlayOnce();
        Close();
    }
}
