using Game.Analytics.Core;

namespace Game.Analytics.Tallykeep;

/// <summary>The game has been installed, for the first time or again.</summary>
public sealed class InstallEvent(InstallEvent.InstallType type, string? source, string? subsource) : TallykeepEvent("install")
{
    public const int TYPE_SIZE = 16, SOURCE_SIZE = 256, SUBSOURCE_SIZE = 64;

    public enum InstallType { New, Reactivate }

    protected override void AddEventData(EventTable data)
    {
        base.AddEventData(data);
        data["type"] = FormatString(type.ToString().ToLowerInvariant(), TYPE_SIZE);
        data["source"] = FormatString(source, SOURCE_SIZE);
        data["subsource"] = FormatString(subsource, SUBSOURCE_SIZE);
    }
}

/// <summary>A session begins. Building its data starts the service's session clock.</summary>
public sealed class SessionBeginEvent() : TallykeepEvent("sessionBegin")
{
    protected override void AddEventData(EventTable data)
    {
        base.AddEventData(data);
        Tallykeep.Instance.sessionStartTime = TimeUtils.GetUnixTimeStampInSeconds();
    }
}

/// <summary>A session ends, perhaps by a crash.</summary>
public sealed class SessionEndEvent(string? stackTrace, string? exception, string? reason) : TallykeepEvent("sessionEnd")
{
    protected override void AddEventData(EventTable data)
    {
        base.AddEventData(data);
        data["duration"] = TimeUtils.GetUnixTimeStampInSeconds() - Tallykeep.Instance.sessionStartTime;
        data["callStack"] = stackTrace ?? "";
        data["exception"] = exception ?? "";
        data["reason"] = reason ?? "";
    }
}

/// <summary>The player belongs to a group of an A/B test.</summary>
public sealed class ABTestEvent(string? testName, string? groupName) : TallykeepEvent("abTest")
{
    public const int TEST_NAME_SIZE = 64, GROUP_NAME_SIZE = 64;

    protected override void AddEventData(EventTable data)
    {
        base.AddEventData(data);
        data["testName"] = FormatString(testName, TEST_NAME_SIZE);
        data["groupName"] = FormatString(groupName, GROUP_NAME_SIZE);
    }
}
