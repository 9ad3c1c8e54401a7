using Game.Online.GameServer;

namespace Game.Collection;

/// <summary>
/// The requests that raise and dress members. What they change comes back as updates of the members themselves.
/// </summary>
public static class AgentController
{
    public static void PurchaseLevelUp(ICollectionMember? member, Action? onComplete, CallbackDelegate? onError)
    {
        if (member is not (Agent or Collector))
        {
            ErrorLogger.ReportFault("Member null or attempting to upgrade a non-Agent/non-Collector member");
            return;
        }

        NetMsg.Post(member is Agent ? "agent/purchase_level" : "agent/purchase_collector_level")
            .Param("id", member.Id)
            .OnSuccess(_ => onComplete?.Invoke())
            .OnError(onError)
            .Send();
    }

    /// <summary>Prepares the request: the caller adds its callbacks and sends.</summary>
    public static NetMsg.Builder PurchaseCostumeLevelUp(long costumeId) =>
        NetMsg.Post("agent/purchase_costume_level").Param("id", costumeId);

    /// <param name="onAnswered">Also called after a refusal.</param>
    public static void EquipCostume(long agentId, long costumeIdOrZero, Action? onAnswered = null) =>
        NetMsg.Post("agent/equip_costume")
            .Param("id", agentId)
            .Param("costume_id", costumeIdOrZero)
            .OnSuccess(_ => onAnswered?.Invoke())
            .OnError(response =>
            {
                onAnswered?.Invoke();
                ErrorLogger.HandleError(response);
            })
            .Send();
}
