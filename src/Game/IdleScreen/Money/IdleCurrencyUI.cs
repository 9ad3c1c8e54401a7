using Game.Idle;

namespace Game.IdleScreen;

/// <summary>The counter of the operation's idle currency. However often that changes in a frame, it starts one count.</summary>
public sealed class IdleCurrencyUI : Component
{
    private const float CountSeconds = 1;

    [Authored(Required = true)] public Text amount = null!;

    /// <summary>Null in a specimen, which has no game behind it.</summary>
    private TickworkService? _host;

    private Idle.Content? _content;
    private IdleCurrencyTextNumberTicker? _ticker;
    private double _withheld;
    private Color _originalColor;
    private bool _dirty;

    private double Shown => Math.Max(0, (_content?.amount ?? 0) - _withheld);

    public void SetDirty() => _dirty = true;

    /// <summary>Leaves this sum out, because a popup over the counter shows it for the player to collect.</summary>
    public void Withhold(double sum)
    {
        _withheld = sum;
        _ticker?.SetTo(Shown);
    }

    /// <summary>Counts up by the sum that was left out.</summary>
    public void HandOver()
    {
        _withheld = 0;
        SetDirty();
    }

    protected override void OnFirstFrame()
    {
        _originalColor = amount.Color;
        _host = ServiceManager.Find<TickworkService>();
        WhileAlive.OnContentChanged(OnContentChanged);
        OnContentChanged();
    }

    protected override void OnEnabled() => SetupCurrencyListener();

    protected override void OnFrame()
    {
        if (!_dirty || _content is null)
            return;

        _dirty = false;
        _ticker?.AnimateTo(Shown, CountSeconds);
    }

    private void OnContentChanged()
    {
        WhileEnabled.Clear();
        _content = _host?.ServerContent;
        SetupCurrencyListener();
        amount.Color = _content?.GetActiveTheme()?.currencyMedium ?? _originalColor;
    }

    private void SetupCurrencyListener()
    {
        if (_content is not { } content || !IsRunning)
            return;

        _ticker ??= new IdleCurrencyTextNumberTicker(amount, Shown);
        _ticker.SetTo(Shown);
        content.OnCurrencyAmountChanged += OnAmountChanged;
        WhileEnabled.Add(() => content.OnCurrencyAmountChanged -= OnAmountChanged);
    }

    private void OnAmountChanged(double previous, double current) => SetDirty();
}
