using Engine;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Hosting;
using Game.Shell;
using Game.Ui;

namespace Varrow.Tools;

/// <summary>
/// Does with every panel of the table what a player would: has it loaded and opened, presses the back key, and leaves.
/// </summary>
internal sealed class PanelCheck
{
    private const double Step = 0.1;
    private const int MostPresses = 5;

    private readonly HeadlessGame _game;
    private readonly UIMgr _uiMgr = UIMgr.Current;
    private readonly Bottom _bottom = Bottom.Create();

    private PanelCheck(HeadlessGame game) => _game = game;

    public static IReadOnlyList<string> Run(out bool gameStarts)
    {
        using var game = new HeadlessGame(new Vector2(552, 310));
        List<string> findings = [.. ErrorsOf("start-up", () => game.Start())];
        gameStarts = game.HasStarted;
        if (!gameStarts)
            return findings;

        findings.AddRange(PanelsWithoutRow().Select(type => $"{type.Name}: It has no row in UIPanelMapping_Game."));
        var check = new PanelCheck(game);
        foreach (var entry in UIPanelMapping.GetEntryList())
            findings.AddRange(ErrorsOf(entry.systemType.Name, () => check.Visit(entry.systemType)));
        return findings;

        IEnumerable<string> ErrorsOf(string subject, Action action)
        {
            game.Host.Logged.Clear();
            Guard.Raise(action);
            return game.Host.Errors.Select(error => $"{subject}: {error with { Exception = null }}").Distinct();
        }
    }

    /// <summary>The library of widgets is only for developers, and is never loaded through the table.</summary>
    private static IEnumerable<Type> PanelsWithoutRow() => typeof(UIPanel).Assembly.GetTypes()
        .Except([typeof(UILibraryPanel)])
        .Where(type => type.IsSubclassOf(typeof(UIPanel)) && !type.IsAbstract && UIPanelMapping.GetEntry(type) is null);

    private static void Expect(bool condition, string otherwise)
    {
        if (!condition)
            Log.Error(otherwise);
    }

    private static void CheckReferences(UIPanel panel)
    {
        Expect(UILayerConfig.Load().LayerForId(panel.LayerId) is not null, "It names no layer: give it a panel's style.");
        foreach (var component in panel.Owner.GetAllInChildren<Component>(includeInactive: true))
        {
            foreach (var member in AuthoredMember.AllOf(component.GetType()).Where(member => member.IsRequired))
            {
                var isThere = member.Get(component) is not (null or IDestroyable { IsDestroyed: true });
                Expect(isThere, $"{component} has no \"{member.Name}\".");
            }
        }
    }

    private void Visit(Type type)
    {
        CloseAll();
        _bottom.Open();
        var wasLocked = _uiMgr.IsAnyUILocked;
        if (_game.Open(type) is not { } panel)
        {
            Log.Error("It was not loaded.");
            return;
        }

        CheckReferences(panel);
        Expect(panel.IsOpen, "It does not open.");
        _game.Host.Run(seconds: 1, Step);
        Expect(panel.IsClosed || panel.canvasGroup is { BlocksPointer: true, Alpha: > 0 }, "It never arrives.");
        _game.Host.TakePicture().Dispose();

        // Overlays may let the key through, and the lowest layer has nothing below it.
        var mustTakeKey = panel is { IsOpen: true, ExclusiveToLayer: true, layer: > 0 };
        _bottom.HasHeardKey = false;
        _game.Host.Tap(Key.Escape);
        _game.Host.Run(seconds: 0.5, Step);
        Expect(!mustTakeKey || !_bottom.HasHeardKey, "The back key falls through it: give it a closeButton.");
        Expect(!mustTakeKey || _bottom.HasHeardKey || ClosesByBackKey(panel), "The back key does not close it.");

        CloseAll();
        _game.Host.Run(seconds: 0.5, Step);
        Expect(panel.IsOpen || !panel.canvasGroup.BlocksPointer, "It never leaves.");
        Expect(wasLocked || !_uiMgr.IsAnyUILocked, "It leaves the interface locked.");
    }

    /// <summary>Presses the key a few more times, since a story may have several steps. The terms cannot be dismissed.</summary>
    private bool ClosesByBackKey(UIPanel panel)
    {
        for (var presses = 1; panel.IsOpen && presses < MostPresses; presses++)
        {
            _game.Host.Tap(Key.Escape);
            _game.Host.Run(seconds: 1, Step);
        }
        return panel.IsClosed || panel is LegalPopupPanel;
    }

    private void CloseAll()
    {
        foreach (var panel in _uiMgr.ActivePanels.Reverse().ToArray())
            panel.Close();
    }

    /// <summary>Lies below all others, and notes a back key that none of them took.</summary>
    private sealed class Bottom : UIPanel
    {
        public bool HasHeardKey { get; set; }

        public static Bottom Create()
        {
            var owner = new SceneObject(nameof(Bottom));
            owner.Add<Canvas>();
            return owner.Add(new Bottom { ExclusiveToLayer = false, CoversScreen = false });
        }

        public override bool OnEscapePressed() => HasHeardKey = true;
    }
}
