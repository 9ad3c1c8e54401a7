using Backend;
using Game.Idle;
using Game.IdleScreen;
using Game.Live;
using Game.Store;
using Tickwork;

namespace Play.Tests.Hud;

/// <summary>A new player in front of the head-up display.</summary>
public class HudGame : PlayedGame
{
    private const double Stride = 0.25;

    public HudGame() : this(new HeadStart())
    {
    }

    protected internal HudGame(HeadStart start)
    {
        Start(start);
        ReturnToTheBuilding();
    }

    /// <summary>Those that show, from the top.</summary>
    public static IdleGoalUI[] Cards => [.. Display.goalListUI.Owner.GetAllInChildren<IdleGoalUI>()];

    public static CurrencyUI Brass => Display.walletUI.Owner.GetInChildren<CurrencyUI>()!;

    public static int LitPips =>
        Display.operationInfo.progressItems.Count(pip => pip.Material == Display.operationInfo.completeMat);

    public static StageSim Stage => Simulation.CurrentStage!;

    public static IGenerator MothJar => Stage.generators[0];

    /// <summary>Sends away whatever lies over the display, until nothing has come for a second.</summary>
    public void ReturnToTheBuilding()
    {
        for (var calm = 0.0; calm < 1; calm += Stride)
        {
            Host.RunUntil(() => !Panels.IsAnyUILocked, step: Stride);
            if (Cover is { } cover)
            {
                if (cover is BossFightPanel)
                    SkipFight();
                else
                    cover.Close();

                calm = 0;
            }

            Host.Step(Stride);
        }
    }

    public void Claim(IdleGoalUI card)
    {
        Click(card.claimButton!);
        ReturnToTheBuilding();
    }
}
