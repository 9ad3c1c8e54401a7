using System.Globalization;

namespace Game.Analytics.Tallykeep;

/// <summary>The fields that a purchase, a failed purchase and a refund share.</summary>
public abstract class TransactionEvent(
    string eventName, string? currencyCode, float? cost, string? transactionId, string? itemType, string? itemName,
    int numPurchases) : TallykeepEvent(eventName)
{
    public const int CURRENCY_SIZE = 16, TRANSACTION_ID_SIZE = 350, ITEM_TYPE_SIZE = 64, ITEM_NAME_SIZE = 64, REASON_SIZE = 128;

    private readonly string _cost = PriceText(cost);
    private readonly string _revenue = PriceText(cost * (1 - (Tallykeep.Instance.config?.platformRevenueCutPercent ?? 0)));

    protected override void AddEventData(EventTable data)
    {
        base.AddEventData(data);
        data["currency"] = FormatString(currencyCode, CURRENCY_SIZE);
        data["cost"] = _cost;
        data["revenue"] = _revenue;
        data["transactionId"] = FormatString(transactionId, TRANSACTION_ID_SIZE);
        data["itemType"] = FormatString(itemType, ITEM_TYPE_SIZE);
        data["itemName"] = FormatString(itemName, ITEM_NAME_SIZE);
        data["itemAmount"] = numPurchases;
    }

    private static string PriceText(float? price) => price?.ToString("G7", CultureInfo.CurrentCulture) ?? "";
}

/// <summary>The store has sold something.</summary>
public sealed class PurchaseEvent(
    string? currencyCode, string? transactionId, string? itemType, string? itemSubType, string? itemName, int numPurchases,
    int itemCountPerPurchase, float cost, string? itemDisplayName)
    : TransactionEvent("purchase", currencyCode, cost, transactionId, itemType, itemName, numPurchases)
{
    protected override void AddEventData(EventTable data)
    {
        base.AddEventData(data);
        data["itemSubtype"] = itemSubType ?? "";
        data["itemCount"] = itemCountPerPurchase;
        data["itemDisplayName"] = itemDisplayName ?? data["itemName"];
    }
}

/// <summary>A sale has not come about.</summary>
public sealed class FailedPurchaseEvent(
    string? currencyCode, float? cost, string? transactionId, string? itemType, string? itemName, int numPurchases,
    string? failureReason) : TransactionEvent(EVENT_NAME, currencyCode, cost, transactionId, itemType, itemName, numPurchases)
{
    public const string EVENT_NAME = "purchaseFailed";

    public FailedPurchaseEvent(string? failureReason) : this(null, null, null, null, null, 0, failureReason) { }

    protected override void AddEventData(EventTable data)
    {
        base.AddEventData(data);
        data["failureReason"] = FormatString(failureReason, REASON_SIZE);
    }
}

/// <summary>A sale has been taken back.</summary>
public sealed class RefundPurchaseEvent(
    string? currencyCode, float? cost, string? transactionId, string? itemType, string? itemName, int numPurchases,
    string? refundReason) : TransactionEvent(EVENT_NAME, currencyCode, cost, transactionId, itemType, itemName, numPurchases)
{
    public const string EVENT_NAME = "purchaseRefund";

    public RefundPurchaseEvent(string? refundReason) : this(null, null, null, null, null, 0, refundReason) { }

    protected override void AddEventData(EventTable data)
    {
        base.AddEventData(data);
        data["refundReason"] = FormatString(refundReason, REASON_SIZE);
    }
}
