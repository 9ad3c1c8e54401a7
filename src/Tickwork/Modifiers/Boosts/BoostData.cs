/*
 * Doubles as record and factory: CreateSavedData makes the record that holds the switch, and
 * CreateBoost later fetches it by the boost's id, so the saved data manager must know it before a
 * boost is built.
 */
namespace Tickwork;

/// <summary>The static record of a boost that stays on until it is switched off.</summary>
public class BoostData(string id, IModifierData[] modifierDatas, bool isContentSpecific) : IBoostData
{
    public BoostData() : this("", [], false) { }

    /// <summary>
    /// Shares the array of lines with the other record, so registering a boost of either one
    /// initialises the same line objects.
    /// </summary>
    public BoostData(BoostData other) : this(other.id, other.modifierDatas, other.isContentSpecific) { }

    public virtual string id { get; } = id;
    public virtual IModifierData[] modifierDatas { get; } = modifierDatas;
    public virtual bool isContentSpecific { get; } = isContentSpecific;

    public virtual ISavedData CreateSavedData(string savedId, ISerializer serializer) => new BoostSavedData(savedId, serializer);

    public virtual IBoost CreateBoost(
        IModifierManager modifierManager, ISavedDataManager savedDataManager, IActionManager actionManager) =>
        new Boost(this, SavedDataIn(savedDataManager), modifierManager, actionManager);

    /// <summary>
    /// The cast gives null for a record of another type, which therefore ends in the same exception
    /// as a missing one.
    /// </summary>
    protected IBoostSavedData SavedDataIn(ISavedDataManager savedDataManager) =>
        savedDataManager.GetSavedData<IBoostData>(id) as IBoostSavedData
            ?? throw new DataNotFoundException($"The boost {id} has no saved record.");
}
