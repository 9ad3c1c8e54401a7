namespace Tickwork;

/// <summary>The static record of a boost that runs out.</summary>
public class TimedBoostData(
    string id, IModifierData[] modifierDatas, bool isContentSpecific, int duration = 0, int maxDuration = 0)
    : BoostData(id, modifierDatas, isContentSpecific)
{
    public TimedBoostData() : this("", [], false) { }

    public TimedBoostData(BoostData other) : this(other.id, other.modifierDatas, other.isContentSpecific) { }

    /// <summary>The seconds that one increment adds.</summary>
    public virtual int duration { get; } = duration;

    /// <summary>The most seconds that a running boost has left after an increment.</summary>
    public virtual int maxDuration { get; } = maxDuration;

    public override ISavedData CreateSavedData(string savedId, ISerializer serializer) =>
        new TimedBoostSavedData(savedId, serializer);

    public override IBoost CreateBoost(
        IModifierManager modifierManager, ISavedDataManager savedDataManager, IActionManager actionManager) =>
        new TimedBoost(this, SavedDataIn(savedDataManager), modifierManager, actionManager);
}
