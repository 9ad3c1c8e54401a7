namespace Tickwork;

/// <summary>Finds rewards by id.</summary>
public interface IRewardManager : IService
{
    IReward? GetReward(string id);
}
