namespace Tickwork;

/// <summary>The host's frame loop, as far as the simulation needs it.</summary>
public interface IGlobalUpdateManager
{
    void AddToUpdate(IUpdateable updateable);
    void RemoveFromUpdate(IUpdateable updateable);
    void AddToFixedUpdate(IFixedUpdateable updateable);
    void RemoveFromFixedUpdate(IFixedUpdateable updateable);
    void AddToLateUpdate(ILateUpdateable updateable);
    void RemoveFromLateUpdate(ILateUpdateable updateable);
}
