namespace Tickwork;

/// <summary>
/// An object that is used again after its delivery. Its payload is only valid between loading and delivery:
/// a listener copies what it needs and never keeps the object.
/// </summary>
public interface IPooledEvent
{
    void OnReturnToPool();
}
