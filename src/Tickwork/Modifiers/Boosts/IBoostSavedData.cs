namespace Tickwork;

/// <summary>Whether a boost is on.</summary>
public interface IBoostSavedData : ISavedData
{
    bool isActive { get; }

    void Activate();
    void Deactivate();
}
