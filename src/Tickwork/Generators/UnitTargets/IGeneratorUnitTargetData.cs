namespace Tickwork;

/// <summary>A milestone: a number of units, and the reward for reaching it.</summary>
public interface IGeneratorUnitTargetData : IStaticData
{
    int generatorUnitAmount { get; }
    string? rewardId { get; }
}
