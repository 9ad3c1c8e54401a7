using Engine.Hosting;
using Engine.Interaction;

namespace Game.DevConsole;

/// <summary>The console's input line. Up and Down go through its history, and no key gets past it to the game.</summary>
public sealed class ConsoleField : InputField
{
    private const int KeptLines = 50;

    /// <summary>What Page Up and Page Down scroll.</summary>
    [Authored] public ScrollView? output;

    private readonly List<string> _history = [];

    /// <summary>How many lines back in the history the field is; 0 for the line being typed.</summary>
    private int _stepsBack;

    private string _draft = "";

    /// <summary>Escape was pressed.</summary>
    public event Action? Dismissed;

    public void Remember(string line)
    {
        _stepsBack = 0;
        if (_history.LastOrDefault() != line)
            _history.Add(line);
        if (_history.Count > KeptLines)
            _history.RemoveAt(0);
    }

    public override bool OnKeyDown(KeyEvent key)
    {
        if (key.Key == Key.Escape)
            Guard.Raise(Dismissed, this);
        else if (key.Key is Key.Up or Key.Down)
            Recall(Math.Clamp(_stepsBack + (key.Key == Key.Up ? 1 : -1), 0, _history.Count));
        else if (!base.OnKeyDown(key))
            output?.OnKeyDown(key);
        return true;
    }

    private void Recall(int stepsBack)
    {
        if (_stepsBack == 0)
            _draft = Value;
        _stepsBack = stepsBack;
        Value = stepsBack == 0 ? _draft : _history[^stepsBack];
    }
}
