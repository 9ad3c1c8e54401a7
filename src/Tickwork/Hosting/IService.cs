namespace Tickwork;

/// <summary>A part of the simulation that its host builds, loads once and cleans up.</summary>
public interface IService
{
    /// <summary>Starts the service and calls <paramref name="callback"/> with it once it is ready.</summary>
    void Load(Action<IService>? callback = null);

    void Cleanup();
}
