namespace Tickwork;

/// <summary>Called once in every frame.</summary>
public interface IUpdateable
{
    void DoUpdate(float deltaTime, float unscaledDeltaTime);
}
