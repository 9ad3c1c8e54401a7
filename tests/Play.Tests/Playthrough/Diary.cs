using Engine;
using Engine.Typography;
using Game.Collection;
using Game.Live;
using Game.Rewards;
using Game.Ui;
using Game.Ui.UISystem;
using Play.Tests.Live;
using Play.Tests.Tutorials;
using static Play.Tests.PlayedGame;

namespace Play.Tests.Playthrough;

/// <summary>Records which panels and tutorial lines a player meets, and what is wrong with them on the screen.</summary>
internal sealed class Diary
{
    private const int PicturesOfOneKind = 2;

    /// <summary>The panels that may open over another, because the player asks for them there.</summary>
    private static readonly Type[] Answers =
    [
        typeof(RewardMomentPanel), typeof(RewardPopupPanel), typeof(CostumePopupPanel), typeof(InputPopupPanel),
        typeof(GeneratorUpgradeConfirmationPopup), typeof(ConfirmationPopupPanel), typeof(EventTransitionPanel),
    ];

    private readonly PlayedGame _game;
    private readonly string _picturePrefix;
    private readonly DateTimeOffset _start;
    private readonly List<string> _lines = [];
    private readonly Dictionary<string, int> _pictured = [];
    private string _lastView = "";
    private int _pictures;

    /// <summary>Begins to record. The game must have started.</summary>
    public Diary(PlayedGame game, string picturePrefix)
    {
        _game = game;
        _picturePrefix = picturePrefix;
        _start = game.Host.Clock.GetUtcNow();
        Resume();
    }

    /// <summary>The open panels that lie over the building, the topmost last. Tutorials are not among them.</summary>
    public static IEnumerable<UIPanel> Covers => Panels.ActivePanels.Where(panel =>
        panel.ExclusiveToLayer && panel.layer > EventGame.Display.layer && panel is not LoadingSpinnerPanel);

    public HashSet<Type> Opened { get; } = [];

    /// <summary>How many reward cards the player has had to send away.</summary>
    public int Cards { get; private set; }

    /// <summary>The tutorials' lines, as often as they came.</summary>
    public List<string> Heard { get; } = [];

    /// <summary>Texts that are cut off, pictures that are missing, and panels that opened over one another.</summary>
    public SortedSet<string> Flaws { get; } = [];

    /// <summary>The topmost panel and the tutorial's line: what tells one moment from the next.</summary>
    public static string View() => $"{Name(Covers.LastOrDefault())} {TutoredGame.Speech}";

    /// <summary>Goes on recording after the game has been started again.</summary>
    public void Resume()
    {
        Write("The game has started.");
        _lastView = "";
        Panels.OnPanelEntered += OnPanelEntered;
        Opened.UnionWith(Panels.ActivePanels.Select(panel => panel.GetType()));
    }

    /// <summary>If a panel or a line has come since the last call, gives it time to arrive and examines it.</summary>
    /// <returns>Whether one had.</returns>
    public bool StudyWhatIsNew()
    {
        if (View() == _lastView)
            return false;

        _game.Host.Run(Covers.Any() || TutoredGame.Speech.Length > 0 ? 1.5 : 0.3, step: 0.1);
        if (View() is var view && view == _lastView)
            return true;

        var speech = TutoredGame.Speech;
        if (speech.Length > 0 && speech != Heard.LastOrDefault())
        {
            Heard.Add(speech);
            Write($"\"{speech}\"");
        }

        _lastView = view;
        Glimpse($"{Name(Covers.LastOrDefault())}-{string.Concat(speech.Take(14).Where(char.IsAsciiLetter))}");
        return true;
    }

    /// <summary>Examines the screen as it stands, and takes a picture the first times in each building.</summary>
    public void Glimpse(string name)
    {
        foreach (var label in Runtime.Scenes.FindAll<Text>().Where(label => label.IsCut))
            Flaws.Add($"Cut off: \"{label.Value}\"");
        foreach (var sprite in Runtime.Scenes.FindAll<WebSprite>().Where(IsBlank))
            Flaws.Add($"Blank: {sprite.ImageRef!.file} in {name}");

        if (Panels.IsPanelOpen<PlotPointPanel>() && _game.Host.ReadScreen().Exists(seen => seen.Words == TutoredGame.Speech))
            Flaws.Add($"Over a scene: \"{TutoredGame.Speech}\"");

        var kind = $"{Simulation.CurrentStage?.stageData.id} {name}";
        if ((_pictured[kind] = _pictured.GetValueOrDefault(kind) + 1) <= PicturesOfOneKind)
            TakePicture($"{++_pictures:000}-{name}");
    }

    /// <summary>The player sends away one more card of a reward.</summary>
    public void CountCard(RewardPanel panel)
    {
        Cards++;
        Write($"Card {Cards}: {string.Join(" ", PlayedGame.Read(panel).Take(6))}");
    }

    /// <summary>Takes a last picture, and returns all that was recorded.</summary>
    public string Close()
    {
        TakePicture("end");
        return string.Join('\n', _lines.Concat(Flaws));
    }

    private static string Name(UIPanel? panel) => panel?.GetType().Name ?? "Home";

    private static bool IsBlank(WebSprite sprite) =>
        !ImageRef.IsNullOrEmpty(sprite.ImageRef) && sprite.ImageCom is { Picture: null, Material: null };

    private void TakePicture(string name) => _game.Look($"{_picturePrefix}-{name}");

    private void OnPanelEntered(UIPanel panel)
    {
        Opened.Add(panel.GetType());
        if (!Covers.Contains(panel))
            return;

        Write(Name(panel));
        if (!Answers.Contains(panel.GetType()) && Covers.FirstOrDefault(other => other != panel) is { } other)
            Flaws.Add($"{Name(panel)} opened together with {Name(other)}");
    }

    private void Write(string line) => _lines.Add($"{_game.Host.Clock.GetUtcNow() - _start:h\\:mm\\:ss} {line}");
}
