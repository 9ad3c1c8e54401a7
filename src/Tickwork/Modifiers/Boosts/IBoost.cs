namespace Tickwork;

/// <summary>A modifier that is either on or off.</summary>
public interface IBoost : IModifier
{
    IBoostData boostData { get; }
    IBoostSavedData boostSavedData { get; }

    void Activate();
    void Deactivate();
}
