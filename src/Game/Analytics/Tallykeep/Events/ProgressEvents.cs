namespace Game.Analytics.Tallykeep;

/// <summary>The player has done something that has no event of its own.</summary>
public sealed class ActionEvent(string? actionName, string? source) : TallykeepEvent("action")
{
    public const int ACTION_NAME_SIZE = 64, SOURCE_SIZE = 64;

    protected override void AddEventData(EventTable data)
    {
        base.AddEventData(data);
        data["name"] = FormatString(actionName, ACTION_NAME_SIZE);
        data["source"] = FormatString(source, SOURCE_SIZE);
    }
}

/// <summary>The player has earned an achievement.</summary>
public sealed class AchievmentEvent(string? achievmentName, int points) : TallykeepEvent("achievement")
{
    public const int ACHIEVMENT_NAME_SIZE = 64;

    protected override void AddEventData(EventTable data)
    {
        base.AddEventData(data);
        data["name"] = FormatString(achievmentName, ACHIEVMENT_NAME_SIZE);
        data["points"] = points;
    }
}

/// <summary>The player has been given an item.</summary>
public sealed class AwardEvent(
    string? itemType, string? itemSubType, string? itemName, string? itemDisplayName, int numPurchases, int itemCountPerPurchase,
    string? source, string? subSource) : TallykeepEvent("award")
{
    public const int ITEM_TYPE_SIZE = 64, ITEM_NAME_SIZE = 64, SOURCE_SIZE = 64, SUBSOURCE_SIZE = 64;

    protected override void AddEventData(EventTable data)
    {
        base.AddEventData(data);
        data["itemType"] = FormatString(itemType, ITEM_TYPE_SIZE);
        data["itemSubtype"] = itemSubType ?? "";
        data["itemName"] = FormatString(itemName, ITEM_NAME_SIZE);
        data["itemDisplayName"] = itemDisplayName ?? "";
        data["itemAmount"] = numPurchases;
        data["itemCount"] = itemCountPerPurchase;
        data["source"] = FormatString(source, SOURCE_SIZE);
        data["subsource"] = FormatString(subSource, SUBSOURCE_SIZE);
    }
}

/// <summary>Carries only the movements of currency that are added to it.</summary>
public sealed class CurrencyEvent() : TallykeepEvent("currency");

/// <summary>A step in a chain of quests.</summary>
public class QuestEvent(string eventName, string? questName, string? chainName, int chainStepNumber, int chainTotalSteps)
    : TallykeepEvent(eventName)
{
    public const int QUEST_NAME_SIZE = 64, CHAIN_NAME_SIZE = 64;

    protected override void AddEventData(EventTable data)
    {
        base.AddEventData(data);
        data["name"] = FormatString(questName, QUEST_NAME_SIZE);
        data["chainName"] = FormatString(chainName, CHAIN_NAME_SIZE);
        data["chainStepNumber"] = chainStepNumber;
        data["chainTotalSteps"] = chainTotalSteps;
    }
}

public sealed class QuestBeginEvent(string? questName, string? chainName, int chainStepNumber, int chainTotalSteps)
    : QuestEvent("questBegin", questName, chainName, chainStepNumber, chainTotalSteps);

public sealed class QuestEndEvent(string? questName, string? chainName, int chainStepNumber, int chainTotalSteps, bool success)
    : QuestEvent(success ? "questEnd" : "questFail", questName, chainName, chainStepNumber, chainTotalSteps);
