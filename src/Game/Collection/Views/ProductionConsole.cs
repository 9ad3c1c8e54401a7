using System.Text;
using Game.Idle;
using Tickwork;

namespace Game.Collection;

/// <summary>Shows what all automated generators make in a second, and hides while that is nothing.</summary>
public sealed class ProductionConsole : Component
{
    [Authored] private bool _useUnits = true;
    [Authored] private string _units = " / s";

    private readonly StringBuilder _words = new();
    private TickworkService? _host;
    private bool _isDirty;

    [Authored(Required = true)] public SceneObject productionContainer { get; set; } = null!;
    [Authored(Required = true)] public Text totalProductionText { get; set; } = null!;

    public void Subscribe()
    {
        Unsubscribe();
        _host = TickworkService.Current;
        WhileAlive.Listen<StageBeganEvent>(MarkDirty);
        WhileAlive.Listen<GeneratorPayoutChangedEvent>(MarkDirty);
        WhileAlive.Listen<GeneratorSpeedChangedEvent>(MarkDirty);
        WhileAlive.Listen<GeneratorStateChangedEvent>(OnStateChanged);
        _isDirty = true;
    }

    public void Unsubscribe()
    {
        WhileAlive.Clear();
        _host = null;
    }

    protected override void OnCreated() => productionContainer.ActiveSelf = false;

    protected override void OnFrame()
    {
        if (_isDirty)
            ReCalculate();
    }

    private void MarkDirty(IEvent _) => _isDirty = true;

    private void OnStateChanged(GeneratorStateChangedEvent change) => _isDirty |= change.generator.IsAutomated();

    private void ReCalculate()
    {
        _isDirty = false;
        var perSecond = 0.0;
        foreach (var generator in _host?.CurrentStage?.generators ?? [])
            perSecond += generator.IsAutomated() ? generator.payoutCurrencyPerSecond : 0;
        productionContainer.ActiveSelf = perSecond > 0;
        totalProductionText.Set(Util.AppendIdleCurrency(_words.Clear(), perSecond).Append(_useUnits ? _units : ""));
    }
}
