namespace Tickwork;

/// <summary>Gather collectibles, of one kind or of any. Those spent meanwhile are taken off again.</summary>
public class CollectUpgradeableCurrencyGoal : CollectCurrencyGoal
{
    private readonly bool _any;

    public CollectUpgradeableCurrencyGoal(
        CollectUpgradeableCurrencyGoalData data, IGoalSequenceSavedData slot, IDifficultyManager difficulty, IEventManager bus)
        : base(data, slot, difficulty, bus)
    {
        _any = data.any;
        CheckAmount();
    }

    protected override string MissingCurrencyMessage =>
        $"no upgradeable currency of id {data.currencyId} detected in this content.";

    public override void SetCurrencies(ICurrency[] currencies)
    {
        if (!currencies.Any(Counts))
            ReportBadData(MissingCurrencyMessage);
    }

    protected override void StartListening() => Listen<CurrencyChangedEvent>(HandleCurrencyChanged);

    protected override void HandleCurrencyChanged(CurrencyChangedEvent changed)
    {
        if (!Counts(changed.currency))
            return;

        // It goes on listening when complete: until it is claimed, it can still be lost again.
        goalSequenceSavedData.Progress(changed.difference);
        AnnounceProgress();
    }

    private bool Counts(ICurrency candidate) =>
        candidate is IUpgradeableCurrency upgradeable && (_any || upgradeable.upgradeableId == data.currencyId);
}
