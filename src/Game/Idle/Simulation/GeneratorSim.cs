using Game.Online.GameServer;
using Tickwork;

namespace Game.Idle;

/// <summary>A running generator that is unlocked by agents.</summary>
public sealed class GeneratorSim(GeneratorParameters parameters) : Tickwork.Generator(parameters)
{
    /// <summary>
    /// True while a new speed is taken up, which can end the running cycle early. The next one begins at that moment: what time
    /// is left over has passed at the old speed.
    /// </summary>
    public bool IsChangingSpeed { get; private set; }

    private GeneratorBalanceArchetype Balance => (GeneratorBalanceArchetype)generatorBalanceData;

    public override bool MeetsBuyUnlockRequirements() => Meets(Balance.BuyRequirements);

    public override bool MeetsAutomationUnlockRequirements() => Meets(Balance.AutomationRequirements);

    /// <summary>Done on the spot, whatever the bus: the command must carry the time and payout of this very cycle.</summary>
    public override void Collect(ulong count)
    {
        if (!CanCollect())
            return;

        var action = actionManager.RequireAction<CollectFromGeneratorAction>();
        action.Load(this, count);
        action.Do();
        actionManager.DispatchEventImmediate(action, this);
    }

    protected override void RefreshSpeed()
    {
        IsChangingSpeed = true;
        try
        {
            base.RefreshSpeed();
        }
        finally
        {
            IsChangingSpeed = false;
        }
    }

    private static bool Meets(GeneratorBalanceArchetype.AgentLevelRequirement[] requirements)
    {
        var store = ServiceManager.Find<RootObjectStore>();
        foreach (var requirement in requirements)
        {
            if (store is null || !requirement.Validate(store))
                return false;
        }

        return true;
    }
}
