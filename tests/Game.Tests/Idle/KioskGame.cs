using Engine.Hosting;
using Tickwork;

namespace Game.Tests.Idle;

/// <summary>A new player in the Harbour Kiosk, with 300 glim, and short cuts to the moments that tests begin from.</summary>
public class KioskGame : IdleGame
{
    public KioskGame()
    {
    }

    protected internal KioskGame(HeadlessOptions options, TimeProvider? serversComputer = null)
        : base(options, serversComputer: serversComputer)
    {
    }

    /// <summary>Costs 100, and a unit pays 10 every 2 s. Automating it takes Wick and 500.</summary>
    public IGenerator MothJar => Stage.generators[0];

    public IGenerator KettleLamp => Stage.generators[1];

    public void GiveGlim(int amount)
    {
        Give(Operation.Archetype!.TickworkId, amount);
        Settle();
    }

    public void Claim(int slot)
    {
        Stage.ClaimGoal(Stage.activeGoals[slot]!);
        Settle();
    }

    public void AutomateMothJar()
    {
        GiveGlim(500);
        MothJar.Buy();
        Claim(slot: 0);
        MothJar.Automate();
        Settle();
        Assert.True(MothJar.IsAutomated());
    }

    /// <summary>Sends everything, automated collections too.</summary>
    public void Sync()
    {
        Queue.FlushCollects();
        Settle();
    }
}
