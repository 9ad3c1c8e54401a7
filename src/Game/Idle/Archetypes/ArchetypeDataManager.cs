using Tickwork;

namespace Game.Idle;

/// <summary>
/// The simulation's static data, entered by the server's definitions as they arrive. The first entry of an id stays,
/// so a running stage never has its numbers changed under it.
/// </summary>
public sealed class ArchetypeDataManager(IEventManager eventManager) : StaticDataManager(eventManager);
