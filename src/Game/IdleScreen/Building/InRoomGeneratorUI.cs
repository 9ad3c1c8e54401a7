using Game.Idle;
using Game.Ui;
using Tickwork;

namespace Game.IdleScreen;

/// <summary>A button that a room may have beside its machine, to automate it. It goes once the machine runs by itself.</summary>
public sealed class InRoomGeneratorUI : Component
{
    [Authored(Required = true)] public VexorButton automateButton = null!;

    private IGenerator? _generator;
    private bool _isDirty;

    public void Set(IGenerator generator)
    {
        CleanUp();
        _generator = generator;
        WhileAlive.Listen<GeneratorStateChangedEvent>(MarkDirty);
        WhileAlive.Listen<CurrencyChangedEvent>(MarkDirty);
        WhileAlive.EverySecond(UpdateAutomateButton);
        UpdateAutomateButton();
    }

    public void ShowEmpty()
    {
        CleanUp();
        UpdateAutomateButton();
    }

    public void CleanUp()
    {
        WhileAlive.Clear();
        _generator = null;
    }

    protected override void OnCreated() => automateButton.Clicked.Add(OnAutomateClick);

    protected override void OnFrame()
    {
        if (_isDirty)
            UpdateAutomateButton();
    }

    private void MarkDirty(IEvent _) => _isDirty = true;

    private void UpdateAutomateButton()
    {
        _isDirty = false;
        automateButton.Owner.ActiveSelf = _generator is { generatorSavedData.isAutomated: false };
        if (_generator is { generatorState.canAutomate: true })
            automateButton.SetStatePrefix(_generator.CanAutomate() ? "automate" : null);
    }

    private void OnAutomateClick()
    {
        if (_generator is not null)
            IdleGeneratorUI.AskToAutomate(_generator);
    }
}
