namespace Tickwork;

/// <summary>The hook that every goal target, generator requirement and start amount passes through.</summary>
public interface IDifficultyManager : IService
{
    float GlobalModifier { get; }

    void UpdateGlobalModifier(float value);
    double Get(float[]? increment, double amount, double cap);
    int Get(float[]? increment, int amount, int cap);
    float Get(float[]? increment, float amount, float cap);
}
