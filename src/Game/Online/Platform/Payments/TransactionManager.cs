using System.Text;
using Game.Serialization;

namespace Game.Online.Platform.Payments;

/// <summary>
/// A ledger on the device of purchases that are not finished, for a store that does not deliver them again by itself. It keeps
/// them in the preferences, and completes them one at a time. The practice till has its own ledger, so the game makes none.
/// </summary>
public sealed class TransactionManager
{
    private const string PendingKey = "pending_purchases";
    private const string UnfulfilledKey = "unfulfilled_transactions";

    private readonly Dictionary<string, PurchaseInfo> _pendingPurchases = [];
    private readonly Queue<CompletedTransaction> _pendingFulfillment = [];

    public event Action<CompletedTransaction>? OnFulfillmentComplete;

    /// <summary>The platform has refused the transaction for good.</summary>
    public event Action<ErrorCode, CompletedTransaction>? OnFulfillmentFailed;

    private static PaymentService Payments => ServiceManager.Resolve<PlatformService>().Payments;

    /// <summary>Takes up what an earlier run has left, and starts completing it.</summary>
    public void Initialize()
    {
        var wasIdle = _pendingFulfillment.Count == 0;
        Restore(UnfulfilledKey, stored => Read<UnfulfilledTransactionList>(stored).unfulfilledTransactions
            .ForEach(_pendingFulfillment.Enqueue));
        Restore(PendingKey, stored =>
        {
            foreach (var (sku, info) in stored)
                _pendingPurchases[sku] = Read<PurchaseInfo>((IDictionary<string, object?>)info!);
        });

        if (wasIdle)
            FulfillNext();
    }

    public Promise<PurchaseResponse> BeginPurchase(string purchaseId) => Payments.BeginPurchase(purchaseId);

    public Promise<EmptyResponse> CancelPurchase(long txid) => Payments.CancelPurchase(txid);

    /// <summary>Does nothing for the transaction of a purchase that was never pending.</summary>
    public void FailPurchase(long txid, string reason, string sku)
    {
        if (txid != PurchaseInfo.NoTransaction)
            Payments.FailPurchase(txid, reason);
    }

    /// <summary>A product has one pending purchase: a later one replaces the earlier.</summary>
    public void AddToPendingPurchases(long txid, string listingSymbol, string skuSymbol)
    {
        _pendingPurchases[skuSymbol] = new PurchaseInfo(txid, listingSymbol);
        BackUpPending();
    }

    public PurchaseInfo PopFromPendingPurchases(string skuSymbol)
    {
        if (!_pendingPurchases.Remove(skuSymbol, out var info))
            return new PurchaseInfo();

        BackUpPending();
        return info;
    }

    public void AddToPendingFulfillment(CompletedTransaction transaction)
    {
        _pendingFulfillment.Enqueue(transaction);
        BackUpUnfulfilled();
        if (_pendingFulfillment.Count == 1)
            FulfillNext();
    }

    /// <summary>Sends the head of the queue, again and again, until the platform accepts or refuses it.</summary>
    public void FulfillTransaction(CompletedTransaction transaction) => Payments.CompletePurchase(transaction)
        .Then(_ =>
        {
            Advance();
            Guard.Raise(OnFulfillmentComplete, transaction);
        })
        .Error(error =>
        {
            Log.Error($"There was an exception making the complete purchase request: {error}");
            if (PaymentRetry.IsRefusal(error))
            {
                Advance();
                Guard.Raise(() => OnFulfillmentFailed?.Invoke(error, transaction));
                return;
            }

            var delay = SubscribableConsts.DelayAfter(transaction.Retries);
            Log.Warning($"Got a retryable error from platform. Retrying complete purchase request in {delay} seconds.");
            PaymentRetry.Schedule(transaction.Retries++, () => FulfillTransaction(transaction));
        });

    private static T Read<T>(IDictionary<string, object?> stored) where T : ISerializable, new()
    {
        var record = new T();
        JsonSerializable.Deserialize(record, stored);
        return record;
    }

    private static void Restore(string key, Action<IDictionary<string, object?>> read)
    {
        try
        {
            if (Json.Deserialize(Convert.FromBase64String(Runtime.Preferences.GetString(key)))
                is IDictionary<string, object?> stored)
                read(stored);
        }
        catch (Exception problem)
        {
            Log.Exception(problem);
        }
    }

    private static void BackUp(string key, Dictionary<string, object?> tree)
    {
        Runtime.Preferences.SetString(key, Convert.ToBase64String(Encoding.UTF8.GetBytes(Json.Serialize(tree))));
        Runtime.Preferences.Save();
    }

    private void BackUpPending() => BackUp(
        PendingKey, _pendingPurchases.ToDictionary(
            entry => entry.Key, entry => (object?)JsonSerializable.Serialize(entry.Value)));

    private void BackUpUnfulfilled() =>
        BackUp(UnfulfilledKey, JsonSerializable.Serialize(new UnfulfilledTransactionList(_pendingFulfillment)));

    private void Advance()
    {
        _pendingFulfillment.TryDequeue(out _);
        BackUpUnfulfilled();
        FulfillNext();
    }

    private void FulfillNext()
    {
        if (_pendingFulfillment.TryPeek(out var head))
            FulfillTransaction(head);
    }
}
