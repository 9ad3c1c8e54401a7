namespace Tickwork;

/// <summary>Called once in every frame, after all of its updates.</summary>
public interface ILateUpdateable
{
    void DoLateUpdate(float deltaTime, float unscaledDeltaTime);
}
