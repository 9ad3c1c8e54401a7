/*
 * Answers every call by id from one lookup, filled from the static records and their saved
 * records. Load subscribes to the bus and fills the lookup; a content switch empties and refills
 * it, and static data added later only extends it. Single-currency calls go through Find, which
 * reports an unknown id and returns null. Subclasses change what is built by overriding
 * AddCurrencies and RefreshData.
 */
namespace Tickwork;

/// <summary>Keeps one currency for each currency record, and builds them all anew whenever a content begins.</summary>
public class CurrencyManager(
    IStaticDataManager staticDataManager, ISavedDataManager savedDataManager, IEventManager eventManager) : ICurrencyManager
{
    protected virtual OrderedDictionary<string, ICurrency> currencyLookup { get; } = [];

    public virtual void Load(Action<IService>? callback = null)
    {
        // These three subscriptions have to match the ones Cleanup removes. The callback comes
        // last, so it finds the lookup filled.
        eventManager.SubscribeEventListener<StaticDataAddedEvent>(HandleStaticDataAdded);
        eventManager.SubscribeEventListener<BeginContentAction>(OnContentSwitch);
        eventManager.SubscribeEventListener<AscendAction>(OnAscend);
        RefreshData();
        callback?.Invoke(this);
    }

    public virtual void Cleanup()
    {
        eventManager.UnsubscribeEventListener<StaticDataAddedEvent>(HandleStaticDataAdded);
        eventManager.UnsubscribeEventListener<BeginContentAction>(OnContentSwitch);
        eventManager.UnsubscribeEventListener<AscendAction>(OnAscend);
    }

    public virtual ICurrency? GetCurrency(string id) => Find(id);

    /// <summary>
    /// The cast lets null through but throws on a currency of another kind, while GetAllCurrencies
    /// of T leaves such currencies out.
    /// </summary>
    public virtual T? GetCurrency<T>(string id) where T : class, ICurrency => (T?)Find(id);

    public virtual ICurrency[] GetAllCurrencies() => [.. currencyLookup.Values];

    public virtual ICurrency[] GetAllCurrenciesOfRarity(string rarityId) =>
        [.. currencyLookup.Values.Where(currency => currency.currencyData.rarityId == rarityId)];

    public virtual T[] GetAllCurrencies<T>() where T : class, ICurrency => [.. currencyLookup.Values.OfType<T>()];

    public virtual double GetCurrencyAmount(string id) => Find(id)?.Get() ?? 0;

    /// <summary>
    /// An unknown id gives false even for an amount of 0.
    /// </summary>
    public virtual bool HasCurrencyAmount(string id, double amount) => Find(id)?.Has(amount) ?? false;

    /// <summary>
    /// With an unknown id the argument is not evaluated either, so the validation hook runs only
    /// for a currency that exists.
    /// </summary>
    public virtual void AddCurrencyAmount(string id, double amount) => Find(id)?.Add(ValidateAddCurrencyAmount(id, amount));

    public virtual double ValidateAddCurrencyAmount(string id, double amount) => amount;

    public virtual void RemoveCurrencyAmount(string id, double amount) =>
        Find(id)?.Remove(ValidateRemoveCurrencyAmount(id, amount));

    public virtual double ValidateRemoveCurrencyAmount(string id, double amount) => amount;

    public virtual void SetCurrencyAmount(string id, double amount) => Find(id)?.Set(amount);

    protected virtual void OnContentSwitch(BeginContentAction action)
    {
        // Deleting comes before the rebuild, because afterwards the lookup would hold the new
        // currencies and their records would be deleted instead.
        DeleteSavedData(currencyLookup.Values.Where(c => c.currencyData.isContentSpecific), GameStateChange.ContentSwitch);
        RefreshData();
    }

    /// <summary>
    /// Content-specific or not, all currencies are considered here, and the same instances stay in
    /// the lookup.
    /// </summary>
    protected virtual void OnAscend(AscendAction action) => DeleteSavedData(currencyLookup.Values, GameStateChange.Ascension);

    protected virtual void RefreshData()
    {
        currencyLookup.Clear();
        AddCurrencies(staticDataManager.GetAllData<ICurrencyData>(), savedDataManager, eventManager);
    }

    protected virtual void HandleStaticDataAdded(StaticDataAddedEvent added) =>
        AddCurrencies(added.RecordsOf<ICurrencyData>(staticDataManager), savedDataManager, eventManager);

    protected virtual void AddCurrencies(
        ICurrencyData[] currencyDatas, ISavedDataManager savedDataManager, IEventManager eventManager)
    {
        // Where is evaluated as the loop advances, so an id that occurs twice in the array is
        // skipped the second time instead of making Add throw.
        foreach (var currencyData in currencyDatas.Where(IsNew))
            AddCurrency(currencyData, savedDataManager, eventManager);
    }

    protected virtual void AddCurrency(
        ICurrencyData currencyData, ISavedDataManager savedDataManager, IEventManager eventManager)
    {
        // A record whose saved data is null or of another kind gets no currency, and its id is
        // later reported as not found.
        if (savedDataManager.GetSavedData<ICurrencyData>(currencyData.id) is ICurrencySavedData savedData)
            currencyLookup.Add(currencyData.id, new Currency(new(currencyData, savedData, eventManager)));
    }

    protected virtual void SendCurrencyNotFoundException(string id) =>
        eventManager.Report(this, new CurrencyNotFoundException($"Currency id: {id} not found"));

    protected bool IsNew(ICurrencyData currencyData) => !currencyLookup.ContainsKey(currencyData.id);

    private static void DeleteSavedData(IEnumerable<ICurrency> currencies, GameStateChange change)
    {
        foreach (var currency in currencies)
        {
            // A record flagged with both states (1 | 2 = 3) is deleted at either turn; one with
            // None is kept at both.
            if (currency.currencySavedData.statesToDeleteSavedDataOn.HasFlag(change))
                currency.currencySavedData.Delete();
        }
    }

    private ICurrency? Find(string id)
    {
        if (!currencyLookup.TryGetValue(id, out var currency))
            SendCurrencyNotFoundException(id);
        return currency;
    }
}
