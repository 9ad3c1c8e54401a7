/*
 * Holds a milestone's unit count and optional reward id, set once at construction.
 */
namespace Tickwork;

/// <summary>A plain milestone record.</summary>
public class GeneratorUnitTargetData(string id, int generatorUnitAmount, string? rewardId) : IGeneratorUnitTargetData
{
    public GeneratorUnitTargetData() : this("", 0, null) { }

    /// <summary>
    /// Takes its id from FreshId and not from the source, while the reward id still names the same
    /// reward.
    /// </summary>
    public GeneratorUnitTargetData(GeneratorUnitTargetData other)
        : this(FreshId.Next(), other.generatorUnitAmount, other.rewardId) { }

    public virtual string id { get; } = id;
    public virtual int generatorUnitAmount { get; } = generatorUnitAmount;
    public virtual string? rewardId { get; } = rewardId;
    public virtual bool isContentSpecific => false;
}
