/*
 * Returns an amount as it came in, ignoring the increments and the cap. GlobalModifier is stored
 * for readers but has no effect on Get, and Load invokes its callback at once.
 */
namespace Tickwork;

/// <summary>The difficulty that changes nothing.</summary>
public class DifficultyManager : IDifficultyManager
{
    public virtual float GlobalModifier { get; protected set; }

    public virtual void UpdateGlobalModifier(float value) => GlobalModifier = value;
    public virtual double Get(float[]? increment, double amount, double cap) => amount;
    public virtual int Get(float[]? increment, int amount, int cap) => amount;
    public virtual float Get(float[]? increment, float amount, float cap) => amount;
    public virtual void Load(Action<IService>? callback = null) => callback?.Invoke(this);
    public virtual void Cleanup() { }
}
