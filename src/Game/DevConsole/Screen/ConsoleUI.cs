using Engine.Interaction;
using Engine.Layout;

namespace Game.DevConsole;

/// <summary>
/// The console on the screen: its output, and a line to type in. It outlives restarts of the game, and keeps its output and
/// history. While it is closed it is inactive, and printing only stores the lines.
/// </summary>
public sealed class ConsoleUI : Component
{
    private const int KeptLines = 500;

    [Authored(Required = true)] public Text outputText = null!, versionText = null!;
    [Authored(Required = true)] public ScrollView outputView = null!;
    [Authored(Required = true)] public ConsoleField inputField = null!;

    private readonly Queue<(string Words, string Color)> _lines = [];
    private Action<string>? _run;
    private IFocusable? _focusOfGame;
    private bool _hasNewLines;

    public bool IsOpen => Owner.ActiveSelf;

    public IEnumerable<string> Lines => _lines.Select(line => line.Words);

    public float FontSize { get => outputText.Size; set => outputText.Size = value; }

    public static ConsoleUI FindOrCreate() =>
        Runtime.Scenes.Persistent.Roots.Select(root => root.Get<ConsoleUI>()).FirstOrDefault(console => console is not null)
        ?? Overlay.Create<ConsoleUI>("console/console");

    /// <summary>Names who runs the lines that are typed.</summary>
    public void Connect(Action<string> run, string version)
    {
        _run = run;
        versionText.Value = version;
    }

    public void Print(string text) => Add(text, "paper");

    public void Toggle()
    {
        if (IsOpen)
            Close();
        else
            Owner.ActiveSelf = true;
    }

    /// <summary>Gives the keyboard back to whatever had it, or has asked for it meanwhile.</summary>
    public void Close()
    {
        if (!IsOpen)
            return;

        Owner.ActiveSelf = false;
        Runtime.Focus.Current = _focusOfGame;
        _focusOfGame = null;
    }

    protected override void OnCreated()
    {
        inputField.Submitted.Add(Submit);
        inputField.Dismissed += Close;
    }

    protected override void OnFrame()
    {
        if (!_hasNewLines)
            return;

        _hasNewLines = false;
        outputText.Value = string.Join('\n', _lines.Select(line => $"<color={line.Color}>{Text.Escape(line.Words)}</color>"));
        outputView.Content.Owner.RebuildLayoutNow();
        outputView.VerticalNormalizedPosition = 0;
    }

    /// <summary>Holds on to the keyboard, so that the game gets no keys.</summary>
    protected override void OnLateFrame()
    {
        if (inputField.HasFocus)
            return;

        _focusOfGame = Runtime.Focus.Current ?? _focusOfGame;
        inputField.Select();
        inputField.CaretIndex = inputField.Value.Length;
    }

    private void Submit(string line)
    {
        inputField.Value = "";
        if (string.IsNullOrWhiteSpace(line))
            return;

        var shown = Words.WithoutPassword(line);
        inputField.Remember(shown);
        Add("> " + shown, "glim.1");
        try
        {
            _run?.Invoke(line);
        }
        catch (Exception problem)
        {
            // Shown here, and logged by the engine like any other.
            Add($"{problem.GetType().Name}: {problem.Message}", "ember.2");
            throw;
        }
    }

    private void Add(string text, string color)
    {
        foreach (var line in text.TrimEnd('\n').Replace("\t", "    ").Split('\n'))
            _lines.Enqueue((line, color));
        while (_lines.Count > KeptLines)
            _lines.Dequeue();
        _hasNewLines = true;
    }
}
