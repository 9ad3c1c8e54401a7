using Game.Audio;
using Game.Idle;
using Game.IdleScreen;
using Game.Online.GameServer;
using Game.Store;
using Game.Ui;
using Tickwork;

namespace Game.Collection;

/// <summary>The screen on which the generators of the current operation are upgraded for good.</summary>
public sealed class GeneratorUpgradesPanel : UIPanel, IGeneratorUpgradeDelegate
{
    [Authored(Required = true)] public AbstractVirtualList upgradeList = null!;
    [Authored(Required = true)] public WalletUI walletUI = null!;
    [Authored(Required = true)] public BonusNotificationPopup levelUpBonus = null!;
    [Authored] public SoundFX? bgMusic;
    [Authored] public GeneratorFilterType generatorFilterType;
    [Authored] public Toggle? filterToggle;

    private Action? _backAction;
    private GeneratorUpgrade? _scrollTargetOnOpen;
    private bool _retainScroll;

    private GeneratorUpgradeListSource Source => field ??= new(this);

    public static void OpenWith(Action? backAction) =>
        UIMgr.Current.GotoPanel<GeneratorUpgradesPanel>(panel => panel._backAction = backAction);

    /// <summary>Opens the loaded panel, scrolled to an upgrade.</summary>
    public static void ReopenTo(GeneratorUpgrade upgrade)
    {
        var panel = UIMgr.Current.FindPanelIfExists<GeneratorUpgradesPanel>();
        panel?._scrollTargetOnOpen = upgrade;
        panel?.Open();
    }

    /// <summary>Switches between the two orders.</summary>
    public void ChangeFilterType()
    {
        var wasStandard = generatorFilterType == GeneratorFilterType.Standard;
        generatorFilterType = wasStandard ? GeneratorFilterType.CanUpgrade : GeneratorFilterType.Standard;
        _retainScroll = false;
        Populate();
        upgradeList.SetSource(Source);
    }

    public void TryUpgrade(GeneratorUpgrade upgrade) => GeneratorUpgradeConfirmationPopup.OpenWith(upgrade, DoUpgrade);

    public void ShowInfo(GeneratorUpgrade upgrade) => UpgradeGeneratorInfoPopup.OpenWith(upgrade);

    public void DoUpgrade(GeneratorUpgrade upgrade) =>
        NetMsg.Post("idle/purchase_generator_level").Param("id", upgrade.id)
            .SendLocked(() => OnUpgradeSuccess(upgrade));

    public void OnUpgradeSuccess(GeneratorUpgrade upgrade)
    {
        uiMgr.IsUILocked = false;
        levelUpBonus.Show(upgrade, OnBonusClick);
    }

    public Action GetReturnFromShopAction() => () =>
    {
        _retainScroll = true;
        Open();
    };

    /// <summary>Closes the screen without running the back action.</summary>
    public override bool OnEscapePressed()
    {
        Close();
        return true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        filterToggle?.SetIsOnWithoutNotify(generatorFilterType == GeneratorFilterType.CanUpgrade);
        filterToggle?.ValueChanged.Add(_ => ChangeFilterType());
    }

    protected override void OnOpen()
    {
        Populate();
        if (Once.Take(ref _scrollTargetOnOpen) is { } target)
            upgradeList.SetSourceAndCenterOn(Source, Math.Max(0, Source.IndexOf(target)));
        else if (_retainScroll)
            upgradeList.SetSource(Source);
        else
            upgradeList.SetSourceAndCenterOn(Source, Source.MarkedIndex);

        _retainScroll = false;
        walletUI.ShowDefaultCurrencies(this, onStoreOpened: null);
        bgMusic?.PlayOnce();

        if (Source.HasGoodBuy)
            TutorialEvents.FireGoodBuy(this);
    }

    protected override void OnCloseClicked() => CloseWith(_backAction);

    protected override void OnClose() => bgMusic?.Stop();

    protected override void OnExitComplete() => upgradeList.RemoveSource();

    private void Populate()
    {
        // The tutorials' mark may go to another cell, and no two can have it at a time.
        upgradeList.GetCell(Source.MarkedIndex)?.Get<GeneratorUpgradeUI>()?.ApplyTutorialId(-1);
        Source.Populate(
            Account.Character.GetFirst()!.generatorUpgrades, TickworkService.Current.ServerContent.relevantGeneratorIds,
            generatorFilterType);
    }

    private void OnBonusClick(IModifier modifier)
    {
        var lines = modifier.modifierDataCollection;
        if (lines.modifierDatas is [{ modifiableId: { } generatorId }, ..]
            && uiMgr.FindPanelIfExists<IdlePanel>()?.TryRevealRoom(generatorId, lines, modifier.modifierDataIndex) is true)
        {
            Close();
        }
    }
}
