namespace Tickwork;

/// <summary>The static record of a boost.</summary>
public interface IBoostData : IModifierDataCollection, ISavedDataProvider
{
    IBoost CreateBoost(IModifierManager modifierManager, ISavedDataManager savedDataManager, IActionManager actionManager);
}
