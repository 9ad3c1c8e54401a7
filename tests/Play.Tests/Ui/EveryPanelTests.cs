using Engine;
using Engine.Drawing;
using Engine.Hosting;
using Engine.Interaction;
using Engine.Widgets;
using Game.IdleScreen;
using Game.Shell;
using Game.Ui;
using Play.Tests.Hud;

namespace Play.Tests.Ui;

/// <summary>All panels of the table, one after another over the running game, for a player who has only the keyboard.</summary>
public sealed class EveryPanelTests : HudGame
{
    private const double Stride = 0.1;
    private const int MostPresses = 5;

    // At the edges, where the focus is drawn, but beside a pin or a badge.
    private static readonly Vector2[] Sides = [new(0.03f, 0.5f), new(0.97f, 0.5f), new(0.3f, 0.1f), new(0.3f, 0.9f)];

    private readonly List<string> _findings = [];

    [Theory]
    [InlineData(800, 1100)]
    [InlineData(1024, 768)]
    [InlineData(1280, 720)]
    [InlineData(3440, 1440)]
    [InlineData(3840, 2160)]
    public void The_focus_reaches_all_of_a_panel_and_nothing_under_it_and_the_back_key_leads_home(int width, int height)
    {
        Host.Resize(new Vector2(width, height));
        Host.Run(1, Stride);
        Look($"{width}-home");
        ExpectToReachAllOf(Display);
        ExpectToReachAllOf(Load(typeof(IdlePanel)));
        foreach (var entry in UIPanelMapping.GetEntryList())
        {
            var panel = Load(entry.systemType);
            if (panel.IsOpen)
                continue;

            panel.OnStandaloneRun();
            panel.Open();
            Host.Run(1, Stride);
            Look($"{width}-{entry.sceneName}");
            if (panel is { IsOpen: true, ExclusiveToLayer: true } or ErrorPanel)
                Visit(panel);
            panel.Close();
            ReturnToTheBuilding();
        }
        Assert.True(_findings is [], string.Join('\n', _findings));
    }

    /// <summary>The tabs of the head-up display are raised over the screens that they open, and can be used there.</summary>
    private static bool IsUnder(UIPanel panel, SceneObject widget) => !widget.IsWithin(panel.Owner)
        && !(widget.GetInParents<Canvas>() is { OverrideSorting: true } raised && raised.SortOrder > panel.canvas!.SortOrder);

    private UIPanel Load(Type type)
    {
        if (type == typeof(ErrorPanel))
            return ErrorPanel.instance;
        var loading = Panels.LoadPanel(type);
        Host.RunUntil(() => loading.IsLoaded);
        return Panels.FindPanelIfExists(type)!;
    }

    private void Visit(UIPanel panel)
    {
        foreach (var stray in ExpectToReachAllOf(panel).Where(focused => IsUnder(panel, focused.Owner)))
            _findings.Add($"The focus goes through {panel} to {stray}.");

        // A story may have several steps, and a farewell of its own.
        for (var presses = 0; panel.IsOpen && presses < MostPresses; presses++)
        {
            Host.Tap(Key.Escape);
            Host.Run(1, Stride);
        }

        // The terms cannot be put off.
        if (panel.IsOpen && panel is not LegalPopupPanel)
            _findings.Add($"The back key does not close {panel}.");
    }

    /// <returns>Everything on one round of the Tab key.</returns>
    private HashSet<IFocusable> ExpectToReachAllOf(UIPanel panel)
    {
        var widgets = panel.Owner.GetAllInChildren<Selectable>().Where(widget => widget.CanTakeFocus).ToArray();
        HashSet<IFocusable> reached = [];
        while (true)
        {
            Host.Tap(Key.Tab);
            Host.Run(0.5, Stride);
            if (Runtime.Focus.Current is not Selectable focused || !reached.Add(focused))
                break;

            ExpectToSee(focused);
        }

        var screen = new Rect(Vector2.Zero, Host.ScreenSize);
        foreach (var widget in widgets)
        {
            var area = widget.Transform.WorldRect;
            if (!reached.Contains(widget))
                _findings.Add($"The focus does not reach {widget}.");
            if (Vector2.Distance(area.Intersect(screen).Size, area.Size) > 1 && widget.Owner.GetInParents<ScrollView>() is null)
                _findings.Add($"{widget} leaves the screen.");
        }
        return reached;
    }

    private void ExpectToSee(Selectable focused)
    {
        // What fills the screen has nothing to be told from.
        var area = focused.Transform.WorldRect;
        if (area.Size.X > Host.ScreenSize.X - 1)
            return;

        if (focused.FocusRing is not { IsActive: true })
            _findings.Add($"Nothing shows that {focused} has the focus.");
        if (Sides.Any(side => Runtime.Renderer.Pick(area.Min + area.Size * side)?.Owner.IsWithin(focused.Owner) is not true))
            _findings.Add($"{focused} is partly covered while it has the focus.");
    }
}
