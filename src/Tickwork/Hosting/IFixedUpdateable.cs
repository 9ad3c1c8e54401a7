namespace Tickwork;

/// <summary>Called at every fixed step.</summary>
public interface IFixedUpdateable
{
    void DoFixedUpdate(float fixedDeltaTime);
}
