/*
 * Adds a generator id to the common record, for goals with a checked amount and for those without.
 */
namespace Tickwork;

/// <summary>The record of a goal that names its generator.</summary>
public abstract class SingleGeneratorGoalData : GoalDataBase
{
    protected SingleGeneratorGoalData() { }

    /// <summary>
    /// Stores no amount, so a subclass that uses this constructor has to override it.
    /// </summary>
    protected SingleGeneratorGoalData(string id, string? rewardId, string generatorId) : base(id, rewardId) =>
        this.generatorId = generatorId;

    protected SingleGeneratorGoalData(string id, string? rewardId, string generatorId, int amount, string messageIfInvalid)
        : base(id, rewardId, amount, messageIfInvalid) => this.generatorId = generatorId;

    public virtual string generatorId { get; } = "";
}
