using Engine;
using Engine.Hosting;
using Game.Framework;
using Game.IdleScreen;
using Game.Shell;
using Game.Store;
using Game.Tests.Idle;
using Game.Ui;

namespace Game.Tests.Shell;

/// <summary>A new player in front of the head-up display.</summary>
public class HudGame : KioskGame
{
    public HudGame() : this(new HeadlessOptions())
    {
    }

    protected internal HudGame(HeadlessOptions options) : base(options) => ReturnToTheBuilding();

    public static UIMgr Panels => ServiceManager.Resolve<UIMgr>();

    public static MainHUDPanel Hud => Panels.FindPanelIfExists<MainHUDPanel>()!;

    /// <summary>Those that show, from the top.</summary>
    public static IdleGoalUI[] Cards => [.. Hud.goalListUI.Owner.GetAllInChildren<IdleGoalUI>()];

    public static CurrencyUI Brass => Hud.walletUI.Owner.GetInChildren<CurrencyUI>()!;

    public static int LitPips => Hud.operationInfo.progressItems.Count(pip => pip.Material == Hud.operationInfo.completeMat);

    /// <summary>Sends away whatever lies over the display, until nothing more comes.</summary>
    public void ReturnToTheBuilding()
    {
        for (var calm = 0; calm < 4; calm++)
        {
            Host.RunUntil(() => !Panels.IsAnyUILocked, step: Stride);
            if (Panels.ActivePanels.LastOrDefault(panel => panel.ExclusiveToLayer && panel.layer > Hud.layer) is { } cover)
            {
                cover.Close();
                calm = 0;
            }

            Play(Stride);
        }
    }

    public void ClaimByClick(IdleGoalUI card)
    {
        Host.Run(0.5);
        Host.Click(card.claimButton!.Owner);
        Settle();
        ReturnToTheBuilding();
    }
}
