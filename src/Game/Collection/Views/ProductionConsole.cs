using System.Text;
using Game.Idle;
using Game.Live;
using Tickwork;

namespace Game.Collection;

/// <summary>
/// Shows what all automated generators make in a second, and hides while that is nothing. In an event it takes its colours.
/// </summary>
public class ProductionConsole : Component
{
    [Authored] private bool _useUnits = true;
    [Authored] private string _units = " / s";

    [Authored(Required = true)] public SceneObject productionContainer = null!;
    [Authored(Required = true)] public Text totalProductionText = null!;
    [Authored] public ThemeMapping? themeMapping;
    [Authored] public ThemeableComponent? productionTextTheme;

    /// <summary>The theme outside events.</summary>
    [Authored] public Live.Theme? defaultTheme;

    private readonly StringBuilder _words = new();
    private TickworkService? _host;
    private Live.Theme? _appliedTheme;
    private double _payoutPerSecond;
    private bool _isDirty;

    public void Subscribe()
    {
        Unsubscribe();
        _host = TickworkService.Current;
        WhileAlive.Listen<StageBeganEvent>(MarkDirty);
        WhileAlive.Listen<GeneratorPayoutChangedEvent>(MarkDirty);
        WhileAlive.Listen<GeneratorSpeedChangedEvent>(MarkDirty);
        WhileAlive.Listen<GeneratorStateChangedEvent>(OnStateChanged);
        var events = ServiceManager.Find<ActiveEventService>();
        events?.Changed += SetTheme;
        WhileAlive.Add(() => events?.Changed -= SetTheme);
        SetTheme();
        _isDirty = true;
    }

    public void Unsubscribe()
    {
        WhileAlive.Clear();
        _host = null;
    }

    public virtual void ShowUI(bool show)
    {
        if (productionContainer.ActiveSelf == show)
            return;

        productionContainer.ActiveSelf = show;
        if (show)
            UpdateUI();
    }

    /// <summary>Runs whenever the console appears.</summary>
    public virtual void UpdateUI() => SetTheme();

    /// <summary>Adds up what is produced at this moment.</summary>
    public void ReCalculate()
    {
        _isDirty = false;
        _payoutPerSecond = 0;
        foreach (var generator in _host?.CurrentStage?.generators ?? [])
            _payoutPerSecond += generator.IsAutomated() ? generator.payoutCurrencyPerSecond : 0;
        UpdateProductionText();
    }

    public void UpdateProductionText()
    {
        ShowUI(_payoutPerSecond > 0);
        totalProductionText.Set(Util.AppendIdleCurrency(_words.Clear(), _payoutPerSecond).Append(_useUnits ? _units : ""));
    }

    public void SetTheme()
    {
        var theme = _host is { IsInEvent: true } ? ServiceManager.Find<ActiveEventService>()?.Theme : defaultTheme;
        if (theme is null || theme == _appliedTheme)
            return;

        _appliedTheme = theme;
        themeMapping?.Apply(theme);
        productionTextTheme?.Apply(theme);
    }

    protected override void OnCreated() => ShowUI(false);

    /// <summary>One change often brings several events, and they are answered together.</summary>
    protected override void OnFrame()
    {
        if (_isDirty)
            ReCalculate();
    }

    private void MarkDirty(IEvent _) => _isDirty = true;

    private void OnStateChanged(GeneratorStateChangedEvent change) => _isDirty |= change.generator.IsAutomated();
}
