using Game.Idle;
using Game.Ui;
using Tickwork;

namespace Game.IdleScreen;

// Buying more of a generator.
public sealed partial class IdleGeneratorUI
{
    [Authored(Required = true)] public VexorButton purchaseUnitButton = null!;

    [Authored(Required = true)] public SceneObject unitsGroup = null!;
    [Authored(Required = true)] public Text units = null!;
    [Authored] public QZSequencer? unitsSequence;
    [Authored] public Text? unitsPurchaseAmount;
    [Authored] public Text? unitsPurchasePrice;
    [Authored(Required = true)] public UnitTargetBar unitTargetProgress = null!;

    /// <summary>Shows, behind the bar, where the next purchase would land.</summary>
    [Authored(Required = true)] public Slider unitLeftToBuyProgress = null!;

    [Authored(Required = true)] public Text unitsLeftToBuy = null!;

    /// <summary>Says which bonus the next milestone brings.</summary>
    [Authored] public Text? nextBonus;

    private IntTextNumberTicker? _unitsTicker;
    private (int Owned, int Offered) _lastUnitPurchase;

    /// <summary>Whether a tap buys all that the money pays for up to the next milestone.</summary>
    public bool buyMaxUnits { get; set; }

    private GeneratorUnitTargetProgression Progression
    {
        get
        {
            var (targets, saved) = (_clientGenerator.generatorUnitTargetSequence, _clientGenerator.generatorSavedData);
            return new GeneratorUnitTargetProgression(
                targets.GetGeneratorUnitTargetProgression(saved.generatorUnitTargetHit - 1),
                targets.GetGeneratorUnitTargetProgression(saved.generatorUnitTargetHit),
                saved.generatorUnit);
        }
    }

    public void SetUnitAmount(bool max)
    {
        buyMaxUnits = max;
        UpdateUnitPurchase();
    }

    public void UpdateUnitPurchase()
    {
        if (State is not { canIncrementGeneratorUnit: true })
            return;

        var (progression, offered) = (Progression, GetIncrementsToPurchase());
        var owned = progression.generatorUnit;
        purchaseUnitButton.Interactable = offered > 1 || _clientGenerator.CanIncrementGeneratorUnit(1);
        if (_lastUnitPurchase == (owned, offered))
            return;

        _lastUnitPurchase = (owned, offered);
        unitsLeftToBuy.Value = $"{Math.Max(0, progression.nextGeneratorUnitTarget - owned)}";
        nextBonus?.Value = LanguageManager.Get("RowToGo", Util.ToIdleRatioString(NextGain));
        unitLeftToBuyProgress.Value = (progression with { generatorUnit = owned + offered }).ProgressionPercent;
        unitsPurchaseAmount?.Value = $"+ {offered}";
        unitsPurchasePrice?.Value =
            Util.ToIdleCurrencyString(_economy.GetIncrementGeneratorUnitCost(offered, _clientGenerator, applyModifiers: false));
    }

    public void OnUnitsTweenComplete() => unitTargetProgress.unitsBarFillSound?.Stop();

    private int GetIncrementsToPurchase() =>
        buyMaxUnits ? Math.Max(1, _economy.GetMaxGeneratorUnit(_clientGenerator, applyModifiers: true)) : 1;

    private void SetUpUnits()
    {
        var progression = Progression;
        _unitsTicker ??= new IntTextNumberTicker(units, progression.generatorUnit);
        _unitsTicker.SetTo(progression.generatorUnit);
        unitTargetProgress.Show(progression);
        _lastUnitPurchase = default;
        UpdateUnitPurchase();
        UpdatePendingRewards();
    }

    // What the button said, even if the money has grown since. It may also have shrunk.
    private void OnPurchaseUnit() =>
        _clientGenerator.IncrementGeneratorUnit(Math.Min(_lastUnitPurchase.Offered, GetIncrementsToPurchase()));

    private void OnIncrementProgression(IncrementGeneratorUnitAction purchase)
    {
        var progression = Progression;
        UpdateUnitPurchase();
        _unitsTicker?.AnimateTo(progression.generatorUnit, CountSeconds);
        unitsSequence?.PlaySequence();
        unitTargetProgress.Advance(progression);
        if (purchase.finalUnitTargetIndex > purchase.startingUnitTargetIndex)
            OnUnitTargetReached();
    }
}
