using Game.Idle;
using Game.Online.GameServer.Tutorial;
using Game.Serialization;
using Tickwork;

namespace Game.Tutorial;

/// <summary>A condition about the generator that "symbol" names. Without one, it is never true when polled.</summary>
public abstract class GeneratorCondition : StageCondition
{
    private string? _symbol;

    public override void Serialize(IStreamSerializer s)
    {
        base.Serialize(s);
        s.Serialize("symbol", ref _symbol);
    }

    protected override bool HoldsIn(StageSim stage) =>
        stage.generators.Any(generator => generator.generatorData.id == _symbol && HoldsFor(generator));

    protected abstract bool HoldsFor(IGenerator generator);
}

[RegisterTutorialCondition("generator_purchased")]
public sealed class GeneratorPurchasedCondition : GeneratorCondition
{
    protected override bool HoldsFor(IGenerator generator) => generator.generatorSavedData.isPurchased;
}

[RegisterTutorialCondition("generator_automated")]
public sealed class GeneratorAutomatedCondition : GeneratorCondition
{
    protected override bool HoldsFor(IGenerator generator) => generator.IsAutomated();
}

/// <summary>A generator has reached a unit target. When polled, it is true only while a reward for one waits.</summary>
[RegisterTutorialCondition("unit_target_hit")]
public sealed class UnitTargetHitCondition : StageCondition
{
    private const int AnyTarget = -1;

    private string? _generator;
    private int _unitTargetIndex = AnyTarget;

    public override void Serialize(IStreamSerializer s)
    {
        base.Serialize(s);
        s.Serialize("generator", ref _generator);
        s.Serialize("unit_target_index", ref _unitTargetIndex);
    }

    protected override bool HoldsIn(StageSim stage)
    {
        var position = Array.FindIndex(stage.generators, generator => generator.generatorData.id == _generator);
        if (position < 0)
        {
            Log.Warning($"Invalid generator #{_generator} for stage #{Stage} in unit_target_hit condition.");
            return false;
        }

        var hit = stage.generators[position].generatorSavedData.generatorUnitTargetHit;
        return Math.Max(0, _unitTargetIndex) < hit && Operation.Generators[position].PendingRewards > 0;
    }
}
