using Tickwork;

namespace Game.Idle;

/// <summary>Knows no reward, since all of them come from the server.</summary>
public sealed class DummyRewardManager : IRewardManager
{
    public IReward? GetReward(string id) => null;

    public void Load(Action<IService>? callback = null) => callback?.Invoke(this);

    public void Cleanup() { }
}
