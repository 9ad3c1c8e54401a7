using Game.Idle;
using Game.Online.Platform;

namespace Game.Analytics.Tallykeep;

/// <summary>Describes the player to the event service.</summary>
public interface ITallykeepUserData
{
    /// <summary>A new table with at least "id" and "level".</summary>
    EventTable GetUserStats();
}

/// <summary>The signed-in player, whose level is the number of the stage being played.</summary>
public sealed class TallykeepUserData : ITallykeepUserData
{
    public EventTable GetUserStats() => new()
    {
        ["id"] = EventTable.TextOf(ServiceManager.Resolve<PlatformService>().User.id),
        ["level"] = TickworkService.Current.ServerContent.currentStageIndex + 1,
        ["levelVersion"] = 1,
        ["assetVersion"] = BuildVersion.BuildNumberString,
    };
}
